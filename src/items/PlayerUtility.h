#pragma once

#include <string>

struct PlayerUtility {
  static std::string ToPlayerIconStr(int tindex);  // the first portrait for an unknown number
  // What a player calls the town, as one line: the server may put it in quotation marks.
  static std::string ToTownName(const std::string& sent);
};
