/*
 * Follows missions from the player's deeds to the reward. Add collects config rows and progress
 * records, and Enter hands them to the town, so each Add has to come before Enter. A deed reported
 * through BroadcastCondition leads to a GetMission event, whose mission id the fixture notes in
 * asked_. No server answers it: Reach plays that part by writing progress into the record and
 * refreshing the conditions. The last two tests compare the player's gems before and after.
 */
#include <gtest/gtest.h>

#include "config/data/missions.h"
#include "config/data/player.h"
#include "core/news/Messenger.h"
#include "engine/loaders/KAbstractResourceLoader.h"
#include "items/town/UserDataManager.h"
#include "missions/AchievementProxy.h"
#include "missions/FinishMissionAck.h"
#include "missions/GlobalextDropProxy.h"
#include "missions/MissionConditionManager.h"
#include "missions/MissionProxy.h"
#include "missions/MissionTipUI.h"
#include "net/records/orders.h"
#include "session/DataManager.h"
#include "tests/TestTime.h"
#include "tests/TestTown.h"

namespace {

using Type = MissionConditionType;
using State = MissionInfo::MissionState;
constexpr int gems = 10000001;

class MissionsTest : public testing::Test {
 protected:
  struct Wanted {
    const char* content;
    int count;
  };
  // Adds an achievement with these conditions and this progress.
  void Add(int id, const std::vector<Wanted>& wanted, const std::vector<int>& reached, int type = 98)
  {
    Vd_taskConfig task;
    task.taskId = id;
    task.taskType = type;
    task.score = 10;
    task.basicRewardss = {{"721010000001", 2}};
    const auto record = std::make_shared<Vo::Mission>();
    record->userId = 1;
    record->missionId = id;
    for (size_t i = 0; i < wanted.size(); i++) {
      Vd_task_conditionConfig condition;
      // Mission 1 gets the conditions 11, 12 and so on. Tests pass these ids to Reach, and ten or
      // more conditions would run into the ids of the next mission.
      condition.conditionId = id * 10 + static_cast<int>(i) + 1;
      condition.content = wanted[i].content;
      condition.count = wanted[i].count;
      task.conditionIds.push_back(condition.conditionId);
      record->conditionsProgress[condition.conditionId] = reached[i];
      conditions_.push_back(condition);
    }
    tasks_.push_back(task);
    town_.ack.missionList[id] = record;
  }
  void Enter()
  {
    town_.tables.Add<Vd_taskConfig>(tasks_).Add<Vd_task_conditionConfig>(conditions_);
    town_.Enter();
    // A shared_ptr with an empty owner: it points to the town's own record and never deletes it.
    // The record must therefore outlive each use through DataManager.
    DataManager::Instance()->_ = {std::shared_ptr<void>(), &town_.ack};
    Messenger::AddListener("AchievementEvent::GetMission", onAsked);
  }
  void TearDown() override
  {
    // The delegate captures this and would be left dangling in Messenger after the test.
    Messenger::RemoveListener("AchievementEvent::GetMission", onAsked);
    MissionTipUI::Clear();
    // Removes the loads of the notices, so that later tests don't get them.
    KelEngine::KAbstractResourceLoader::ForceDisposeAll();
  }
  // Changes the record first and refreshes second, because the refresh is what carries the new
  // count over to the mission's state.
  static void Reach(int id, int condition, int count)
  {
    MissionProxy::Instance()->GetMissionData(id)->conditionsProgress[condition] = count;
    MissionConditionManager::Instance()->RefreshConditionData(id);
  }
  static State StateOf(int id) { return AchievementProxy::Instance()->GetAchievementInfo(id)->State; }

