#pragma once

// Not built yet: a guild.

#include <string>

class COCInfo {
 public:
  int cocId = 0;
  std::string cocName;
  int cocLevel = -1;
  int cocLogo = 0, cocCountryId = 0;
  int cocJoinType = 1;
  int cocJoinLevelLimit = 1;
};
