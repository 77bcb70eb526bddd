/*
 * Builds a mission from its row in the configuration and derives its state from the player's
 * record. The constructor gathers conditions and rewards first, since `UpdateState` compares the
 * record with those conditions. The numbers for display come from `MissionConditionManager`
 * instead, so they exist only while the mission is watched.
 */
#include "missions/MissionInfo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/RecordExt.h"
#include "config/TextOf.h"
#include "items/goods/ID.h"
#include "items/town/TextUtility.h"
#include "missions/MissionConditionManager.h"
#include "missions/MissionProxy.h"

MissionInfo::MissionInfo(const Vd_taskConfig* cfg, MissionState mState, const Record& missionVo,
                         MissionState defaultState)
    : Type(GetMissionType(cfg->taskType)),
      MissionId(cfg->taskId),
      Title(cfg->title),
      Icon(ID::IIcon(cfg->icon)),
      MissionCfg(cfg)
{
  for (const int id : cfg->conditionIds) {
    // A condition left out here can't hold the mission back, because `UpdateState` checks only
    // those in `ConditionCfgs`.
    if (const auto* condition = ConfigManager::Find(&Vd_task_conditionConfig::conditionId, id))
      ConditionCfgs[id] = condition;
  }
  if (const auto* condition = FirstCondition()) ConditionText = condition->text;
  if (Vd_taskConfigExt::NotNullNorEmpty_basicRewards(cfg)) {
    for (const auto& reward : cfg->basicRewardss)
      RewardEDatas.emplace_back(reward.itemEntityId, reward.value);
  }
  // Must follow the loop that fills `ConditionCfgs`. During construction a virtual call can't
  // reach a derived class, which the qualified name makes plain.
  MissionInfo::UpdateState(mState, missionVo, defaultState);
}

void MissionInfo::UpdateState(MissionState mState, Record missionVo, MissionState defaultState)
{
  State = mState;
  if (!missionVo) missionVo = MissionProxy::Instance()->GetMissionData(MissionId);
  // Without a record the state stays as the caller gave it.
  if (!missionVo || State == MissionState::Done) return;
  // With goals of 3 and 5, progress of 3 and 4 gives `defaultState`, while 3 and 5 give
  // `CouldSubmit`. A mission without conditions counts as complete as soon as it has a record.
  const bool isComplete = std::all_of(ConditionCfgs.begin(), ConditionCfgs.end(), [&](const auto& condition) {
    return Progress(*missionVo, condition.first) >= condition.second->count;
  });
  State = isComplete ? MissionState::CouldSubmit : defaultState;
}

int MissionInfo::GetConditionNum(std::int64_t missionId) const
{
  // Index 0 is the first condition, so the others aren't reflected. The result is the goal, not
  // the progress.
  const auto* condition = MissionConditionManager::Instance()->GetConditionDataByIndex(missionId, 0);
  return condition ? condition->Count : -1;
}

std::string MissionInfo::GetConditionNumText(std::int64_t missionId) const
{
  const auto* condition = MissionConditionManager::Instance()->GetConditionDataByIndex(missionId, 0);
  return condition ? std::to_string(condition->CurCount) + "/" + std::to_string(condition->Count) : "";
}

const std::vector<ConditionData>* MissionInfo::GetConditionDataList(std::int64_t missionId) const
{
  return MissionConditionManager::GetConditionDatas(missionId);
}

void MissionInfo::RefreshConditionText(const Vo::IntMap& conditions)
{
  ConditionText.clear();
  for (const auto& [item, count] : conditions)
    ConditionText += TextUtility::GetConditionText(item, count) + "\n";
}

const Vd_task_conditionConfig* MissionInfo::FirstCondition() const
{
  return ConditionCfgs.empty() ? nullptr : ConditionCfgs.begin()->second;
}

MissionInfo::MissionType MissionInfo::GetMissionType(int taskType)
{
  // Four task types, 86 to 89, become the one guild type. A plain cast would turn 87 into a value
  // that the enum doesn't name. What matches nothing here is a story mission.
  if (taskType >= 86 && taskType <= 89) return MissionType::CocMission;
  if (taskType == static_cast<int>(MissionType::Party)) return MissionType::Party;
  if (taskType == static_cast<int>(MissionType::Achievement)) return MissionType::Achievement;
  return MissionType::Story;
}

std::string MissionInfo::Describe(const Vd_task_conditionConfig& condition)
{
  // The id of the plural text ends in "_s": a count of 300 uses that text, a count of 1 the plain
  // one.
  const std::string words = condition.count > 1 ? condition.text + "_s" : condition.text;
  return TextUtility::GetFormatConditionText(TextOf(words), &condition);
}

int MissionInfo::Progress(const Vo::Mission& record, int conditionId)
{
  // A condition that the record doesn't list has progress 0, so it stays open if its goal is above
  // 0.
  const int* count = record.conditionsProgress.Get(conditionId);
  return count ? *count : 0;
}
