#pragma once

#include <string>
#include <string_view>

// What nobody may guess, and what is kept of it.
struct Secret {
  static std::string New(size_t bytes = 24);           // as hexadecimal digits, two for each byte
  static std::string Digest(std::string_view secret);  // recognises it, and doesn't give it away
};
