#pragma once

#include <iosfwd>
#include <string>
#include <string_view>

// Digests that file lists and outside services ask for, as 32 or 40 small hexadecimal digits. None of them
// protects anything: signatures are libsodium's.
struct Hash {
  static std::string Md5(std::string_view bytes);
  static std::string Md5(std::istream& stream);           // from where it stands to its end
  static std::string Md5OfFile(const std::string& file);  // "" when it can't be read
  static std::string HmacSha1(std::string_view bytes, std::string_view key);
};
