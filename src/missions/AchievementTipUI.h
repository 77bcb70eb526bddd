#pragma once

#include "missions/MissionTipUI.h"

// Tells that an achievement is complete, with a way to its reward.
class AchievementTipUI : public MissionTipUI {
  REFLECTED
 public:
  static void ShowTip(const MissionInfoPtr& info);
  void OnGoToAchievement();
};
