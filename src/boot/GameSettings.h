#pragma once

#include "boot/SGameRenderQuality.h"

// The quality in which the game is drawn.
struct GameSettings {
  static inline SGameRenderQuality Quality = SGameRenderQuality::High;

  // Rates the device. A weaker one gets a smaller picture, and a smaller one still the second time.
  static void RefreshResolution();
};
