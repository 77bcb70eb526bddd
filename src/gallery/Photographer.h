#pragma once

#include <string>

// Looks on while the game runs without a window, and writes pictures of the screen into a folder: those that
// the gallery asks for, else one every second, "01.png" and so on, and ends the game after the last one.
struct Photographer {
  static void Start(const std::string& folder);
  static bool isThere();
  static void Take(std::string name);  // without a photographer nothing happens
};
