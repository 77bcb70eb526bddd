#pragma once

#include <string>

// Classes that handle files are closed to scripts.
struct Diary {
  static std::string Read(const std::string& file);
};
