#pragma once

#include <string>

// Reads the game data and the texts, which are packed into archives.
struct PackedText {
  // The text `file` in the archive `name`. Throws `BadTable` when there is none.
  static std::string Read(const std::string& name, const std::string& file);
};
