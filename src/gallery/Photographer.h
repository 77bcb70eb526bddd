#pragma once

#include <string>

// Looks on while the game runs without a window: writes a picture of the screen every second, "01.png" and so
// on, and ends the game after the last one.
struct Photographer {
  static void Start(const std::string& folder);
};
