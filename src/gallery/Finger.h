#pragma once

#include <string>

// Does with widgets what a player would, where nobody plays: in pictures and tests.
struct Finger {
  // Taps the middle of a widget, told by its path from the top: "UI Root/Login/Start". False when it isn't
  // there, or the finger is still on the last one.
  static bool Tap(const std::string& path);
};
