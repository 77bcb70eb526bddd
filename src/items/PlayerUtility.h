#pragma once

#include <string>

struct PlayerUtility {
  static std::string ToPlayerIconStr(int tindex);  // the first portrait for an unknown number
};
