#pragma once

#include "platform/drawing/Screen.h"

// The player's counters along the upper edge of the main screen. What floats over the town stays below them.
struct TopBar {
  static constexpr float height = 74;  // in units of the interface
  // In pixels from the lower edge of the screen.
  static float LowerEdge()
  {
    const auto pixels = static_cast<float>(Screen::height);
    return pixels - height * pixels / Screen::uiHeight();
  }
};
