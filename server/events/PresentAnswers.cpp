// Presents for players who open the game: a small one each day, and bigger ones in the first week. Also the
// pack that Pip sells.

#include <algorithm>

#include "net/records/events.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "server/core/Durations.h"
#include "server/events/Events.h"
#include "server/net/Answers.h"

namespace {

constexpr int days = 7;

struct FirstWeek {
  int begins = 0;  // 0 until the player's level is high enough
  std::vector<int> taken;
  REFLECTED_RECORD
};
REFLECT_RECORD(FirstWeek, begins, taken)

// Only events without a time in the tables. The game knows the times of the others.
Reply GetEvents(const Call& call)
{
  Json events = Json::Object();
  for (const auto& row : call.data().Rows<Events::Row>()) {
    if (row.starting == 0)
      events[std::to_string(row.indexId)] = Reply{{"activityId", row.indexId}, {"status", 1}}.json();
  }
  return events;
}

// The day of the player's first week, starting at 1.
int DayOf(const Town& town, const FirstWeek& week, int now)
{
  return (Events::Midnight(town, now) - Events::Midnight(town, week.begins)) / day + 1;
}

// The first week begins when the player's level is high enough, or at the first call after that.
FirstWeek& Begun(const GameData& data, Town& town, int now)
{
  const auto* event = Events::OfLevel(data, Events::FirstWeek);
  if (!event || town.state.profile->level < event->triggerLv) throw Refused{};
  auto& week = town.Private<FirstWeek>();
  if (week.begins == 0) week.begins = now;
  return week;
}

Reply GetWeek(const Call& call)
{
  const FirstWeek& week = Begun(call.data(), call.town, call.Time(2));
  Vo::IntMap taken;
  for (const int one : week.taken) taken[taken.size()] = one;
  return {{"day", std::min(DayOf(call.town, week, call.world.now()), days)},
          {"lastLoginTime", week.begins},
          {"rewardDays", taken}};
}

Reply TakeOfWeek(const Call& call)
{
  const int now = call.world.now(), wanted = call.Count(2);
  FirstWeek& week = Begun(call.data(), call.town, now);
  const bool isTaken = std::ranges::count(week.taken, wanted) > 0;
  const bool isOver = now >= week.begins + days * day;
  if (wanted > std::min(DayOf(call.town, week, now), days) || isTaken || isOver) throw Refused{};
  const auto* event = Events::OfLevel(call.data(), Events::FirstWeek);
  const auto* row = call.data().Find(&Vd_game_event_attendanceConfig::eventId, event->eventId);
  std::vector<Vo::IntMap> presents;
  if (const auto json = Json::Parse(row ? row->bonus : ""))
    RecordJson::Read(*json, TypeOf<std::vector<Vo::IntMap>>(), &presents);
  if (wanted > static_cast<int>(presents.size())) throw Refused{};
  week.taken.push_back(wanted);
  call.town.Gain(presents[wanted - 1]);
  return {};
}

// The game thinks that today's present is taken until 24 hours after `signedTime`. So this is set to
// midnight. Then the next present can be taken from the next midnight on, even if the last one was taken
// late.
Reply Sign(const Call& call)
{
  const int now = call.Time(1);
  auto& record = call.town.state.activitySignedInfo.begin()->second;
  const auto rows = call.data().Rows<Vd_game_daily_bonusConfig>();
  if (now < record->signedTime + day || rows.empty()) throw Refused{};
  const int next = record->currSignedCount % static_cast<int>(rows.size()) + 1;
  const auto* row = call.data().Find(&Vd_game_daily_bonusConfig::indexId, next);
  if (!row) throw Refused{};
  call.town.Stow({{row->bonusId, row->bonusCount}});
  record->currSignedCount++;
  record->totalSignedCount++;
  record->signedTime = Events::Midnight(call.town, now);
  return {};
}

// The offer begins when the player reaches this level. The game calculates the same time by itself and
// doesn't send it.
void OfferPack(const GameData& data, Town& town, int now)
{
  for (const auto& row : data.Rows<Events::Row>()) {
    if (row.type != Events::GiftPack || row.triggerLv != town.state.profile->level) continue;
    auto& record = town.state.activityList[row.indexId];
    if (!record)
      record = std::make_shared<Vo::ActivityVoLP>(
          Vo::ActivityVoLP{town.userId(), row.indexId, 0, now + row.duration, row.eventId, {}});
  }
}

REGISTER Answers{{"activity.getActivityLibInfo", GetEvents},
                 {"activity.getLoginInfo", GetWeek},
                 {"activity.getLoginRewards", TakeOfWeek},
                 {"activity.signed", Sign}};

REGISTER OnArrival([](World& world, Town& town) {
  auto& record = town.state.activitySignedInfo["0"];
  if (!record) record = std::make_shared<Vo::ActivitySigned>(Vo::ActivitySigned{town.userId(), 0, 0, 0});
  OfferPack(world.data, town, world.now());
});

REGISTER OnDeed([](World& world, Town& town, const Deed& done) {
  if (done.type != MissionConditionType::PlayLevel || town.isNeighbour()) return;
  OfferPack(world.data, town, world.now());
  const auto* event = Events::OfLevel(world.data, Events::FirstWeek);
  if (event && town.state.profile->level >= event->triggerLv) Begun(world.data, town, world.now());
});

}  // namespace
