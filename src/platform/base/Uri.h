#pragma once

#include <string>
#include <string_view>

// A web address in its parts, and the ways to escape one. Reading is lenient: an address with a place such as
// "{0}" in it is read too.
struct Uri {
  std::string scheme, host, path, query;  // query without "?"
  int port = 0;                           // 0 when the address names none

  explicit Uri(std::string_view address);

  // A whole address: characters that have a meaning in one stay.
  static std::string EscapeAddress(std::string_view address);
  // A part of one, such as a value in a query: only letters, digits and - . _ ~ stay.
  static std::string EscapePart(std::string_view part);
  // The same, but ! * ' ( ) stay too.
  static std::string EscapeText(std::string_view text);
  static std::string Unescape(std::string_view text);
};
