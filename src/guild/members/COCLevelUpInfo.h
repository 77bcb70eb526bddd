#pragma once

// The experience at which a guild's level begins, and at which the next one begins.
struct COCLevelUpInfo {
  void Init(int cocLevel);

  int currLevel = 0, currLevelReachExp = 0;
  int nextLevel = 0, nextLevelReachExp = 0;
};
