#pragma once

#include <SDL_mixer.h>

#include "platform/audio/AudioClip.h"

// Plays a long clip and decodes it in small parts. There can be only one stream: a new one stops the old one.
class MusicStream {
 public:
  static bool isFor(const AudioClip& clip);

  MusicStream(const AudioClip& clip, bool loops);  // the clip must exist until the stream ends
  ~MusicStream();
  MusicStream(const MusicStream&) = delete;

  float length() const;  // in seconds; 0 when it can't be read
  bool isHeard() const;
  void SetVolume(int volume);  // in the device's units
  void Pause();
  void Resume();

 private:
  Mix_Music* music_;
};
