/*
 * Mirrors the current guild mission on the main screen. RefreshUI reads it from CocMissionProxy
 * and either hides the tracker or fills in icon, number and state. A tap first asks for the
 * player's guild, and the task tab opens when that arrives.
 */
#include "guild/tasks/CocMissionTracker.h"

#include "core/time/TownStay.h"
#include "guild/hall/COCUI.h"
#include "guild/members/COCHelper.h"
#include "guild/tasks/CocMissionProxy.h"
#include "platform/base/Reflection.h"
#include "ui/lists/CustomViewItemUI.h"

REFLECT(CocMissionTracker, Component, TrackerUIroot, Icon, Num, StateGameObjects, OnClicked)

void CocMissionTracker::RefreshUI()
{
  const bool isAtHome = Session::Available() && Session::Mode() == GameMode::Self;
  const auto mission = isAtHome ? CocMissionProxy::Instance()->GetCurrentMissionInfo() : nullptr;
  ShowTraker(mission != nullptr);
  if (!mission) return;
  Icon->spriteName = mission->Icon;
  const std::string counted = mission->GetConditionNumText(mission->MissionId);
  // Without a text the label keeps what it showed before.
  if (!counted.empty()) Num->SetText(counted);
  // The state's number is the index, so StateGameObjects must follow the order of MissionState.
  SetCurrentState(static_cast<int>(mission->State));
}

void CocMissionTracker::SetCurrentState(int stateIndex)
{
  CustomViewItemUI::ShowOne(StateGameObjects, stateIndex);
}

void CocMissionTracker::ShowTraker(bool isShow)
{
  TrackerUIroot->SetActive(isShow);
  // This object's collider is switched as well, so that a hidden tracker takes no taps.
  object()->Get<Collider>()->SetEnabled(isShow);
}

// Fetch the guild first if the game doesn't know it. The player may have lost it since.
void CocMissionTracker::OnClicked()
{
  const COCHelper* const guilds = COCHelper::Instance();
  if (!guilds->IsFunctionOpen() || !CocMissionProxy::Instance()->GetCurrentMissionInfo()) return;
  COCHelper::Instance()->GetMyCOCInfo({this, &CocMissionTracker::OpenCocMissionUI}, false, false, true);
}

void CocMissionTracker::OpenCocMissionUI(std::shared_ptr<COCInfo> cocInfo)
{
  if (!cocInfo) return ShowTraker(false);
  COCUI::Open(cocInfo, COCUI::SubUIType::Task);
}
