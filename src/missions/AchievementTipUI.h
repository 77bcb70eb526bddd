#pragma once

#include "missions/MissionTipUI.h"

// Tells the player that an achievement is complete, with a button that leads to its reward.
class AchievementTipUI : public MissionTipUI {
  REFLECTED
 public:
  static Ref<MissionTipUI> Instance()
  {
    return MissionTipUI::Instance(Type::Achievement, "AchievementTipUI");
  }
  static void ShowTip(const MissionInfoPtr& info);
  static void HideTip() { Hide(Type::Achievement); }  // for scripts
  void OnGoToAchievement();
};
