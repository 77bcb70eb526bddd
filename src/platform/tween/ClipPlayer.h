#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/tween/ValueTween.h"

// Plays animations that are written in a layout. They change values of this object and of those below, along
// curves.
class ClipPlayer : public Component {
  REFLECTED
 public:
  struct Track {
    REFLECTED_RECORD
    std::string path;  // from this object; empty for the object itself
    ValueTween::Kind kind = ValueTween::Kind::Position;
    Curve x, y, z;  // a curve without points doesn't change its value
  };
  struct Clip {
    REFLECTED_RECORD
    std::string name;
    float length = 1, speed = 1;
    std::vector<Track> tracks;
  };
  std::vector<Clip> clips;

  Clip* Find(std::string_view name);
  void Play(std::string_view name);
  void Stop() { playing_ = nullptr; }
  bool isPlaying() const { return playing_ != nullptr; }

 protected:
  void Update() override;

 private:
  void Show(const Clip& clip, float time);

  Clip* playing_ = nullptr;
  float time_ = 0;
};
