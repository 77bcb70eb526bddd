// The fair: "activity.…Party…". Each player can hold a fair while the event is running. It has several
// stages, with tasks to do and seats for guests. Neighbours hold fairs too, and visit those of players.

#include <algorithm>

#include "net/records/events.h"
#include "net/records/people.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "server/core/Chance.h"
#include "server/core/Durations.h"
#include "server/events/Events.h"
#include "server/items/Amounts.h"
#include "server/missions/Missions.h"
#include "server/net/Answers.h"
#include "server/social/Neighbours.h"

namespace {

using Party = Vo::ActivityParty;
constexpr int feature = 17000040;

// The neighbours who will come to a player's fair, and their times. The record's key is the player's number.
struct FairGuests {
  std::vector<int> people, moments;
  REFLECTED_RECORD
};
REFLECT_RECORD(FairGuests, people, moments)

// The day on which each neighbour's fair was last renewed.
struct NeighbourFairs {
  Vo::IntMap days;
  REFLECTED_RECORD
};
REFLECT_RECORD(NeighbourFairs, days)

const Events::Row* FairAt(const GameData& data, int moment)
{
  const auto running = Events::Running(data, Events::Fair, moment);
  return running.empty() ? nullptr : running.front();
}

const Vd_game_event_partyConfig& PlanOf(const GameData& data, const Events::Row& fair)
{
  const auto* plan = data.Find(&Vd_game_event_partyConfig::partyId, fair.eventId);
  if (!plan) throw Refused{};
  return *plan;
}

bool MayHold(const GameData& data, int level)
{
  const auto* row = data.Find(&Vd_game_system_unlockConfig::sysId, feature);
  return row && level >= row->level;
}

// The event that a call names. The call is refused when the event isn't running.
struct Fair {
  Fair(const Call& call, size_t time)
      : call(call),
        now(call.Time(time)),
        row(call.Row(&Events::Row::indexId, 1)),
        plan(PlanOf(call.data(), row))
  {
    if (row.type != Events::Fair || now < row.starting || now > row.ending) throw Refused{};
  }
  const Call& call;
  const int now;
  const Events::Row& row;
  const Vd_game_event_partyConfig& plan;
};

// The town's record of this fair. The record of an earlier fair is removed.
Party& PartyOf(Town& town, const Events::Row& fair)
{
  auto& parties = town.state.activityPartyList;
  if (parties.empty() || parties.begin()->second->activityId != fair.indexId) {
    parties.clear();
    auto& party = parties[fair.indexId] = std::make_shared<Party>();
    party->userId = town.userId();
    party->activityId = fair.indexId;
  }
  return *parties.begin()->second;
}

// The fair in this town, as the caller sees it: with the names of neighbours in the caller's own language.
const Vo::MapOf<Party>& Shown(const Call& call, Town& host)
{
  for (const auto& [key, party] : host.state.activityPartyList) {
    for (const auto& [seat, guest] : party->friends)
      guest->townName = call.world.CardFor(call.town.userId(), guest->userId).townName;
  }
  return host.state.activityPartyList;
}

int Seats(const Fair& fair, const Party& party)
{
  const auto stage = static_cast<size_t>(party.phase);
  return stage < fair.plan.joins.size() ? fair.plan.joins[stage] : 0;
}

bool IsFull(const Fair& fair, const Party& party)
{
  return static_cast<int>(party.friends.size()) >= Seats(fair, party);
}

bool IsGuest(const Party& party, int userId)
{
  return std::ranges::any_of(party.friends, [&](const auto& seat) { return seat.second->userId == userId; });
}

bool IsComplete(const Fair& fair, const Party& party)
{
  return party.finishTaskIds.size() == party.taskIds.size() && IsFull(fair, party);
}

// Notes when the stage's last task is done and its last seat is taken. The player gets the extra gift only if
// this was early enough.
void NoteEnd(const Fair& fair, Party& party)
{
  if (party.finishTime == 0 && IsComplete(fair, party)) party.finishTime = fair.now;
}

void Seat(const Fair& fair, Party& party, const Vo::FriendInfo& guest)
{
  party.friends[party.friends.size()] = std::make_shared<Vo::FriendInfo>(guest);
  NoteEnd(fair, party);
}

std::vector<int> TasksOf(const Fair& fair, int stage)
{
  std::vector<std::vector<int>> tasks;
  if (const auto json = Json::Parse(fair.plan.task))
    RecordJson::Read(*json, TypeOf<std::vector<std::vector<int>>>(), &tasks);
  if (stage >= static_cast<int>(tasks.size())) return {};
  return Missions::ForLevel(fair.call.data(), tasks[stage], fair.call.town.state.profile->level);
}

// Chooses one neighbour for each seat. One of them comes every three hours.
void Expect(const Fair& fair, const Party& party)
{
  constexpr int every = 3 * 3600;
  World& world = fair.call.world;
  auto& guests = world.Shared<FairGuests>(std::to_string(party.userId));
  guests = {};
  auto people = world.Neighbours();
  std::erase_if(people, [&](int userId) { return world.SheetOf(userId).relation() == "robot"; });
  for (int i = 0; i < Seats(fair, party) && !people.empty(); i++) {
    const auto next = people.begin() + Chance::Draw(std::vector<int>(people.size(), 1));
    guests.people.push_back(*next);
    guests.moments.push_back(fair.now + (i + 1) * every);
    people.erase(next);
  }
}

void BeginStage(const Fair& fair, Party& party, int stage)
{
  party.phase = stage;
  party.taskIds.clear();
  party.finishTaskIds.clear();
  party.friends.clear();
  party.finishTime = party.limitTime = 0;
  if (stage >= static_cast<int>(fair.plan.phaseRewardss.size())) return;
  if (stage < static_cast<int>(fair.plan.durations.size()))
    party.limitTime = fair.now + fair.plan.durations[stage];
  for (const int task : TasksOf(fair, stage)) {
    party.taskIds[party.taskIds.size()] = task;
    Missions::Begin(fair.call.data(), fair.call.town, task, fair.now, fair.row.ending);
  }
  Expect(fair, party);
}

// The caller's fair. Refused if the caller hasn't opened it, or has finished its last stage.
Party& Running(const Fair& fair)
{
  Party& party = PartyOf(fair.call.town, fair.row);
  if (party.status != 1 || party.phase >= static_cast<int>(fair.plan.phaseRewardss.size())) throw Refused{};
  return party;
}

Reply GetParty(const Call& call)
{
  Town& host = call.TownOf(1);
  const auto* fair = FairAt(call.data(), call.world.now());
  if (fair && MayHold(call.data(), host.state.profile->level)) {
    PartyOf(host, *fair);
  } else {
    host.state.activityPartyList.clear();
  }
  return {{"code", 0}, {"activityPartyList", Shown(call, host)}};
}

Reply Open(const Call& call)
{
  const Fair fair(call, 2);
  Party& party = PartyOf(call.town, fair.row);
  // When a fair is over, its record is removed. So a late call could open it again and again.
  const bool isOver = call.world.now() > fair.row.ending;
  if (isOver || party.status != 0 || !MayHold(call.data(), call.town.state.profile->level)) throw Refused{};
  party.status = 1;
  call.town.Gain(Amounts::Of(fair.plan.unlockElements));
  BeginStage(fair, party, 0);
  return Shown(call, call.town);
}

Reply FinishTask(const Call& call)
{
  const Fair fair(call, 3);
  Party& party = Running(fair);
  const int task = call.Number(2);
  const auto is = [&](const auto& entry) { return entry.second == task; };
  const auto* mission = call.town.state.missionList.Get(task);
  if (std::ranges::none_of(party.taskIds, is) || std::ranges::any_of(party.finishTaskIds, is) || !mission ||
      !Missions::IsComplete(call.data(), **mission))
    throw Refused{};
  party.finishTaskIds[party.finishTaskIds.size()] = task;
  call.town.Gain((*mission)->drop);
  NoteEnd(fair, party);
  return Shown(call, call.town);
}

// The robot Tick comes first. When he is a guest already, another neighbour comes.
Reply HireGuest(const Call& call)
{
  const Fair fair(call, 2);
  Party& party = Running(fair);
  if (IsFull(fair, party)) throw Refused{};
  call.town.Take(Town::gems, fair.plan.npcCostPerJoin);
  auto people = call.world.Neighbours();
  std::stable_partition(people.begin(), people.end(),
                        [&](int userId) { return call.world.SheetOf(userId).relation() == "robot"; });
  const auto guest = std::ranges::find_if(people, [&](int userId) { return !IsGuest(party, userId); });
  if (guest == people.end()) throw Refused{};
  Seat(fair, party, call.world.CardFor(call.town.userId(), *guest));
  return Shown(call, call.town);
}

// A full fair doesn't refuse the call, because the guest needs the new list of guests.
Reply Join(const Call& call)
{
  constexpr int isFull = 1;
  const Fair fair(call, 3);
  Town& host = call.TownOf(2);
  Party& party = PartyOf(host, fair.row);
  const bool isOpen = party.status == 1 && party.phase < static_cast<int>(fair.plan.phaseRewardss.size());
  if (&host == &call.town || !isOpen || IsGuest(party, call.town.userId())) throw Refused{};
  if (IsFull(fair, party)) return {{"code", isFull}, {"activityPartyList", Shown(call, host)}};
  if (!call.town.isNeighbour()) {
    if (!MayHold(call.data(), call.town.state.profile->level)) throw Refused{};
    int& joined = PartyOf(call.town, fair.row).joinCount;
    if (joined >= fair.plan.joinLimit) throw Refused{};
    joined++;
  }
  Seat(fair, party, call.world.CardFor(host.userId(), call.town.userId()));
  call.town.Gain(Amounts::Of(fair.plan.joinRewardss));
  return {{"code", 0}, {"activityPartyList", Shown(call, host)}};
}

Reply NextStage(const Call& call)
{
  const Fair fair(call, 2);
  Party& party = Running(fair);
  if (!IsComplete(fair, party)) throw Refused{};
  if (party.finishTime < party.limitTime) {
    const auto& gift = fair.plan.phaseRewardss[party.phase];
    call.town.Gain(gift.itemEntityId, gift.value);
    party.limitRewards[party.limitRewards.size()] = party.phase;
  }
  BeginStage(fair, party, party.phase + 1);
  return Shown(call, call.town);
}

// --- the neighbours

// Renews the neighbour's fair once a day: its stage depends on the date, and the town sheet tells the number
// of free seats.
void HoldFair(Neighbour& neighbour, const Events::Row& row)
{
  int& last = neighbour.world.Shared<NeighbourFairs>().days[neighbour.userId];
  const int today = neighbour.until / day;
  if (last == today || !MayHold(neighbour.world.data, neighbour.sheet().level())) return;
  last = today;
  constexpr int daysAStage = 3;
  const auto& plan = PlanOf(neighbour.world.data, row);
  const int stages = static_cast<int>(std::min(plan.joins.size(), plan.phaseRewardss.size()));
  Party& party = PartyOf(neighbour.town(), row);
  party.status = 1;
  party.phase = std::clamp((neighbour.until - row.starting) / day / daysAStage, 0, std::max(stages - 1, 0));
  party.limitTime = row.ending;
  party.friends.clear();
  int guests = stages > 0 ? plan.joins[party.phase] - neighbour.sheet().freeSeats() : 0;
  for (const int other : neighbour.world.Neighbours()) {
    if (other == neighbour.userId || guests-- <= 0) continue;
    party.friends[party.friends.size()] =
        std::make_shared<Vo::FriendInfo>(neighbour.world.Look(other)->Card());
  }
}

void GoToFairs(Neighbour& neighbour)
{
  for (const std::string& host : neighbour.world.SharedKeys<FairGuests>()) {
    const auto* guests = neighbour.world.FindShared<FairGuests>(host);
    for (size_t i = 0; guests && i < guests->people.size(); i++) {
      const int moment = guests->moments[i];
      if (guests->people[i] != neighbour.userId || !neighbour.Reaches(moment)) continue;
      const auto* fair = FairAt(neighbour.world.data, moment);
      if (fair) neighbour.Do(moment, "activity.joinParty", {fair->indexId, std::stoi(host), moment});
    }
  }
}

REGISTER NeighbourLife{"fair", [](Neighbour& neighbour) {
                         if (const auto* fair = FairAt(neighbour.world.data, neighbour.until))
                           HoldFair(neighbour, *fair);
                         GoToFairs(neighbour);
                       }};

REGISTER Answers{{"activity.getPartyInfo", GetParty},
                 {"activity.getPartyInitRewards", Open},
                 {"activity.finishPartyTask", FinishTask},
                 {"activity.skipPartyFriend", HireGuest},
                 {"activity.joinParty", Join},
                 {"activity.enterNextPhase", NextStage}};

// When a player enters, the record of a fair that is over is removed.
REGISTER OnArrival([](World& world, Town& town) {
  const auto& parties = town.state.activityPartyList;
  const auto* fair = FairAt(world.data, world.now());
  if (!parties.empty() && (!fair || parties.begin()->second->activityId != fair->indexId))
    town.state.activityPartyList.clear();
});

}  // namespace
