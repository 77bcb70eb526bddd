#pragma once

#include <memory>
#include <vector>

#include "platform/audio/AudioClip.h"
#include "platform/base/Reflected.h"
#include "platform/scene/Component.h"

class Voice;

// Plays its clip once or in a loop, and other sounds at the same time. `volume` and `mute` also change sounds
// that are playing. When the object is hidden, all of them stop.
class AudioSource : public Component {
  REFLECTED
 public:
  AudioSource();
  ~AudioSource() override;

  AudioClipPtr clip;
  bool loop = false, mute = false, playOnAwake = false;
  float volume = 1;
  float nearness = 1;  // softens all its sounds; from 0 to 1

  void Play();  // from the start
  void PlayOneShot(const AudioClipPtr& shot, float scale = 1, float pitch = 1);
  void Pause();
  void UnPause();
  void Stop();
  bool isPlaying() const;

 protected:
  void OnEnable() override;
  void Update() override;
  void OnDisable() override;

 private:
  struct Shot {
    std::unique_ptr<Voice> voice;
    float scale;
  };
  float Loudness(float scale) const { return mute ? 0 : volume * nearness * scale; }

  std::unique_ptr<Voice> voice_;
  std::vector<Shot> shots_;
};
