/*
 * Turns reports of what the player did into delayed requests, and the server's counts into tips
 * about complete missions. One table holds the conditions of each watched mission, the other the
 * missions to ask about for each type of condition, and both must change together.
 * `BroadcastCondition` collects missions from the second table and restarts the timer, which ends
 * in `DeferBroadcastCondition`. New counts come in through `RefreshConditionData`, which reads
 * them from `MissionProxy`, so the record must be stored there first.
 */
#include "missions/MissionConditionManager.h"

#include <algorithm>

#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/Timer.h"
#include "core/time/TownStay.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/MissionReports.h"
#include "missions/AchievementEvent.h"
#include "missions/AchievementProxy.h"
#include "missions/AchievementTipUI.h"
#include "missions/CocMissionEvent.h"
#include "missions/CocMissionTipUI.h"
#include "missions/GlobalextDropProxy.h"
#include "missions/MissionProxy.h"
#include "missions/PartyEvent.h"
#include "missions/StoryProxy.h"
#include "missions/StoryTipUI.h"
#include "platform/base/Text.h"

REGISTER SessionParts::Holder(HolderPlace::MissionCondition,
                              [] { return MissionConditionManager::Automatic(); });
// Reports arrive through this registration, so the features that send them needn't know this
// class.
REGISTER FeatureAnswers::Answer(MissionReports::receiver, &MissionConditionManager::BroadcastCondition);

std::map<std::int64_t, std::vector<ConditionData>> MissionConditionManager::MissionConditionDatas;
std::map<MissionConditionType, std::vector<std::int64_t>> MissionConditionManager::ConditionTypes;
std::vector<std::int64_t> MissionConditionManager::DeferGetMissionIds;
std::shared_ptr<Timer> MissionConditionManager::timer;

void MissionConditionManager::NewOrClear()
{
  MissionConditionDatas.clear();
  ConditionTypes.clear();
  DeferGetMissionIds.clear();
  // Without this, a request that was still waiting would fire after the tables were cleared.
  if (timer) timer->Stop();
  timer.reset();
}

void MissionConditionManager::BroadcastCondition(MissionConditionType conditionType, float delay)
{
  if (!Session::Available()) return;
  // Comes before the search for missions, because an action can count towards a present even if no
  // mission waits for it.
  GlobalextDropProxy::Automatic()->UpdateCondition(conditionType, 1);
  const auto listening = ConditionTypes.find(conditionType);
  if (listening == ConditionTypes.end()) return;
  // Each report that concerns a watched mission starts the wait again. With a delay of 2 seconds,
  // reports at 0 and 1 lead to one round of requests at 3, for the missions of both.
  if (timer) timer->Stop();
  for (const std::int64_t mission : listening->second) {
    if (std::find(DeferGetMissionIds.begin(), DeferGetMissionIds.end(), mission) == DeferGetMissionIds.end())
      DeferGetMissionIds.push_back(mission);
  }
  timer = Timer::Make(delay, {TownStay::Now(), [](Timer*) { DeferBroadcastCondition(); }}, true, true);
}

void MissionConditionManager::AddConditionListener(const MissionInfoPtr& info)
{
  // A mission that is already watched keeps its counts and isn't built anew.
  if (MissionConditionDatas.contains(info->MissionId)) return;
  const auto record = MissionProxy::Instance()->GetMissionData(info->MissionId);
  std::vector<ConditionData> conditions;
  bool isOpen = false;
  for (const auto& [id, row] : info->ConditionCfgs) {
    const int reached = record ? MissionInfo::Progress(*record, id) : 0;
    conditions.push_back({id, row->content, GetConditionType(row->content), row->count, reached});
    // A condition that is already met stays in the list, so that indexes still match the mission's
    // conditions, but its type isn't registered and causes no requests.
    if (conditions.back().IsOk()) continue;
    AddConditionTypes(conditions.back().ContentType, info->MissionId);
    isOpen = true;
  }
  // If nothing is open, no type was registered above, so both tables stay free of this mission.
  if (isOpen) MissionConditionDatas[info->MissionId] = std::move(conditions);
}

void MissionConditionManager::RemoveConditionListener(std::int64_t missionId)
{
  const auto found = MissionConditionDatas.find(missionId);
  if (found == MissionConditionDatas.end()) return;
  for (const auto& condition : found->second) RemoveConditionTypes(condition.ContentType, missionId);
  // Must come last, because the loop above still reads the conditions that this destroys.
  MissionConditionDatas.erase(found);
}

void MissionConditionManager::AddConditionTypes(MissionConditionType cType, std::int64_t missionId)
{
  auto& missions = ConditionTypes[cType];
  // Two conditions of the same type in one mission share a single entry.
  if (std::find(missions.begin(), missions.end(), missionId) == missions.end()) missions.push_back(missionId);
}

void MissionConditionManager::RemoveConditionTypes(MissionConditionType cType, std::int64_t missionId)
{
  const auto found = ConditionTypes.find(cType);
  if (found == ConditionTypes.end()) return;
  std::erase(found->second, missionId);
  // A type without missions is removed, so `BroadcastCondition` can stop early and starts no timer
  // for it.
  if (found->second.empty()) ConditionTypes.erase(found);
}

