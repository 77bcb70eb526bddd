#pragma once

#include <string>

// Guild ids as tags, which are the same number in hexadecimal.
struct COCIdExtension {
  static std::string ToCOCTag(int cocId);
  static int ToCOCId(const std::string& cocTag);  // -1 for what is no tag
};
