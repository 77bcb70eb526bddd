#pragma once

#include <string>

// Changes texts of players from the form in which the server sends them.
struct SentText {
  // Returns a name in one line, without the quotation marks around it.
  static std::string Name(const std::string& sent);
};
