/*
 * Holds the player's guild missions as a list, with the id of the current one, and keeps both in
 * step with the condition listeners. A fetch clears everything, then goes through the mission
 * table and adds an info for each row that has a state in the member's record. A row that is being
 * worked on or can be submitted also becomes the current mission and is announced. Between
 * fetches, SetState changes a single mission.
 */
#include "guild/tasks/CocMissionProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "guild/members/COCInfo.h"
#include "items/goods/EntityManager.h"
#include "items/town/FeatureAnswers.h"
#include "missions/CocMissionEvent.h"
#include "missions/MissionConditionManager.h"
#include "missions/MissionProxy.h"
#include "platform/base/Log.h"

using State = MissionInfo::MissionState;

REGISTER SessionParts::Holder(HolderPlace::GuildMission, [] { return CocMissionProxy::Automatic(); });
REGISTER SessionParts::Step(SessionStep::ClearGuildMissions,
                            [](const GameInitAck*) { CocMissionProxy::Instance()->NewOrClear(); });
REGISTER FeatureAnswers::Answer(MissionProxy::GetCocMissionInfo, [](std::int64_t missionId) {
  return CocMissionProxy::Instance()->GetCocMissionInfo(missionId);
});

CocMissionInfo::CocMissionInfo(const Vd_taskConfig* cfg, MissionState mState)
    : MissionInfo(cfg, mState, {}, MissionState::CouldRequest)
{
  // While the base constructor runs, a virtual call reaches only the base's own UpdateState, so
  // the override must be run here.
  UpdateState(mState);
}

void CocMissionInfo::UpdateState(MissionState mState, Record missionVo, MissionState defaultState)
{
  MissionInfo::UpdateState(mState, std::move(missionVo),
                           mState == MissionState::Processing ? mState : defaultState);
}

int CocMissionInfo::GetConditionNum(std::int64_t missionId) const
{
  const int counted = MissionInfo::GetConditionNum(missionId);
  const auto* condition = FirstCondition();
  // Where the base has no number (-1), a mission that isn't being worked on gives the full count,
  // for example 20 for a finished one that asks for 20. In Processing the -1 stays, since the full
  // count would pass for progress.
  return counted != -1 || State == MissionState::Processing || !condition ? counted : condition->count;
}

std::string CocMissionInfo::GetConditionNumText(std::int64_t missionId) const
{
  const std::string counted = MissionInfo::GetConditionNumText(missionId);
  const int count = GetConditionNum(missionId);
  // The base's text wins. Without it, a count of 20 reads 0/20 while the mission is on offer and
  // 20/20 when it is done.
  if (!counted.empty() || count == -1) return counted;
  const std::string all = std::to_string(count);
  return (State == MissionState::CouldRequest ? "0" : all) + "/" + all;
}

float CocMissionInfo::Progress() const
{
  // Live data comes first: 5 of 20 gives 0.25. The check of Count avoids a division by zero, and
  // without data the state alone decides between 0 and 1.
  const auto* condition = MissionConditionManager::Instance()->GetConditionDataByIndex(MissionId, 0);
  if (condition && condition->Count > 0) return static_cast<float>(condition->CurCount) / condition->Count;
  return State == MissionState::Done || State == MissionState::CouldSubmit ? 1 : 0;
}

std::vector<std::int64_t> CocMissionProxy::GetCocMissionIds() const
{
  std::vector<std::int64_t> ids;
  for (const auto& info : m_MissionCocList) ids.push_back(info->MissionId);
  return ids;
}

CocMissionInfoPtr CocMissionProxy::GetCocMissionInfo(std::int64_t missionId) const
{
  const auto found = std::ranges::find(m_MissionCocList, missionId, &CocMissionInfo::MissionId);
  return found == m_MissionCocList.end() ? nullptr : *found;
}

int CocMissionProxy::GetSelectIndex() const
{
  const auto found = std::ranges::find(m_MissionCocList, MissionId, &CocMissionInfo::MissionId);
  return found == m_MissionCocList.end() ? 0 : static_cast<int>(found - m_MissionCocList.begin());
}

