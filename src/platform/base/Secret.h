#pragma once

#include <string>
#include <string_view>

// Makes random secrets. To recognise a secret later, store only its digest.
struct Secret {
  static std::string New(size_t bytes = 24);  // in hexadecimal digits, two for each byte
  // Tells whether a secret is the same, but doesn't reveal it.
  static std::string Digest(std::string_view secret);
};
