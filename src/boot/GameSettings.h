#pragma once

#include "boot/SGameRenderQuality.h"

// The quality in which the game is drawn.
struct GameSettings {
  static inline SGameRenderQuality Quality = SGameRenderQuality::High;

  // Checks how fast the device is. For a slower one it makes the screen's resolution smaller, with each call
  // again.
  static void RefreshResolution();
};
