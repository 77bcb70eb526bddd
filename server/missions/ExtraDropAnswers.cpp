// Presents for doing something a certain number of times. The game gives them by the list from the login. So
// the list gets new entries only at the next login or return.

#include <algorithm>
#include <array>

#include "net/records/orders.h"
#include "server/core/Chance.h"
#include "server/net/Answers.h"

namespace {

// This record counts the deeds of all the types below together, besides the record that each type
// has.
constexpr int ofAny = 16980010;

struct Counter {
  int dropId;
  MissionConditionType counted;
};
constexpr std::array counters{Counter{16980101, MissionConditionType::DisplayFlower},
                              Counter{16980102, MissionConditionType::CollectFlower},
                              Counter{16980103, MissionConditionType::CollectTree},
                              Counter{16980104, MissionConditionType::CollectFlowerArrangement},
                              Counter{16980105, MissionConditionType::CollectProduct},
                              Counter{16980106, MissionConditionType::ExpandHome}};

// Keeps presents ready for the next 10 multiples of 20. At a count of 47 these are 60, 80 and so
// on up to 240; entries already passed fall away.
void Promise(const GameData& data, Town& town, int dropId)
{
  constexpr int every = 20, ahead = 10;
  auto& record = town.state.dropList[dropId];
  if (!record) record = std::make_shared<Vo::GlobalDrop>(Vo::GlobalDrop{town.userId(), dropId, 0, {}});
  const auto old = std::exchange(record->drops, std::make_shared<Vo::GlobalDrop::Drop>());
  for (int i = 1; i <= ahead; i++) {
    const int count = (record->behaviour / every + i) * every;
    const std::string key = std::to_string(count);
    // A present that was already promised is kept, so logging in again doesn't draw another one
    // for the same count.
    auto* promised = old ? old->behaviourDrop.Get(key) : nullptr;
    record->drops->behaviourDrop[key] =
        promised ? *promised
                 : std::make_shared<Vo::GlobalDrop::BehaviourDrop>(Vo::GlobalDrop::BehaviourDrop{
                       count, Chance::Drop(data, dropId, town.state.profile->level)});
  }
}

void Count(Town& town, int dropId)
{
  auto* record = town.state.dropList.Get(dropId);
  if (!record) return;
  // The count rises by one at a time, so it meets each `needCount` exactly once. Beyond the last
  // promised entry it goes on rising, but gives nothing until `Promise` has run again.
  const int count = ++(*record)->behaviour;
  for (const auto& [key, drop] : (*record)->drops->behaviourDrop) {
    if (drop->needCount == count) town.Gain(drop->extDrop);
  }
}

REGISTER OnArrival([](World& world, Town& town) {
  for (const Counter& counter : counters) Promise(world.data, town, counter.dropId);
  Promise(world.data, town, ofAny);
});

// A deed of a listed type counts twice, for its own record and for `ofAny`: opening land raises
// both 16980106 and 16980010. Other deeds change nothing.
REGISTER OnDeed([](World&, Town& town, const Deed& done) {
  const auto counter = std::find_if(counters.begin(), counters.end(),
                                    [&](const Counter& counter) { return counter.counted == done.type; });
  if (counter == counters.end()) return;
  Count(town, counter->dropId);
  Count(town, ofAny);
});

}  // namespace
