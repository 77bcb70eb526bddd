#pragma once

#include <string>

// Texts that players have written, as the server sends them.
struct SentText {
  // A name as one line, without the quotation marks that may stand around it.
  static std::string Name(const std::string& sent);
};
