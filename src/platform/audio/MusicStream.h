#pragma once

#include "platform/audio/AudioClip.h"

struct _Mix_Music;

// A long clip, decoded piece by piece while it is heard. The device has one such stream: a new one ends the
// one before.
class MusicStream {
 public:
  static bool isFor(const AudioClip& clip);

  MusicStream(const AudioClip& clip, bool loops);  // the clip has to stay
  ~MusicStream();
  MusicStream(const MusicStream&) = delete;

  float length() const;  // in seconds; 0 if it can't be read
  bool isHeard() const;
  void SetVolume(int volume);  // as the device counts
  void Pause();
  void Resume();

 private:
  _Mix_Music* music_;
};
