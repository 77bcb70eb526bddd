#include "missions/StoryTipUI.h"

#include "engine/sounds/SoundFX.h"

void StoryTipUI::ShowTip(const MissionInfoPtr& info)
{
  MissionTipUI::Show(MissionInfo::MissionType::Story, "StoryTipUI", info);
  SoundFX::Instance()->PlayFx(Sound::Sound_ClickClaim);
}

void StoryTipUI::HideTip()
{
  if (const auto tip = MissionTipUI::InstanceOf(MissionInfo::MissionType::Story)) tip->_HideTip();
}
