#pragma once

#include "missions/MissionTipUI.h"

// Tells the player which mission of the guild the player has taken, and that it is complete.
struct CocMissionTipUI {
  static void ShowTip(const MissionInfoPtr& info);
  static void HideTip() { MissionTipUI::Hide(MissionTipUI::Type::CocMission); }  // for scripts
};
