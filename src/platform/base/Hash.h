#pragma once

#include <iosfwd>
#include <string>
#include <string_view>

// Digests for file lists and outside services, as 32 or 40 hexadecimal digits in lower case. They don't
// protect against attacks. For signatures the game uses libsodium.
struct Hash {
  static std::string Md5(std::string_view bytes);
  static std::string Md5(std::istream& stream);           // from the current position to the end
  static std::string Md5OfFile(const std::string& file);  // "" when the file can't be read
  static std::string HmacSha1(std::string_view bytes, std::string_view key);
};
