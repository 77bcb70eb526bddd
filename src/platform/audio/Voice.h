#pragma once

#include <string>

#include "platform/audio/AudioClip.h"

// One sound while it is played; it falls silent with this object. How long it lasts goes by the game's clock,
// whether or not there is a sound device.
class Voice {
 public:
  // What has to be done before a clip is first played. It takes a millisecond, so that another thread may do
  // it ahead.
  static void Decode(AudioClip& clip);

  Voice(AudioClipPtr clip, float volume, bool loops = false, float pitch = 1);
  ~Voice();
  Voice(const Voice&) = delete;

  void SetVolume(float volume);  // 0..1
  void Pause();
  void Resume();
  bool isPaused() const { return isPaused_; }
  bool isOver() const;
  // Over, and the device has played the last of it.
  bool canGo() const;

 private:
  bool hasChannel() const;

  AudioClipPtr clip_;
  std::string changed_;  // the samples at another pitch
  Mix_Chunk* chunk_ = nullptr;
  int channel_ = -1;
  bool loops_;
  bool isPaused_ = false;
  float length_ = 0;
  float played_ = 0;  // until it was last paused
  double resumed_;    // when it last went on
};
