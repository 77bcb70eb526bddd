/*
 * Shows the common mission tip in its guild form and plays a sound.
 */
#include "missions/CocMissionTipUI.h"

#include "engine/sounds/SoundFX.h"

void CocMissionTipUI::ShowTip(const MissionInfoPtr& info)
{
  MissionTipUI::Show(MissionInfo::MissionType::CocMission, "CocMissionTipUI", info);
  SoundFX::Instance()->PlayFx(Sound::Sound_ClickClaim);
}
