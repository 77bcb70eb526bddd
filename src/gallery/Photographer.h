#pragma once

#include <string>

// Looks on while the gallery runs without a window, and writes the pictures that it asks for into a folder.
struct Photographer {
  static void Start(const std::string& folder);
  static bool isThere();
  static void Take(std::string name);  // without a photographer nothing happens
};
