#pragma once

#include "platform/audio/AudioClip.h"
#include "platform/base/Delegate.h"

// Plays the short sounds of widgets. Several may play at the same time.
struct UiSound {
  static inline Delegate<bool()> allowed;  // whether the player has sounds switched on; if unset, they are on
  static void Play(const AudioClipPtr& clip, float volume = 1, float pitch = 1);
  static bool isPlaying();
  static void Clear();  // stops all of them
};
