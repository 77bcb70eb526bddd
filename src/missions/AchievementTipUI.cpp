/*
 * Decides when the tip about an achievement may appear and leads the player from it to the
 * achievement window. ShowTip gives up if the house is locked or the reward is taken, and
 * otherwise tries again until the player is free. OnGoToAchievement hides the tip, turns the
 * camera to the house and opens the window.
 */
#include "missions/AchievementTipUI.h"

#include "core/news/Session.h"
#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/PlayerActivity.h"
#include "missions/AchievementCtrller.h"
#include "missions/AchievementProxy.h"
#include "platform/base/Reflection.h"

REFLECT(AchievementTipUI, MissionTipUI, (OnGoToAchievement, &AchievementTipUI::OnGoToAchievement))

void AchievementTipUI::ShowTip(const MissionInfoPtr& info)
{
  // The trophy house still sleeps. When it wakes, a bubble over it shows that a reward waits.
  if (!BuildingUpgradeInfoProxy::IsUserLevelUnlock(AchievementCtrller::buildingId)) return;
  // Over a window it would cover something that the player uses. Meanwhile the player may take the reward.
  if (AchievementProxy::Instance()->IsTaken(info->MissionId)) return;
  // Runs the whole method again after a second, so the checks above are repeated and a reward
  // taken meanwhile ends the waiting. The lambda's copy of the shared pointer keeps the mission
  // alive until then.
  if (!PlayerActivity::IsFree()) return Defer::Seconds(1, {TownStay::Now(), [info] { ShowTip(info); }});
  if (Show(MissionInfo::MissionType::Achievement, "AchievementTipUI", info))
    SoundFX::Instance()->PlayFx(Sound::Sound_Button_Success_5);
}

void AchievementTipUI::OnGoToAchievement()
{
  // Comes before the checks, so the tip goes away even if no window is opened.
  _HideTip();
  auto* const windows = KelEngine::UI::UIModule::Instance();
  if (windows->IsOpen(WindowName::AchievementPanel) || Session::Mode() != GameMode::Self) return;
  const auto building = MapCtrller::I ? MapCtrller::I->GetThingOnMap([](const ThingOnMap& thing) {
    return thing.DefID == AchievementCtrller::buildingId;
  })
                                      : nullptr;
  // Without a map or the house just the camera's move is skipped, and the window still opens.
  if (building && building->Trans && Focus::I)
    Focus::I->FocusCameraOnTransform(Focus::MoveMode::Sin, building->Trans);
  // While a series of popups is running, the window joins it and isn't opened directly.
  if (PopupProxy::Instance()->IsPopupStart) {
    PopupProxy::Instance()->AddPopUpPanel(WindowName::AchievementPanel, PopupPriority::UserLevelUp);
  } else {
    windows->GetWindow(WindowName::AchievementPanel)->Open({});
  }
}
