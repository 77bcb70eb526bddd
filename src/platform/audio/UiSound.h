#pragma once

#include "platform/audio/AudioClip.h"
#include "platform/base/Delegate.h"

// Plays the short sounds of widgets, which may overlap.
struct UiSound {
  static inline Delegate<bool()> allowed;  // the player's switch for sounds; without one they are on
  static void Play(const AudioClipPtr& clip, float volume = 1, float pitch = 1);
  static bool isPlaying();
  static void Clear();  // silence
};
