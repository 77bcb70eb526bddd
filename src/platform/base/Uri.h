#pragma once

#include <string>
#include <string_view>

// Splits a web address into its parts, and escapes texts for addresses. It also accepts addresses that
// contain places such as "{0}".
struct Uri {
  std::string scheme, host, path, query;  // `query` has no "?"
  int port = 0;                           // 0 when the address has no port

  explicit Uri(std::string_view address);

  // For a whole address: characters with a meaning in addresses aren't changed.
  static std::string EscapeAddress(std::string_view address);
  // For a part of an address, such as a value in the query: only letters, digits and - . _ ~ aren't changed.
  static std::string EscapePart(std::string_view part);
  // The same, but ! * ' ( ) aren't changed either.
  static std::string EscapeText(std::string_view text);
  static std::string Unescape(std::string_view text);
};
