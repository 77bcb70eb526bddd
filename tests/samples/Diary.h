#pragma once

#include <string>

// Scripts can't use classes that handle files.
struct Diary {
  static std::string Read(const std::string& file);
};
