/*
 * Shows the tip for a travel's mission and plays a sound with it.
 */
#include "missions/StoryTipUI.h"

#include "engine/sounds/SoundFX.h"

void StoryTipUI::ShowTip(const MissionInfoPtr& info)
{
  MissionTipUI::Show(MissionInfo::MissionType::Story, "StoryTipUI", info);
  SoundFX::Instance()->PlayFx(Sound::Sound_ClickClaim);
}
