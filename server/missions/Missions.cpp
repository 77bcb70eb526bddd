/*
 * Creates mission records, advances their counters as deeds arrive, and picks the missions to
 * offer at a level. A mission's row lists its conditions, and beginning, counting and the check
 * for completion walk them through one shared helper, so a record holds one counter for each
 * condition found, keyed by its conditionId. Counting changes the records in the town's
 * missionList in place. The reward is just stored in the record here; giving it is up to the
 * caller.
 */
#include "server/missions/Missions.h"

#include <algorithm>
#include <utility>

#include "config/data/missions.h"
#include "platform/base/Text.h"
#include "server/items/Amounts.h"
#include "server/net/Answers.h"

namespace {

// A condition that ends in this number accepts every thing: "20111000001" counts each deed of type
// 201.
constexpr int anyThing = 11000001;

// The content is the type of the action and then the 8 digits of a thing: "20140010003" means cutting this
// flower.
bool Counts(const Vd_task_conditionConfig& condition, const Deed& deed)
{
  constexpr size_t thing = 8;  // number of digits
  const std::string& content = condition.content;
  // Without a digit left for the type there is nothing to compare. The check also keeps the
  // unsigned subtraction below from wrapping around.
  if (content.size() <= thing) return false;
  const size_t type = content.size() - thing;
  if (Text::ToNumber<int>(content.substr(0, type)) != static_cast<int>(deed.type)) return false;
  const int wanted = Text::ToNumber<int>(content.substr(type)).value_or(0);
  return wanted == anyThing || wanted == deed.thing;
}

// Missions and conditions without a row are passed over silently, so `visit` may not be called at
// all.
template <class F>
void ForEachCondition(const GameData& data, int missionId, F visit)
{
  const auto* mission = data.Find(&Vd_taskConfig::taskId, missionId);
  if (!mission) return;
  for (const int id : mission->conditionIds) {
    if (const auto* condition = data.Find(&Vd_task_conditionConfig::conditionId, id)) visit(*condition);
  }
}

void SetReward(const GameData& data, Vo::Mission& mission)
{
  if (const auto* row = data.Find(&Vd_taskConfig::taskId, mission.missionId))
    mission.drop = Amounts::Of(row->basicRewardss);
}

// The game shows the reward of the table, which can be another one since the last update.
REGISTER OnArrival{[](World& world, Town& town) {
  for (const auto& [id, mission] : town.state.missionList) {
    if (mission) SetReward(world.data, *mission);
  }
}};

}  // namespace

Vo::Mission& Missions::Begin(const GameData& data, Town& town, int missionId, int now, int end)
{
  const auto record = std::make_shared<Vo::Mission>();
  // This replaces an earlier record of the same mission. The map shares the new one, so the fields
  // set below reach it.
  town.state.missionList[missionId] = record;
  record->userId = town.userId();
  record->missionId = missionId;
  record->missionStartTime = record->missionUpdateTime = now;
  record->missionEndTime = end;
  ForEachCondition(data, missionId,
                   [&](const auto& condition) { record->conditionsProgress[condition.conditionId] = 0; });
  SetReward(data, *record);
  return *record;
}

// One missing or too low counter is enough for false. A mission for which no condition is found
// counts as complete.
bool Missions::IsComplete(const GameData& data, const Vo::Mission& mission)
{
  bool isComplete = true;
  ForEachCondition(data, mission.missionId, [&](const auto& condition) {
    const int* reached = mission.conditionsProgress.Get(condition.conditionId);
    if (!reached || *reached < condition.count) isComplete = false;
  });
  return isComplete;
}

void Missions::Count(const GameData& data, Town& town, const Deed& deed)
{
  for (const auto& [key, mission] : town.state.missionList) {
    if (!mission) continue;
    ForEachCondition(data, mission->missionId, [&, &record = *mission](const auto& condition) {
      if (!Counts(condition, deed)) return;
      int& reached = record.conditionsProgress[condition.conditionId];
      // With a count of 5, 3 reached and a deed of 4, the sum 7 is cut to 5. The deed is limited
      // first, so that a huge one can't overflow the sum.
      reached = std::min(condition.count, reached + std::min(deed.count, condition.count));
    });
  }
}

std::vector<int> Missions::ForLevel(const GameData& data, const std::vector<int>& missions, int level)
{
  std::vector<int> offered;
  int highest = 0;
  for (const int mission : missions) {
    const auto* row = data.Find(&Vd_taskConfig::taskId, mission);
    const int first = row ? row->level : 0;
    if (first < highest || first > level) continue;
    // For level 5 and missions from levels 0, 3, 3 and 10, the first 3 clears the list, the second
    // joins it, and 10 is skipped. A mission without a row counts as level 0.
    if (first > std::exchange(highest, first)) offered.clear();
    offered.push_back(mission);
  }
  return offered;
}
