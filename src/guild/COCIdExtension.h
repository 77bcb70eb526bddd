#pragma once

#include <string>

struct COCIdExtension {
  static std::string ToCOCTag(int cocId);  // the id in hexadecimal, by which players find a guild
};
