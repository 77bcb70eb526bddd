/*
 * Holds the town's achievements in a map by mission id, beside the ids already claimed and the
 * score. Init fills them from the server's first data, and each claim then passes through
 * FinishAchievementCb, which gives the reward and the bonus, drops the entry and merges the
 * missions that came with the answer. The sorted list is built on request, so whoever changes the
 * map or an achievement's order must raise NeedUpdateMission, or readers get the old list.
 */
#include "missions/AchievementProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/RecordExt.h"
#include "core/basics/StringFormat.h"
#include "core/grid/StringX.h"
#include "core/news/SessionParts.h"
#include "items/goods/EntityManager.h"
#include "items/goods/FlightQueue.h"
#include "missions/AchievementCtrller.h"
#include "missions/FinishMissionAck.h"
#include "missions/MissionConditionManager.h"
#include "missions/MissionProxy.h"
#include "missions/MissionTipUI.h"
#include "net/GameInitAck.h"
#include "platform/base/Text.h"

REGISTER SessionParts::Holder(HolderPlace::Achievement, [] { return AchievementProxy::Automatic(); });

using State = MissionInfo::MissionState;

std::string AchievementInfo::GetConditionNumText(std::int64_t missionId) const
{
  const std::string counted = MissionInfo::GetConditionNumText(missionId);
  // The base class's text wins if there is one. Otherwise a first condition with a count of 12
  // gives "12/12" when the reward can be taken and "0/12" while in progress; a Done achievement
  // keeps the empty text.
  if (!counted.empty() || State == MissionState::Done || !FirstCondition()) return counted;
  const std::string all = std::to_string(FirstCondition()->count);
  return (State == MissionState::CouldSubmit ? all : "0") + "/" + all;
}

double AchievementInfo::Progress() const
{
  if (State != MissionState::Processing) return 0;
  const auto* condition = MissionConditionManager::Instance()->GetConditionDataByIndex(MissionId, 0);
  // The check for a count above zero avoids a division by zero. One operand is cast to double, so
  // 3 of 12 gives 0.25 and not 0.
  return condition && condition->Count > 0 ? double(condition->CurCount) / condition->Count : 0;
}

void AchievementProxy::NewOrClear()
{
  Score = 0;
  FinishedAchvIds.clear();
  ClearAchievementInfoDic();
}

void AchievementProxy::Init(const GameInitAck& ack)
{
  ResetAllAchievement(ack.missionList, ack.Item("USER_INFO_TYPE_ACHIEVEMENT_FINISHED"));
  UpdateAchievementScore(ack.Item("USER_INFO_TYPE_ACHIEVEMENT_SCORE"));
}

void AchievementProxy::ResetAllAchievement(const Vo::MapOf<Vo::Mission>& missionDict,
                                           const ProfileInfo& finishedAchvInfo)
{
  ClearAchievementInfoDic();
  UpdateAllAchievement(missionDict, finishedAchvInfo);
  RefreshBuilding();
}

void AchievementProxy::UpdateAchievementScore(const ProfileInfo& scoreInfo)
{
  // The number arrives as text that may be in quotation marks. Text that isn't a number gives 0,
  // while a missing record leaves the score as it is.
  if (scoreInfo) Score = Text::ToNumber<int>(StringX::WipeQuotationMark(scoreInfo->info)).value_or(0);
}

void AchievementProxy::UpdateAllAchievement(const Vo::MapOf<Vo::Mission>& missionDict,
                                            const ProfileInfo& finishedAchvInfo)
{
  // Must come before the loop, because UpdateAchievement looks in this list to choose between Done
  // and Processing.
  if (finishedAchvInfo) FinishedAchvIds = StringFormat::ToIntList(finishedAchvInfo->info);
  for (const auto& [key, record] : missionDict) {
    // The dictionary also holds missions of other types. Those, empty records and ids without a
    // config row are passed over.
    const auto* row = record ? ConfigManager::Find(&Vd_taskConfig::taskId, record->missionId) : nullptr;
    if (row && MissionInfo::GetMissionType(row->taskType) == MissionInfo::MissionType::Achievement)
      UpdateAchievement(row, record);
  }
}

void AchievementProxy::UpdateAchievement(const Vd_taskConfig* row, const MissionInfo::Record& record)
{
  const bool isClaimed =
      std::find(FinishedAchvIds.begin(), FinishedAchvIds.end(), row->taskId) != FinishedAchvIds.end();
  const State state = isClaimed ? State::Done : State::Processing;
  // A known achievement keeps its object and gets a new state, so pointers held elsewhere stay
  // valid.
  auto info = GetAchievementInfo(row->taskId);
  if (info) {
    info->UpdateState(state);
  } else {
    info = std::make_shared<AchievementInfo>(row, state, record);
  }
  AddAchievementInfo(info);
  if (info->State == State::Processing) MissionConditionManager::Instance()->AddConditionListener(info);
}

