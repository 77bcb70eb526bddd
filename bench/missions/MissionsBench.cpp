// Measures an event that 20 missions wait for. With 200 missions in the town it may take twice as long as
// with 20.
#include <benchmark/benchmark.h>

#include "config/data/missions.h"
#include "core/news/Messenger.h"
#include "missions/AchievementEvent.h"
#include "missions/MissionConditionManager.h"
#include "missions/MissionProxy.h"
#include "missions/StoryProxy.h"
#include "net/records/orders.h"
#include "session/DataManager.h"
#include "tests/TestTime.h"
#include "tests/TestTown.h"

namespace {

constexpr int listening = 20, wanted = 1000000;

// The first 20 missions wait for cut flowers, the others for sold ones.
void FillTown(TestTown& town, int missions)
{
  std::vector<Vd_taskConfig> tasks(static_cast<size_t>(missions));
  std::vector<Vd_task_conditionConfig> conditions(tasks.size());
  for (int i = 0; i < missions; i++) {
    auto& condition = conditions[static_cast<size_t>(i)];
    condition.conditionId = 1000 + i;
    condition.content = i < listening ? "20140010001" : "100111000001";
    condition.count = wanted;
    auto& task = tasks[static_cast<size_t>(i)];
    task.taskId = i + 1;
    task.taskType = static_cast<int>(MissionInfo::MissionType::Achievement);
    task.conditionIds = {condition.conditionId};
    const auto record = std::make_shared<Vo::Mission>();
    record->userId = 1;
    record->missionId = task.taskId;
    record->conditionsProgress[condition.conditionId] = 1;
    town.ack.missionList[task.taskId] = record;
  }
  town.tables.Add<Vd_taskConfig>(tasks).Add<Vd_task_conditionConfig>(conditions);
  town.Enter();
  DataManager::Instance()->_ = {std::shared_ptr<void>(), &town.ack};
}

// Measures from the report of the event to the server's answers, which come at once.
void CountForMissions(benchmark::State& state)
{
  TestTime time;
  TestTown town;
  FillTown(town, static_cast<int>(state.range()));
  int answered = 0;
  const CallbackDelegate answer = [&](const std::string&, const Args& args) {
    const auto record = MissionProxy::Instance()->GetMissionData(args.at(0).As<int>());
    record->conditionsProgress.begin()->second++;
    StoryProxy::Instance()->UpdateMissionData(record);
    MissionConditionManager::Instance()->RefreshConditionData(record->missionId);
    answered++;
  };
  Messenger::AddListener(AchievementEvent::GetAchievement, answer);
  for (auto _ : state) MissionConditionManager::BroadcastCondition(MissionConditionType::CollectFlower, 0);
  Messenger::RemoveListener(AchievementEvent::GetAchievement, answer);
  if (answered != listening * state.iterations()) state.SkipWithError("not all were asked for");
}
BENCHMARK(CountForMissions)->Arg(20)->Arg(200)->Unit(benchmark::kMicrosecond);

}  // namespace
