// Answers the calls "story.…", about achievements, travels and plane tickets.

#include <algorithm>
#include <limits>

#include "config/data/missions.h"
#include "config/data/player.h"
#include "net/records/orders.h"
#include "net/records/profile.h"
#include "platform/base/Text.h"
#include "server/items/Amounts.h"
#include "server/items/Tickets.h"
#include "server/missions/Missions.h"
#include "server/net/Answers.h"

// `count` is what the player holds, `since` the moment from which the next returning ticket is
// measured, and `given` the presents not yet added to `count`.
REFLECT_RECORD(Tickets, count, since, given)

namespace {

constexpr int ticket = 13000001, achievement = 98;
constexpr const char *claimedInfo = "USER_INFO_TYPE_ACHIEVEMENT_FINISHED",
                     *scoreInfo = "USER_INFO_TYPE_ACHIEVEMENT_SCORE";

// A missing or unreadable setting gives 0. For the interval this means that no tickets come back
// with time.
int Setting(const GameData& data, const std::string& key)
{
  const auto* row = data.Find(&Module_profileConfig::key, key);
  return row ? Text::ToNumber<int>(row->value).value_or(0) : 0;
}

// Counts the tickets that have come back, and then the presents.
Tickets& Grown(const GameData& data, Town& town, int now)
{
  auto& tickets = town.Private<Tickets>();
  const int interval = Setting(data, "ticketChargeInterval"), limit = Setting(data, "ticketLimit");
  const auto add = [&](int count) {
    // Adds no more than the room left below the largest int, so the count can't overflow.
    tickets.count += std::min(count, std::numeric_limits<int>::max() - tickets.count);
  };
  // Zero marks a town whose tickets were not counted before. It starts with the full limit, and
  // its waiting time begins now.
  if (tickets.since == 0) {
    tickets.since = now;
    add(limit);
  }
  if (interval > 0) {
    // With an interval of 600, a limit of 5, 3 tickets and `since` at 1000, the time 2900 gives 3
    // passed intervals. Two tickets fill the limit, and `since` moves to 2800, so the remaining
    // 100 seconds count for the next one. A time before `since` changes nothing.
    const int passed = std::max(0, now - tickets.since) / interval;
    // Presents can lift the count above the limit. The difference is then negative and becomes 0,
    // so no ticket is taken away.
    add(std::clamp(limit - tickets.count, 0, passed));
    // Moves on by whole intervals even when the limit is reached, so time spent with full tickets
    // isn't saved up.
    tickets.since += passed * interval;
  }
  // Presents come after the returned tickets, so they don't use up room below the limit. Setting
  // `given` to zero keeps them from being added twice.
  add(std::exchange(tickets.given, 0));
  return tickets;
}

// Refuses both an unknown id and an empty entry. The result is the town's own record, so changes
// to it stay.
Vo::Mission& Mission(const Call& call, size_t place)
{
  const auto* mission = call.town.state.missionList.Get(call.Number(place));
  if (!mission || !*mission) throw Refused{};
  return **mission;
}

// A mission may have ended since the game decided to ask about it. Then the answer is empty.
Reply GetMission(const Call& call)
{
  const auto* mission = call.town.state.missionList.Get(call.Number(1));
  return mission && *mission ? Reply{{"missionVo", **mission}} : Reply{};
}

// Gives the present for the first total score that was reached now. There is at most one for each
// achievement.
void AddScore(const Call& call, int points)
{
  const int old = Text::ToNumber<int>(call.town.Info(scoreInfo)).value_or(0), score = old + points;
  call.town.Info(scoreInfo) = std::to_string(score);
  for (const auto& row : call.data().Rows<Vd_task_achievement_bonusConfig>()) {
    // With an old score of 90 and a new one of 120, a row for 100 matches, but rows for 90 and 130
    // don't. The first match in the order of the table ends the search.
    if (row.totalScore <= old || row.totalScore > score) continue;
    call.town.Gain(Amounts::Of(row.bonuss));
    break;
  }
}

Reply FinishAchievement(const Call& call)
{
  const auto& row = call.Row(&Vd_taskConfig::taskId, 1);
  const Vo::Mission& mission = Mission(call, 1);
  auto claimed = call.town.ReadInfo<std::vector<int>>(claimedInfo);
  const bool isClaimed = std::find(claimed.begin(), claimed.end(), row.taskId) != claimed.end();
  // The mission stays in the missionList after it is finished, so the claimed list is what
  // prevents a second reward.
  if (row.taskType != achievement || isClaimed || !Missions::IsComplete(call.data(), mission))
    throw Refused{};
  claimed.push_back(row.taskId);
  call.town.WriteInfo(claimedInfo, claimed);
  call.town.Gain(mission.drop);
  AddScore(call, row.score);
  return {{"missionVoList",
           Vo::MapOf<Vo::Mission>{{std::to_string(row.taskId), std::make_shared<Vo::Mission>(mission)}}},
          {"missionId", row.taskId}};
}

Vo::Story& Story(const Call& call, size_t place)
{
  const auto* story = call.town.state.storyList.Get(call.Number(place));
  if (!story || !*story) throw Refused{};
  return **story;
}

// A `preStory` of -1 means that no other travel must come first. Otherwise the previous one must
// have been completed at least once.
bool MayBegin(const Call& call, const Vd_storyConfig& row)
{
  if (call.town.state.profile->level < row.unlockLv) return false;
  const auto* previous = call.town.state.storyList.Get(row.preStory);
  return row.preStory == -1 || (previous && (*previous)->completeTimes > 0);
}

// The first travel to a place is free.
Reply Open(const Call& call)
{
  const auto& row = call.Row(&Vd_storyConfig::storyId, 1);
  // Creates an empty entry for a travel that was not opened before, which `isFirst` relies on
  // below. If the call is then refused, the entry is undone with its other changes.
  auto& record = call.town.state.storyList[row.storyId];
  // A travel with missions left can begin again only after its end. FinishMission still accepts
  // the end time itself, hence the + 1. This must come before `Time`, which takes the noted moment
  // into account.
  if (record && !record->missions.empty() && !call.HasPassed(record->storyEndTime + 1, 2)) throw Refused{};
  const int now = call.Time(2);
  const bool isFirst = !record;
  if (isFirst) {
    if (!MayBegin(call, row)) throw Refused{};
    record = std::make_shared<Vo::Story>();
    record->userId = call.town.userId();
    record->storyId = row.storyId;
  } else if (int& count = Grown(call.data(), call.town, now).count; count > 0) {
    count--;
  } else {
    throw Refused{};
  }
  record->storyStartTime = now;
  record->storyEndTime = now + (isFirst ? row.freeTime : row.openingTime);
  // The positions must start at 0 again, because FinishMission looks for the next mission at "0".
  record->missions.clear();
  record->drop = {{"0", Amounts::Of(row.completeRewardss)}};
  Vo::MapOf<Vo::Mission> missions;
  for (const int id : row.randomTasks) {
    const std::string key = std::to_string(id);
    record->missions[record->missions.size()] = id;
    // Progress starts anew even if an earlier travel had the same mission. The missions end
    // together with the travel.
    Missions::Begin(call.data(), call.town, id, now, record->storyEndTime);
    missions[key] = call.town.state.missionList[key];
  }
  return {{"storyVo", record}, {"missionVoList", missions}};
}

// The last mission also gives the reward of the travel.
Reply FinishMission(const Call& call)
{
  Vo::Story& story = Story(call, 1);
  const Vo::Mission& mission = Mission(call, 2);
  const int* next = story.missions.Get("0");
  const bool isInTime = story.storyEndTime >= call.Time(3);
  // Missions are finished in the order of their positions: one that waits further back is refused,
  // even when its conditions are met.
  if (!next || *next != mission.missionId || !isInTime || !Missions::IsComplete(call.data(), mission))
    throw Refused{};
  call.town.Gain(mission.drop);
  // The other missions move down by one: positions 0, 1, 2 with missions 7, 8, 9 become 0, 1 with
  // 8, 9.
  Vo::IntMap left;
  for (const auto& [position, id] : story.missions) {
    if (position != "0") left[left.size()] = id;
  }
  story.missions = left;
  // An empty list also lets the travel be opened again before its end time, and `completeTimes`
  // unlocks the travels that name it as their `preStory`.
  if (left.empty()) {
    story.completeTimes++;
    if (const auto* present = story.drop.Get("0")) call.town.Gain(*present);
    call.town.Did(MissionConditionType::FinishStoryCount, story.storyId);
  }
  return {{"missionVoList", Vo::MapOf<Vo::Mission>{}}};
}

// Fills the counter of one condition in exchange for gems. The mission itself must still be
// finished by its own call.
Reply SkipCondition(const Call& call)
{
  Vo::Mission& mission = Mission(call, 1);
  const auto& condition = call.Row(&Vd_task_conditionConfig::conditionId, 2);
  int* reached = mission.conditionsProgress.Get(condition.conditionId);
  // An end time of 0 means that the mission has no end, as with achievements.
  const bool isOver = mission.missionEndTime > 0 && mission.missionEndTime < call.Time(3);
  // A condition that is already met is refused, so no gems are spent on it. A negative price marks
  // one that can't be skipped.
  if (isOver || !reached || *reached >= condition.count || condition.gemForSkipping < 0) throw Refused{};
  call.town.Take(Town::gems, condition.gemForSkipping);
  *reached = condition.count;
  return {};
}

// The count is sent as a text with its own quotes: 5 tickets give the three characters "5".
Reply GetTickets(const Call& call)
{
  const Tickets& tickets = Grown(call.data(), call.town, call.Time(1));
  return Vo::ModuleProfileInfo{call.town.userId(), 0, "\"" + std::to_string(tickets.count) + "\"",
                               tickets.since};
}

// Returned tickets and presents are counted first, as they reduce how many may be bought.
Reply BuyTickets(const Call& call)
{
  Tickets& tickets = Grown(call.data(), call.town, call.Time(3));
  const int count = call.Count(2);
  const auto& row = call.Item(1);
  // With a limit of 5 and 3 tickets, at most 2 can be bought. At or above the limit even one is
  // refused. This also keeps the addition below from overflowing.
  if (row.itemDefId != ticket || count > Setting(call.data(), "ticketLimit") - tickets.count) throw Refused{};
  call.town.Take(Town::gems, static_cast<int>(row.quickBuyCost) * count);
  tickets.count += count;
  return {{"0", tickets.count}};
}

REGISTER Answers{{"story.getMissionVo", GetMission},
                 {"story.finishAchievement", FinishAchievement},
                 {"story.open", Open},
                 {"story.finishMission", FinishMission},
                 {"story.skipMissionCondition", SkipCondition},
                 {"story.buyPlaneTicket", BuyTickets},
                 {"StoryGetTicketInfo", GetTickets}};

// Begins the achievements that the town lacks, such as those added to the table later. Existing
// records keep their progress.
REGISTER OnArrival([](World& world, Town& town) {
  for (const auto& row : world.data.Rows<Vd_taskConfig>()) {
    const bool isNew = row.taskType == achievement && !town.state.missionList.contains(row.taskId);
    if (isNew) Missions::Begin(world.data, town, row.taskId, world.now());
  }
});
// No call is at hand here, so tickets are brought up to date by the server's clock.
REGISTER OnDeed([](World& world, Town& town, const Deed& done) {
  if (done.thing == ticket) Grown(world.data, town, world.now());
  Missions::Count(world.data, town, done);
});

}  // namespace
