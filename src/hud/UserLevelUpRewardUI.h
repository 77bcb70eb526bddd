#pragma once

// Not built yet: the window that hands out the gifts of a new level.

#include "engine/BeginnerGuidance.h"

struct UserExpChangedData;

struct UserLevelUpRewardUI {
  static void AddPopopEvent(const UserExpChangedData& data)
  {
    BeginnerGuidance::Instance()->HandleLevelUp();  // which goes on when the gifts are taken
  }
};
