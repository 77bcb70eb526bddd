#pragma once

#include <string>

struct PlayerUtility {
  static std::string ToPlayerIconStr(int tindex);  // for an unknown number it is the first picture
};
