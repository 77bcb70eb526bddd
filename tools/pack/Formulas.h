#pragma once

#include <string>
#include <string_view>

// Formulas that layouts write in braces, such as "{w/2-12} {h+48}" or "{n}00".
struct Formulas {
  // Puts the value in place of the name. When no name is left in a formula, the formula becomes its number.
  static std::string Put(std::string_view text, std::string_view name, std::string_view value);
};