MissionConditionType MissionConditionManager::GetConditionType(const std::string& contentId)
{
  constexpr size_t thing = 8;  // the last 8 digits name the thing, those before it the type
  if (contentId.size() <= thing) return MissionConditionType::None;
  // "1200000345" has 10 digits, so the first 2 are read and give type 12. Text that isn't a number
  // gives 0.
  const auto type = Text::ToNumber<int>(contentId.substr(0, contentId.size() - thing));
  return static_cast<MissionConditionType>(type.value_or(0));
}

// The pointer leads into the table. It is no longer valid once the mission is removed, which
// `RefreshConditionData` also does when the mission is complete.
const std::vector<ConditionData>* MissionConditionManager::GetConditionDatas(std::int64_t missionId)
{
  const auto found = MissionConditionDatas.find(missionId);
  return found == MissionConditionDatas.end() ? nullptr : &found->second;
}

const ConditionData* MissionConditionManager::GetConditionData(std::int64_t missionId,
                                                               std::int64_t conditionId) const
{
  const auto* conditions = GetConditionDatas(missionId);
  if (!conditions) return nullptr;
  const auto found = std::find_if(conditions->begin(), conditions->end(), [=](const auto& condition) {
    return condition.ConditionId == conditionId;
  });
  return found == conditions->end() ? nullptr : &*found;
}

const ConditionData* MissionConditionManager::GetConditionDataByIndex(std::int64_t missionId,
                                                                      int conditionIndex) const
{
  const auto* conditions = GetConditionDatas(missionId);
  // A negative index turns into a huge number here, so the one comparison below rejects it too.
  const auto index = static_cast<size_t>(conditionIndex);
  return conditions && index < conditions->size() ? &(*conditions)[index] : nullptr;
}

void MissionConditionManager::RefreshConditionData(std::int64_t missionId)
{
  const auto found = MissionConditionDatas.find(missionId);
  const auto record = MissionProxy::Instance()->GetMissionData(missionId);
  if (found == MissionConditionDatas.end() || !record) return;
  bool isComplete = true;
  std::vector<MissionConditionType> open;
  for (ConditionData& condition : found->second) {
    const std::string key = std::to_string(condition.ConditionId);
    // A condition that the record doesn't mention keeps its last count.
    if (const int* reached = record->conditionsProgress.Get(key)) condition.CurCount = *reached;
    if (condition.IsOk()) continue;
    isComplete = false;
    open.push_back(condition.ContentType);
  }
  // Needs a second loop, because a type may only go when no open condition of the mission shares
  // it. If one of two conditions of type 12 is met and the other is open, the mission stays
  // registered for 12.
  for (const ConditionData& condition : found->second) {
    if (std::find(open.begin(), open.end(), condition.ContentType) == open.end())
      RemoveConditionTypes(condition.ContentType, missionId);
  }
  if (!isComplete) return;
  const auto info = MissionProxy::Instance()->GetMissionInfo(missionId);
  // Set before the callback, so that what it shows already finds a mission that can be submitted.
  if (info) info->State = MissionInfo::MissionState::CouldSubmit;
  // `found` is invalid after this. As the mission is no longer watched, a further record doesn't
  // report it a second time.
  RemoveConditionListener(missionId);
  if (info) FinishedCallback(info);
}

// Chooses the tip by the kind of mission. A story mission gets one only while `IsOnTheWay` holds,
// and a party mission gets none here.
void MissionConditionManager::FinishedCallback(const MissionInfoPtr& info)
{
  if (info->Type == MissionInfo::MissionType::Achievement) {
    AchievementProxy::Instance()->NeedUpdateMission = true;
    AchievementProxy::Instance()->RefreshBuilding();
    AchievementTipUI::ShowTip(info);
  } else if (info->Type == MissionInfo::MissionType::Story) {
    if (StoryProxy::Instance()->IsOnTheWay(info->MissionId)) StoryTipUI::ShowTip(info);
  } else if (info->Type == MissionInfo::MissionType::CocMission) {
    CocMissionTipUI::ShowTip(info);
  }
}

// Each kind of mission has its own event that asks the server for the progress.
void MissionConditionManager::DeferBroadcastCondition()
{
  using Type = MissionInfo::MissionType;
  static const std::map<Type, std::string> askers = {{Type::Party, PartyEvent::GetParty},
                                                     {Type::CocMission, CocMissionEvent::CocGetMission},
                                                     {Type::Achievement, AchievementEvent::GetAchievement}};
  timer.reset();
  // The list is emptied before the first request, so a mission reported during the loop goes into
  // the next round and doesn't disturb this one.
  for (const std::int64_t mission : std::exchange(DeferGetMissionIds, {})) {
    // The mission may have been completed or removed during the delay.
    if (!MissionConditionDatas.contains(mission)) continue;
    const Type type = MissionProxy::Instance()->GetMissionTypeById(mission);
    const auto asker = askers.find(type);
    // Story missions are asked for directly and have no event in the map. A mission whose type is
    // `None` is passed over.
    if (type == Type::Story) {
      MissionProxy::Ask(static_cast<int>(mission));
    } else if (asker != askers.end()) {
      Messenger::Broadcast(asker->second, {static_cast<int>(mission)});
    }
  }
}
