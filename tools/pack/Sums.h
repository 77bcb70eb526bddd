#pragma once

#include <string>
#include <string_view>

// What layouts write in braces to be worked out: "{w/2-12} {h+48}", "{n}00".
struct Sums {
  // Puts the value in place of the name. A sum in which no name is left becomes its number.
  static std::string Put(std::string_view text, std::string_view name, std::string_view value);
};
