#pragma once

#include "missions/MissionTipUI.h"

// Tells the player that a mission of a travel is complete.
struct StoryTipUI {
  static Ref<MissionTipUI> Instance()
  {
    return MissionTipUI::Instance(MissionTipUI::Type::Story, "StoryTipUI");
  }
  static void ShowTip(const MissionInfoPtr& info);
  static void HideTip() { MissionTipUI::Hide(MissionTipUI::Type::Story); }  // for scripts
};