void CocMissionProxy::UpdateAllCocMission(const Vo::CocMission& cocMissionVo,
                                          const std::shared_ptr<COCMemberInfo>& mInfo)
{
  const auto guild = mInfo ? mInfo->cocInfo() : nullptr;
  if (!guild || !mInfo->cocMember()) return Log::Write(Log::Level::Error, " cocInfo is null!!");
  const auto* limits = ConfigManager::Find(&Vd_task_cocConfig::level, guild->cocLevel());
  FinishCount = limits ? limits->completeCount : 0;
  RefreshCount = limits ? limits->resettingCount : 0;
  CanFinishCount = cocMissionVo.canFinishCount;
  CanRefreshCount = cocMissionVo.canRefCount;
  // Must come before the loop, which sets MissionId and the listeners anew.
  ClearCocMissionInfoDic();
  const Vo::IntMap& states = mInfo->cocMember()->missions;
  // Going through the table, not the server's map, gives the list the table's order and drops ids
  // that the table doesn't have.
  for (const Vd_taskConfig& row : ConfigManager::FindTable<Vd_taskConfig>()) {
    if (const int* state = states.Get(row.taskId)) UpdateCocMission(&row, static_cast<State>(*state));
  }
}

void CocMissionProxy::UpdateCocMission(const Vd_taskConfig* taskCfg, State state)
{
  // The player may have worked on this mission before. When it is taken again, it begins at 0.
  const auto record = MissionProxy::Instance()->GetMissionData(taskCfg->taskId);
  if (state == State::CouldRequest && record) {
    for (const int condition : taskCfg->conditionIds) {
      if (int* const count = record->conditionsProgress.Get(condition)) *count = 0;
    }
  }
  const auto info = std::make_shared<CocMissionInfo>(taskCfg, state);
  AddCocMissionInfo(info);
  if (info->State != State::Processing && info->State != State::CouldSubmit) return;
  // The info is in the list and MissionId is set before TakeNewMission fires, so its handlers can
  // already use GetCurrentMissionInfo. Later rows may still be missing from the list then.
  MissionId = info->MissionId;
  TakeNewMission();
  if (info->State == State::Processing) MissionConditionManager::Instance()->AddConditionListener(info);
  Messenger::Broadcast(CocMissionEvent::CocGetMission, {static_cast<int>(MissionId)});
}

void CocMissionProxy::AddCocMissionInfo(const CocMissionInfoPtr& info)
{
  if (!info) return;
  // A known id is replaced in its place, so the other missions keep their indexes.
  const auto known = std::ranges::find(m_MissionCocList, info->MissionId, &CocMissionInfo::MissionId);
  if (known == m_MissionCocList.end()) return m_MissionCocList.push_back(info);
  *known = info;
}

// Processing makes the mission the current one and starts its counting. Another state, such as
// CouldRequest after giving up, ends the current mission: its listener and its progress record go
// too. For a mission that isn't current only the state changes.
void CocMissionProxy::SetState(std::int64_t missionId, State state)
{
  const auto info = GetCocMissionInfo(missionId);
  if (!info) return;
  info->State = state;
  if (state == State::Processing) {
    MissionId = missionId;
    MissionConditionManager::Instance()->AddConditionListener(info);
  } else if (MissionId == missionId) {
    MissionId = 0;
    MissionConditionManager::Instance()->RemoveConditionListener(missionId);
    MissionProxy::Instance()->RemoveMissionData(missionId);
  }
}

void CocMissionProxy::ClearCocMissionInfoDic()
{
  for (const auto& info : m_MissionCocList)
    MissionConditionManager::Instance()->RemoveConditionListener(info->MissionId);
  m_MissionCocList.clear();
  MissionId = 0;
}

void CocMissionProxy::FinishCocMissionCb(CocMissionInfoPtr info) const
{
  // The default finds nothing once SetState has ended the current mission, so call this before
  // that or pass the mission in.
  if (!info) info = GetCurrentMissionInfo();
  if (info) EntityManager::Instance()->Do(info->RewardEDatas, EntityParam().AddAnyWay());
}
