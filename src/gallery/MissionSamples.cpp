/*
 * Puts achievements and a travel into chosen states by writing to the mission proxies, then opens
 * the panels with empty Args. The panels have to find everything in the proxies, which is why one
 * function can serve all three story panels.
 */
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "gallery/Samples.h"
#include "missions/AchievementProxy.h"
#include "missions/MissionConditionManager.h"
#include "missions/MissionProxy.h"
#include "missions/StoryAtk.h"
#include "missions/StoryProxy.h"
#include "net/records/orders.h"

namespace {

// One achievement with a reward to take, one that is half done, and others that are open.
Args SomeReached()
{
  auto* const holder = AchievementProxy::Instance();
  const auto all = holder->AchievementInfoList();
  const auto &reached = all.at(0), &begun = all.at(1);
  // The state is set by hand, without any progress behind it, so the mission's condition listener
  // is removed as well.
  reached->State = MissionInfo::MissionState::CouldSubmit;
  MissionConditionManager::Instance()->RemoveConditionListener(reached->MissionId);
  const auto* const condition = begun->FirstCondition();
  const auto record = MissionProxy::Instance()->GetMissionData(begun->MissionId);
  // The division drops the remainder: a condition that needs 5 gets 2. The refresh below has to
  // follow, because it works on this progress.
  record->conditionsProgress[condition->conditionId] = condition->count / 2;
  MissionConditionManager::Instance()->RefreshConditionData(begun->MissionId);
  holder->NeedUpdateMission = true;
  return {};
}

// One travel that is half done, one that can begin, and one that is locked.
Args SomewhereOnTheWay()
{
  constexpr int coast = 92000001, done = 90010001, now = 90010002, later = 90010003;
  const int time = ServerTime::Now();
  StoryAtk travel;
  // The story itself lists only two missions, under the keys 0 and 1. The finished one appears
  // just in missionVoList below.
  travel.storyVo = std::make_shared<Vo::Story>(
      Vo::Story{1, coast, {{"0", now}, {"1", later}}, 0, {}, time, time + 190000, time});
  travel.storyVo->drop["0"] = {{"721111000001", 300}, {"721212000001", 3}, {"721010000001", 2}};
  for (const int mission : {done, now, later}) {
    const std::string id = std::to_string(mission);
    // The key of the single condition is the mission id with a 1 appended, so 90010002 gives
    // 900100021, and its value is 2.
    travel.missionVoList[id] = std::make_shared<Vo::Mission>(Vo::Mission{
        1, mission, {{id + "1", 2}}, {{"721111000001", 120}, {"721514000001", 60}}, time, time, time});
  }
  auto* const holder = StoryProxy::Instance();
  holder->UpdateStoryData(travel);
  // The Args are empty, so these two ids are what selects the travel and the mission.
  holder->CurrentStoryID = coast;
  holder->CurrentMissionID = now;
  return {};
}

REGISTER Samples{{WindowName::AchievementPanel, SomeReached},
                 {WindowName::StoryPanel, SomewhereOnTheWay},
                 {WindowName::StoryDetailPanel, SomewhereOnTheWay},
                 {WindowName::StoryMissionPanel, SomewhereOnTheWay}};

}  // namespace