void AchievementProxy::AddAchievementInfo(const AchievementInfoPtr& info)
{
  if (!info) return;
  m_AchievementInfoDict[info->MissionId] = info;
  NeedUpdateMission = true;
}

void AchievementProxy::RemoveAchievementInfo(std::int64_t id)
{
  // The mission is kept in two places, and both have to forget it.
  MissionProxy::Instance()->RemoveMissionData(id);
  m_AchievementInfoDict.erase(id);
  NeedUpdateMission = true;
}

void AchievementProxy::ClearAchievementInfoDic()
{
  m_AchievementInfoDict.clear();
  NeedUpdateMission = true;
}

AchievementInfoPtr AchievementProxy::GetAchievementInfo(std::int64_t missionId) const
{
  const auto found = m_AchievementInfoDict.find(missionId);
  return found == m_AchievementInfoDict.end() ? nullptr : found->second;
}

const std::vector<AchievementInfoPtr>& AchievementProxy::AchievementInfoList()
{
  // Reads the flag and lowers it in one step. The result refers to a member that the next rebuild
  // clears and fills again, so callers shouldn't keep iterators over a change.
  if (!std::exchange(NeedUpdateMission, false)) return m_AchievementInfoList;
  m_AchievementInfoList.clear();
  for (const auto& [id, info] : m_AchievementInfoDict) m_AchievementInfoList.push_back(info);
  const auto isBefore = [](const AchievementInfoPtr& one, const AchievementInfoPtr& other) {
    // States compare by their enum values, so the order in which MissionState is declared decides
    // the groups. Within Processing, 0.75 comes before 0.25. Elsewhere Progress() is 0, and the
    // stable sort leaves equal entries by rising id, as the map gave them.
    if (one->State != other->State) return one->State > other->State;
    return one->Progress() > other->Progress();
  };
  std::stable_sort(m_AchievementInfoList.begin(), m_AchievementInfoList.end(), isBefore);
  return m_AchievementInfoList;
}

void AchievementProxy::RefreshBuilding()
{
  // Unset until the house's controller has run Awake.
  if (ACtrller) ACtrller->RefreshBubbles();
}

bool AchievementProxy::IsTaken(std::int64_t id) const
{
  return std::ranges::count(FinishedAchvIds, id) > 0;
}

void AchievementProxy::FinishAchievementCb(const FinishMissionAck& ack)
{
  const auto info = GetAchievementInfo(ack.missionId);
  // An answer that comes twice gives the reward once, though its missions are still merged below.
  if (info && !IsTaken(ack.missionId)) {
    // Recorded before the merge below, so if the answer still lists this mission it becomes Done
    // and not Processing again.
    FinishedAchvIds.push_back(ack.missionId);
    const FlightQueue flights;  // the bonus comes after the reward
    EntityManager::Instance()->Do(info->RewardEDatas, EntityParam().AddAnyWay());
    FinishAchievementCbEnd(info);
    // The local shared pointer keeps the achievement alive after it leaves the map.
    RemoveAchievementInfo(ack.missionId);
    MissionTipUI::Forget(ack.missionId);
  }
  UpdateAllAchievement(ack.missionVoList);
  RefreshBuilding();
}

const Vd_task_achievement_bonusConfig* AchievementProxy::NextBonus() const
{
  // The comparison is strict: at a score of 100 a bonus for 100 counts as reached, and one for 150
  // can be next.
  return ConfigManager::Find<Vd_task_achievement_bonusConfig>(
      [this](const auto& row) { return row.totalScore > Score; });
}

EntityList AchievementProxy::RewardsOf(const Vd_task_achievement_bonusConfig& bonus)
{
  EntityList rewards;
  if (!Vd_task_achievement_bonusConfigExt::NotNullNorEmpty_bonuss(&bonus)) return rewards;
  for (const auto& present : bonus.bonuss) rewards.emplace_back(present.itemEntityId, present.value);
  return rewards;
}

// Gives the bonus for the total score that was reached now. There is at most one for each achievement.
void AchievementProxy::FinishAchievementCbEnd(const MissionInfoPtr& info)
{
  // Keeps the old score and stores the new one, and the search below needs both. From 90 with 20
  // added, before is 90 and Score is 110, so a bonus at 100 is reached. The lower bound is left
  // out and the upper one included, so a bonus at exactly 110 is given now and not again with the
  // next achievement.
  const int before = std::exchange(Score, Score + info->MissionCfg->score);
  const auto* reached = ConfigManager::Find<Vd_task_achievement_bonusConfig>(
      [=, this](const auto& row) { return row.totalScore > before && row.totalScore <= Score; });
  if (reached) EntityManager::Instance()->Do(RewardsOf(*reached), EntityParam().AddAnyWay());
}
