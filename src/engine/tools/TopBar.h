#pragma once

#include "platform/drawing/Screen.h"

// The bar with the player's counters at the top of the main screen. Bubbles over the town must stay below it.
struct TopBar {
  static constexpr float height = 74;  // in units of the interface
  // In pixels from the lower edge of the screen.
  static float LowerEdge()
  {
    const auto pixels = static_cast<float>(Screen::height);
    return pixels - height * pixels / Screen::uiHeight();
  }
};
