/*
 * Shows one task of the fair as a row and lets the player claim its reward. `Show` looks the task
 * up in the tables, then fills progress and rewards, and the row's buttons follow from whether the
 * task is finished, ready or still open. A claim goes to the server first; only its answer hands
 * out the things, passes the new party list to the proxy and has the open window redraw its lists.
 * `taskid` links these steps, so `Show` must run before a click can mean anything.
 */
#include "events/party/PartyGridItem.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/time/ServerTime.h"
#include "core/time/TownStay.h"
#include "events/party/PartyConfigManage.h"
#include "events/party/PartyProxy.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/town/DataUtility.h"
#include "missions/MissionProxy.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

REFLECT(PartyGridItem, Component, itemSprite, itemnum, Details, btnGetName, incomplete, progress, gemList,
        gemNumList, btnGet, gou, uigrid)

namespace {

// Returns an empty list for a task that isn't in the table.
EntityList RewardsOfTask(int task)
{
  EntityList rewards;
  const auto* row = ConfigManager::Find(&Vd_taskConfig::taskId, task);
  if (!row) return rewards;
  for (const auto& [entityId, count] : row->basicRewardss) rewards.emplace_back(entityId, count);
  return rewards;
}

}  // namespace

void PartyGridItem::Awake()
{
  btnGet->onClick += {this, &PartyGridItem::OnClick};
}

// A task that isn't in the table isn't shown.
void PartyGridItem::Show(int task)
{
  taskid = task;
  const auto* row = ConfigManager::Find(&Vd_taskConfig::taskId, task);
  // `ShowProgress` reads the first condition without a check, so a row with no conditions has to
  // be turned away here.
  const bool isKnown = row && !row->conditionIds.empty();
  object()->SetActive(isKnown);
  if (!isKnown) return;
  itemSprite->spriteName = ID::IIcon(row->icon);
  // The icon is a text. Only if it reads as a number is it also the id of a thing that can have a
  // tip.
  if (const auto thing = Text::ToNumber<int>(row->icon))
    UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Go, itemSprite->object(), *thing, {-30, 0});
  btnGetName->SetText(TextOf("common_claim_button"));
  incomplete->SetText(TextOf("incomplete"));
  ShowProgress(*row);
  ShowRewards(*row);
}

void PartyGridItem::ShowProgress(const Vd_taskConfig& row)
{
  const auto* condition =
      ConfigManager::Find(&Vd_task_conditionConfig::conditionId, row.conditionIds.front());
  // Hides the row again, as there is no target to measure the progress against.
  if (!condition) return object()->SetActive(false);
  const auto& fair = PartyProxy::Instance()->curActivityParty;
  // The task ids are the values of this map, not its keys, so a lookup by key wouldn't find them.
  const bool isDone = fair && std::ranges::any_of(fair->finishTaskIds,
                                                  [&](const auto& entry) { return entry.second == taskid; });
  const auto record = MissionProxy::Instance()->GetMissionData(taskid);
  // A finished task shows the full count whatever its record says, and a task without a record
  // shows 0. With a count of 5 and a recorded 3, the label reads "3/5", the bar stands at 0.6 and
  // the row is incomplete; at 5 the claim button appears.
  const int reached = isDone   ? condition->count
                      : record ? MissionInfo::Progress(*record, condition->conditionId)
                               : 0;
  const bool isReady = !isDone && reached >= condition->count;
  gou->SetActive(isDone);
  btnGet->object()->SetActive(isReady);
  incomplete->object()->SetActive(!isDone && !isReady);
  itemnum->SetText(std::to_string(reached) + "/" + std::to_string(condition->count));
  // The lower bound of 1 prevents a division by zero when a condition has a count of 0.
  progress->SetValue(static_cast<float>(reached) / static_cast<float>(std::max(condition->count, 1)));
  Details->SetText(MissionInfo::Describe(*condition));
}

void PartyGridItem::ShowRewards(const Vd_taskConfig& row)
{
  const EntityList rewards = RewardsOfTask(row.taskId);
  // The loop runs over the pictures, so rewards beyond their number aren't shown, though a claim
  // still gives them. `gemNumList` must be at least as long as `gemList`.
  for (size_t i = 0; i < gemList.size(); i++) {
    const bool isThere = i < rewards.size();
    gemList[i]->object()->SetActive(isThere);
    if (!isThere) continue;
    gemList[i]->spriteName = ID::IIcon(rewards[i].itemDefId);
    gemNumList[i]->SetText(std::to_string(rewards[i].count));
  }
  uigrid->Reposition();
}

// The player gets the reward after the server has answered.
void PartyGridItem::OnClick(Object*)
{
  const auto* event = PartyConfigManage::GetEventConfig();
  if (!event || !EntityManager::Instance()->Checks(RewardsOfTask(taskid))) return;
  const auto button = btnGet->object()->Get<CustomButton>();
  // Stays off until the request ends, whether or not it succeeds, so that a second tap can't send
  // the claim twice.
  button->SetBtnEnable(false);
  const Args parameters{AppData::USER_ID, event->indexId, taskid, ServerTime::Now()};
  std::make_shared<Request>(APINameConst::ActivityFinishPartyTask, parameters)
      ->Finally({this, [button] { button->SetBtnEnable(true); }})
      .Do({TownStay::Now(), this, &PartyGridItem::FinishPartyTaskCallback});
}

void PartyGridItem::FinishPartyTaskCallback(const std::shared_ptr<PartyProxy::Parties>& parties)
{
  // No parsed answer means no reward, and the row stays as it was.
  if (!parties) return;
  AddItem(RewardsOfTask(taskid));
  PartyProxy::TakeParties(*parties);
  // `PartyPanel` sets this delegate while it is open; it redraws the stage's lists without moving
  // the scroll position.
  PartyProxy::Instance()->onRefreshScrollViewCall();
}

// Gives the player these things. They fly away from the pictures of the rewards.
void PartyGridItem::AddItem(const EntityList& itemEntityList)
{
  const Vec3 from = GameObjectExtends::GetScreenPosition(uigrid->object());
  EntityManager::Instance()->Do(itemEntityList, EntityParam().SpecifyPos(from).AddAnyWay());
}
