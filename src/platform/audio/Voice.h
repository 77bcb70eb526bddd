#pragma once

#include <memory>

#include "platform/audio/AudioClip.h"

class MusicStream;

// One sound while it is played; it fades with this object. How long it lasts goes by the game's clock,
// whether or not there is a sound device.
class Voice {
 public:
  // What has to be done before a clip is first played. It takes a millisecond, so that another thread may do
  // it ahead.
  static void Decode(AudioClip& clip);
  // Several things may ask for a short sound at once, which would only make it louder: all but the first are
  // refused.
  static bool MayBegin(AudioClip* clip);

  Voice(AudioClipPtr clip, float volume, bool loops = false, float pitch = 1);
  ~Voice();
  Voice(const Voice&) = delete;

  void SetVolume(float volume);  // 0..1
  void Pause();                  // fades, too
  void Resume();
  bool isPaused() const { return isPaused_; }
  bool isOver() const;
  // Over, and the device has played the last of it.
  bool canGo() const;

 private:
  struct Channel;
  void Begin();
  void FadeOut();

  AudioClipPtr clip_;
  std::shared_ptr<Mix_Chunk> samples_;  // those of the clip, or their copy at another pitch
  std::unique_ptr<Channel> channel_;
  std::unique_ptr<MusicStream> stream_;  // instead, of long clips
  float volume_;
  bool loops_;
  bool isPaused_ = false;
  float length_ = 0;
  float played_ = 0;  // until it was last paused
  double resumed_;    // when it last went on
};
