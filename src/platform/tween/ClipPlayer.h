#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/tween/ValueTween.h"

// Plays named clips that a layout holds: values of the objects below, each along curves.
class ClipPlayer : public Component {
  REFLECTED
 public:
  struct Track {
    REFLECTED_RECORD
    std::string path;  // of the object, from this one; empty: itself
    ValueTween::Kind kind = ValueTween::Kind::Position;
    Curve x, y, z;  // one without keys leaves its value alone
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
