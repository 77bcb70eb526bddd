#pragma once

// Not built yet: the window that hands out the gifts of a new level.

struct UserExpChangedData;

struct UserLevelUpRewardUI {
  static void AddPopopEvent(const UserExpChangedData& data) {}
};