  TestTown town_;
  TestTime time_;
  std::vector<int> asked_;
  std::vector<Vd_taskConfig> tasks_;
  std::vector<Vd_task_conditionConfig> conditions_;
  const CallbackDelegate onAsked = [this](const std::string&, const Args& args) {
    asked_.push_back(args.at(0).As<int>());
  };
};

TEST_F(MissionsTest, AskOnceAfterThePlayerPauses)
{
  Add(1, {{"20140010001", 5}, {"10140010001", 5}}, {0, 0});
  Add(2, {{"130011000001", 3}}, {0});
  Enter();
  MissionConditionManager::BroadcastCondition(Type::CollectFlower, 5);
  time_.Pass(1);
  MissionConditionManager::BroadcastCondition(Type::PlantFlower, 2);
  MissionConditionManager::BroadcastCondition(Type::SellFlower, 9);  // no mission has this condition
  // This makes 2.5 s since the first report but only 1.5 s since the last one, and nothing may be
  // asked yet. One second later a single question goes out for mission 1 and none for mission 2.
  time_.Pass(1.5);
  EXPECT_TRUE(asked_.empty());
  time_.Pass(1);
  EXPECT_EQ(asked_, std::vector<int>{1});
}

TEST_F(MissionsTest, AreCompleteOnceEveryConditionIs)
{
  Add(1, {{"20140010001", 5}, {"20140010002", 5}}, {0, 0});
  Enter();
  Reach(1, 11, 5);
  EXPECT_EQ(StateOf(1), State::Processing);
  MissionConditionManager::BroadcastCondition(Type::CollectFlower, 0);  // the second condition is still open
  // No time has passed in this test, so this question came at once and not after a pause.
  EXPECT_EQ(asked_, std::vector<int>{1});
  MissionProxy::Instance()->GetMissionData(1)->conditionsProgress.clear();  // a record without any progress
  MissionConditionManager::Instance()->RefreshConditionData(1);
  EXPECT_EQ(StateOf(1), State::Processing);
  // The record now holds only condition 12, yet the mission completes. A missing entry thus leaves
  // the 5 reached earlier for condition 11 as it was. More than needed, 7 of 5, also counts as
  // reached.
  Reach(1, 12, 7);
  EXPECT_EQ(StateOf(1), State::CouldSubmit);
  // The conditions of a completed mission are no longer kept.
  EXPECT_FALSE(MissionConditionManager::GetConditionDatas(1));
}

TEST_F(MissionsTest, StandInTheOrderInWhichTheyMatter)
{
  Add(1, {{"20140010001", 4}}, {1});
  Add(2, {{"20140010001", 4}}, {3});
  Add(3, {{"20140010001", 4}}, {4});
  Enter();
  std::string order;
  for (const auto& info : AchievementProxy::Instance()->AchievementInfoList())
    order += std::to_string(info->MissionId) + " " + info->GetConditionNumText(info->MissionId) + ", ";
  // The completed one comes first, then the one closest to its goal. This is the reverse of the
  // order of the ids, so a list sorted by id fails.
  EXPECT_EQ(order, "3 4/4, 2 3/4, 1 1/4, ");
}

TEST_F(MissionsTest, PayOnceWithOnePresentForTheScore)
{
  Add(1, {{"20140010001", 4}}, {4});
  // The rows aren't sorted by score. The mission brings 10 points, and out of the three presents
  // only the one at 5 points is paid.
  town_.tables.Add<Vd_task_achievement_bonusConfig>(
      {{1, 20, {{"721010000001", 99}}}, {2, 5, {{"721010000001", 10}}}, {3, 10, {{"721010000001", 50}}}});
  Enter();
  AchievementProxy::Instance()->Score = 0;
  const int before = UserDataManager::Instance()->GetCurrency(gems);
  FinishMissionAck ack;
  ack.missionId = 1;
  // The same answer comes twice, and the second one must neither pay nor count.
  for (int i = 0; i < 2; i++) AchievementProxy::Instance()->FinishAchievementCb(ack);
  time_.Pass(1);
  // 2 gems are the mission's own reward and 10 the present for the score. Paying the present at 10
  // points as well would add 50.
  EXPECT_EQ(UserDataManager::Instance()->GetCurrency(gems), before + 2 + 10);
  EXPECT_EQ(AchievementProxy::Instance()->CompletedNum(), 1);
}

TEST_F(MissionsTest, GivePresentsWhenACountIsPassed)
{
  // done is how often the deed was counted so far. Each present holds as many gems as the count it
  // is promised for, so the sum gained tells which presents were given.
  const auto promise = [&](int drop, int done, std::vector<int> counts) {
    const auto record = std::make_shared<Vo::GlobalDrop>();
    record->behaviour = done;
    record->drops = std::make_shared<Vo::GlobalDrop::Drop>();
    for (const int count : counts) {
      record->drops->behaviourDrop[count] = std::make_shared<Vo::GlobalDrop::BehaviourDrop>(
          Vo::GlobalDrop::BehaviourDrop{count, {{"721010000001", count}}});
    }
    town_.ack.dropList[drop] = record;
  };
  promise(GlobalextDropProxy::CollectTreeDropType, 4, {5, 6});
  promise(GlobalextDropProxy::All, 9, {10});
  Enter();
  // Keeps the gems owned at this point, so each call returns the gain since then.
  const auto gained = [before = UserDataManager::Instance()->GetCurrency(gems)] {
    return UserDataManager::Instance()->GetCurrency(gems) - before;
  };
  // The general count stands at 9 with a present at 10. That nothing is gained shows that a
  // finished order doesn't move it.
  GlobalextDropProxy::Instance()->UpdateCondition(Type::FinishOrder, 1);
  EXPECT_EQ(gained(), 0);
  // One tree moves both counts, from 4 to 5 and from 9 to 10, which gives 5 + 10 gems. The next
  // tree reaches only the present at 6, so the sum is 21.
  GlobalextDropProxy::Instance()->UpdateCondition(Type::CollectTree, 1);
  EXPECT_EQ(gained(), 15);
  GlobalextDropProxy::Instance()->UpdateCondition(Type::CollectTree, 1);
  EXPECT_EQ(gained(), 21);
}

}  // namespace
