/*
 * Shows the conditions and rewards of the current mission and lets the player finish it. OnOpen
 * copies both from the mission's record, and ShowConditions draws them and sets the button. Update
 * repeats that once when the travel expires. A successful finish updates the missions, removes the
 * first one, gives the reward and closes the window, whose broadcast refreshes StoryDetailPanel.
 */
#include "missions/StoryMissionPanel.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/missions.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "engine/messages/Tell.h"
#include "items/goods/EntityManager.h"
#include "items/town/DataUtility.h"
#include "missions/ConditionItemUI.h"
#include "missions/MissionConditionManager.h"
#include "missions/StoryDetailPanel.h"
#include "missions/StoryProxy.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "net/records/orders.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/GridLayout.h"
#include "ui/tips/GainCells.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(StoryMissionPanel, UIBasePanel, titleTxt, conditionItemList, rewards, finishBtn, OnFinishBtnClick)

void StoryMissionPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  auto* const holder = StoryProxy::Instance();
  storyId_ = holder->CurrentStoryID;
  CurrentMissionData = holder->GetCurrentMissionData();
  // Each opening starts without an old request, so a retry never uses the parameters of another
  // mission.
  finishReq.reset();
  isCanClose = true;
  if (!CurrentMissionData) return UIBasePanel::Close();
  const auto* row = ConfigManager::Find(&Vd_taskConfig::taskId, CurrentMissionData->missionId);
  // Without a config row only the title is blank; conditions and rewards come from the record.
  titleTxt->SetText(row ? TextOf(row->title) : "");
  conditionItemUIList.clear();
  for (const auto& [id, count] : CurrentMissionData->conditionsProgress)
    conditionItemUIList.push_back(std::make_shared<MissionCondition>(MissionCondition::Of(id, count)));
  rewardIDs.clear();
  rewardCounts.clear();
  for (const auto& [id, count] : CurrentMissionData->drop) {
    rewardIDs.push_back(id);
    rewardCounts.push_back(count);
  }
  ShowConditions();
  GainCells::Show(rewards, &CurrentMissionData->drop);
}

void StoryMissionPanel::ShowConditions()
{
  // Remembers what was drawn, so that Update draws again only when the travel changes from running
  // to over.
  isOver_ = !WhyOver().empty();
  conditionItemList->SetDatas(Args(conditionItemUIList.begin(), conditionItemUIList.end()));
  conditionItemList->object()->Get<GridLayout>()->Reposition();
  RefreshFinish();
}

std::string StoryMissionPanel::WhyOver() const
{
  const bool isOver = StoryProxy::Instance()->GetStoryState(storyId_) == StoryProxy::StoryState::Expired;
  return isOver ? "common_hint_timeover" : "";
}

// Not with a timer: it may be a second late, and the server would refuse what the player does then.
void StoryMissionPanel::Update()
{
  if (!isOver_ && !WhyOver().empty()) ShowConditions();
}

void StoryMissionPanel::onClose()
{
  UIBasePanel::onClose();
  // Sent however the window was closed, not only after a finished mission.
  Messenger::Broadcast(StoryDetailPanel::RefreshMissionItem, {});
}

void StoryMissionPanel::Close(Object* obj)
{
  if (isCanClose) UIBasePanel::Close(obj);
}

void StoryMissionPanel::RefreshFinish()
{
  // A mission without conditions counts as ready.
  const bool isReady = std::all_of(conditionItemUIList.begin(), conditionItemUIList.end(),
                                   [](const auto& condition) { return condition->isComplete(); });
  const std::string whyOver = WhyOver();
  // An expired travel gives the time hint even if all conditions are met. Before that, unfinished
  // conditions give "travel_hint_tasks", and complete ones give no hint.
  GameObjectExtends::SetUsable(finishBtn, !whyOver.empty() || isReady ? whyOver : "travel_hint_tasks");
}

// After a failure the same request is sent again with the same time, so that the server counts it only once.
void StoryMissionPanel::OnFinishBtnClick()
{
  // isCanClose also marks a running request, so a second tap is ignored until the answer arrives.
  if (!isCanClose || !CurrentMissionData) return;
  // Checked before the request is sent; if it fails, the mission stays unfinished and the window
  // can still be closed.
  if (!EntityManager::Instance()->Checks(GainCells::Of(&CurrentMissionData->drop))) return;
  isCanClose = false;
  const Args parameters =
      finishReq ? finishReq->APIParams
                : Args{AppData::USER_ID, storyId_, CurrentMissionData->missionId, ServerTime::Now()};
  finishReq = std::make_shared<Request>(APINameConst::StoryFinishMission, parameters);
  finishReq->SetImmediate(true).Finally({this, [this] { isCanClose = true; }});
  finishReq->Do({this, &StoryMissionPanel::OnFinishSuccess},
                [](int, const std::string& message) { Tell::Message("finish fail， {0}", {message}); });
}

void StoryMissionPanel::OnFinishSuccess(const std::shared_ptr<Records>& records)
{
  auto* const holder = StoryProxy::Instance();
  const auto* changed = records ? records->Get("missionVoList") : nullptr;
  if (changed) {
    // Other missions may have changed too, so their new records are stored before the window
    // closes and StoryDetailPanel reads them.
    for (const auto& [id, record] : *changed) holder->UpdateMissionData(record);
  }
  // Must come before closing, because the broadcast in onClose makes StoryDetailPanel count the
  // missions that are left.
  holder->FinishFirstMission(storyId_);
  GainCells::Give(rewards, &CurrentMissionData->drop);
  MissionConditionManager::BroadcastCondition(MissionConditionType::FinishStoryCount, 2);
  // Calls the base, so it closes even if isCanClose is still false.
  UIBasePanel::Close();
}
