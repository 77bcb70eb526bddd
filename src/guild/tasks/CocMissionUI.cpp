/*
 * Draws the tab from CocMissionProxy and turns its buttons into messages; it changes no mission
 * itself. __RefreshUI redraws everything: the list, the chosen mission, the frame around it and
 * the numbers. The list and the buttons speak of a mission by its place, which MissionAt looks up
 * anew at each tap.
 */
#include "guild/tasks/CocMissionUI.h"

#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "guild/tasks/CocMissionProxy.h"
#include "items/goods/PayTap.h"
#include "missions/CocMissionEvent.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"

REFLECT(CocMissionUI, COCSubUI, SelectFrame, ResetView, NoResetTimeView, RequestBtn, SubmitBtn, ResetBtn,
        ResetCost, LeftMissionTime, View, CurrentView, ManualRefMission)

namespace {

// None if the list has no such place.
CocMissionInfoPtr MissionAt(int index)
{
  const auto& missions = CocMissionProxy::Instance()->MissionCocList();
  return index >= 0 && index < static_cast<int>(missions.size()) ? missions[index] : nullptr;
}

void Announce(const std::string& event, std::int64_t missionId)
{
  Messenger::Broadcast(event, {static_cast<int>(missionId)});
}

int RedrawPrice()
{
  return ConfigManager::Find<Vd_gameConfig>()->cocDailyTaskResetCost;
}

}  // namespace

void CocMissionUI::Show(const std::shared_ptr<COCInfo>& cocInfo)
{
  object()->SetActive(true);
  m_CocInfo = cocInfo;
  SelectIndex = CocMissionProxy::Instance()->GetSelectIndex();
  // Draws the known missions first, without waiting for the server.
  __RefreshUI();
  DailyRefMisson();
}

// Asks the server for the missions. It may have new ones.
void CocMissionUI::DailyRefMisson()
{
  Messenger::Broadcast(CocMissionEvent::CocDailyRefMisson);
}

void CocMissionUI::__RefreshUI()
{
  if (!IsShowing()) return;
  // The list is laid out first, because the frame takes its position from a cell.
  View->RefreshAllItems();
  RefreshCurrentView(SelectIndex, true);
  RefreshSelectFrame();
  RefreshNumbers();
}

void CocMissionUI::Select(int index)
{
  RefreshCurrentView(index, false);
  RefreshSelectFrame();
}

void CocMissionUI::RefreshCurrentView(int selectIdx, bool force)
{
  const auto mission = MissionAt(selectIdx);
  // A tap on the chosen mission changes nothing, but a refresh forces the redraw, as the mission
  // at that place may be a new one. If the place is gone, SelectIndex stays and RefreshSelectFrame
  // hides the frame.
  if (!mission || (selectIdx == SelectIndex && !force)) return;
  SelectIndex = selectIdx;
  ::Show(SubmitBtn, true);  // it is hidden while the server is asked
  CurrentView->InitItem(mission, selectIdx);
}

void CocMissionUI::RefreshSelectFrame()
{
  SelectFrame->SetActive(MissionAt(SelectIndex) != nullptr);
  SelectFrame->SetPosition(View->GetItemPosition(SelectIndex));
}

void CocMissionUI::RefreshNumbers()
{
  const CocMissionProxy& missions = *CocMissionProxy::Instance();
  LeftMissionTime->SetText(std::to_string(missions.CanFinishCount) + "/" +
                           std::to_string(missions.FinishCount));
  RefreshOverView(missions.CanFinishCount < 1);
}

void CocMissionUI::RefreshOverView(bool isShow)
{
  // The counts start at 0, so an empty list must not lead to the offer of new missions: then only
  // the list's side is shown. With missions, 0 left to finish and 2 redraws left, ResetView alone
  // appears; with 0 redraws it is NoResetTimeView.
  const bool areKnown = !CocMissionProxy::Instance()->MissionCocList().empty();
  const bool canRedraw = CocMissionProxy::Instance()->CanRefreshCount >= 1;
  ::Show(View->object()->parent(), !isShow || !areKnown);
  ::Show(CurrentView, !isShow && areKnown);
  ::Show(ResetView, isShow && areKnown && canRedraw);
  ::Show(NoResetTimeView, isShow && areKnown && !canRedraw);
  ResetCost->SetText(std::to_string(RedrawPrice()));
}

// The button is hidden until InitItem decides on it again, so a second tap can't send the message
// twice.
void CocMissionUI::OnRequestMission(int index)
{
  const auto mission = MissionAt(index);
  if (!mission) return;
  ::Show(RequestBtn, false);
  Announce(CocMissionEvent::CocTakeMission, mission->MissionId);
}

// Ask first if the player would lose what they have done.
void CocMissionUI::OnCancelMission(int index)
{
  const auto mission = MissionAt(index);
  if (!mission) return;
  // Keeps the id, not the index: a fetch may change the list while the question is open.
  const auto giveUp = [this, id = mission->MissionId] { GiveUp(id); };
  if (mission->Progress() == 0) return giveUp();
  Tell::AskToLose("coc_task_ask", "coc_task_give_up", "coc_task_keep", {this, giveUp});
}

// Once in 5 seconds, so that a player who taps again and again doesn't lose the next mission too.
void CocMissionUI::GiveUp(std::int64_t missionId)
{
  constexpr int pause = 5;
  // A tap exactly 5 seconds later is still ignored. timeLast starts far in the past, so the first
  // one passes.
  if (Clock::time - timeLast <= pause) return;
  timeLast = Clock::time;
  Announce(CocMissionEvent::CocGiveUpMission, missionId);
}

void CocMissionUI::OnSubmitMission(int index)
{
  const auto mission = MissionAt(index);
  if (!mission) return;
  ::Show(SubmitBtn, false);
  Announce(CocMissionEvent::CocFinishMission, mission->MissionId);
}

void CocMissionUI::ManualRefMission()
{
  if (PayTap::CanPay(ResetBtn, RedrawPrice())) Messenger::Broadcast(CocMissionEvent::CocManualRefMission);
}
