#pragma once

// How far a guild is on its way to the next level.
struct COCLevelUpInfo {
  void Init(int cocLevel);

  int currLevel = 0, currLevelReachExp = 0;
  int nextLevel = 0, nextLevelReachExp = 0;
};
