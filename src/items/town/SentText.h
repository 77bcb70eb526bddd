#pragma once

#include <string>

// Changes texts of players so that they can be shown.
struct SentText {
  // Returns a name from the server in one line, without the quotation marks around it.
  static std::string Name(const std::string& sent);
  // Changes words so that they can stand in a text with marks: a mark in them is shown as it was written.
  static std::string Quote(const std::string& words);
};
