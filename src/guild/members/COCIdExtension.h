#pragma once

#include <string>

// Guild ids as tags: the same number in hexadecimal.
struct COCIdExtension {
  static std::string ToCOCTag(int cocId);
  static int ToCOCId(const std::string& cocTag);  // -1 when the text isn't a tag
};
