#pragma once

#include <string>

// Writes the pictures of the gallery into a folder, when it runs without a window.
struct Photographer {
  static void Start(const std::string& folder);
  static bool isThere();
  static void Take(std::string name);  // does nothing before `Start`
  static bool hasFailed();             // whether a picture couldn't be written, or none was taken
};
