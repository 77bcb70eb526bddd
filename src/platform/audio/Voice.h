#pragma once

#include <memory>

#include "platform/audio/AudioClip.h"

class MusicStream;

// One playing sound. It fades out when this object is destroyed. Its length is measured with the game's
// clock, so it also works without a sound device.
class Voice {
 public:
  // Prepares a clip before it is played the first time. This takes about a millisecond, so another thread may
  // do it earlier.
  static void Decode(AudioClip& clip);
  // False when the same sound was started a moment ago. Playing it several times would only make it louder.
  static bool MayBegin(AudioClip* clip);
  static inline int count = 0;  // how many short sounds were asked for
  // Fades out all sounds, which go on silently, or fades them in again.
  static void Mute(bool isMute);

  Voice(AudioClipPtr clip, float volume, bool loops = false, float pitch = 1);
  ~Voice();
  Voice(const Voice&) = delete;

  void SetVolume(float volume);  // from 0 to 1
  void Pause();                  // fades out
  void Resume();
  bool isPaused() const { return isPaused_; }
  bool isOver() const;
  // Whether the sound is over and the device has played all of it.
  bool canGo() const;

 private:
  struct Channel;
  void Begin();
  void FadeOut();

  AudioClipPtr clip_;
  std::shared_ptr<Mix_Chunk> samples_;  // those of the clip, or a copy with another pitch
  std::unique_ptr<Channel> channel_;
  std::unique_ptr<MusicStream> stream_;  // used for long clips instead of `samples_`
  float volume_;
  bool loops_;
  bool isPaused_ = false;
  float length_ = 0;
  float played_ = 0;  // seconds that were played before the last pause
  double resumed_;    // time of the last start
};
