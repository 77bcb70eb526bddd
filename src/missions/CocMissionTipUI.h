#pragma once

// Not built yet: tells the player that a mission of the guild is done.

#include "missions/MissionInfo.h"

struct CocMissionTipUI {
  static void ShowTip(const MissionInfoPtr& info) {}
};
