/*
 * Reckons how full a depot is from the town's items, less those that the game may not have added
 * yet. NoteGain records these in the town's private NewThings, Held subtracts them, and HasRoom
 * compares the result with the limit. The record is emptied when the game loads the whole town.
 */
#include "server/items/Depots.h"

#include <algorithm>
#include <limits>
#include <map>

#include "config/data/items.h"
#include "server/net/Answers.h"

namespace {

// What the town got since the game last received all of it. The game may not have added it yet.
struct NewThings {
  Vo::IntMap presents, bought;
  REFLECTED_RECORD
};
REFLECT_RECORD(NewThings, presents, bought)

int CountOf(const Vo::IntMap& things, int item)
{
  const int* count = things.Get(item);
  return count ? *count : 0;
}

// Now the game gets the whole town.
REGISTER OnArrival{[](World&, Town& town) { town.Private<NewThings>() = {}; }};

}  // namespace

const Vd_building_warehouseConfig* Depots::Find(int warehouseId) const
{
  const auto& buildings = town_.state.buildingList;
  for (const auto& level : data_.Rows<Vd_building_warehouseConfig>()) {
    const auto stands = [&](const auto& entry) { return entry.second->buildingDefId == level.buildingDefId; };
    // Each row belongs to one building definition, so the building that stands in the town selects
    // the row with its limit.
    if (level.warehouseId == warehouseId && std::any_of(buildings.begin(), buildings.end(), stands)) {
      return &level;
    }
  }
  return nullptr;
}

int Depots::WarehouseOf(int item) const
{
  const auto* row = data_.Find(&Module_item_defConfig::itemDefId, item);
  return row ? row->warehouseId : 0;
}

int Depots::Held(int warehouseId, Town::Source source) const
{
  const auto& news = town_.Private<NewThings>();
  int held = 0;
  for (const auto& [key, items] : town_.state.itemList) {
    for (const auto& [id, item] : items) {
      if (item->count <= 0 || WarehouseOf(item->itemDefId) != warehouseId) continue;
      const int bought = source == Town::Source::Harvest ? CountOf(news.bought, item->itemDefId) : 0;
      // Things may have been used since they were noted. With 3 owned and 5 noted this gives 0,
      // not -2, which would hide other items in the depot.
      held += std::max(item->count - CountOf(news.presents, item->itemDefId) - bought, 0);
    }
  }
  return held;
}

bool Depots::HasRoom(const Vo::IntMap& gains, Town::Source source) const
{
  if (town_.isNeighbour()) return true;  // neighbours always have room
  std::map<int, int> gained;
  for (const auto& [entityId, count] : gains) {
    const int warehouseId = WarehouseOf(Town::ItemOf(entityId));
    const auto* depot = count > 0 ? Find(warehouseId) : nullptr;
    // Compares what is there before this gain. At 49 of 50 a gain of 10 fits, but another one for
    // the same depot is then refused.
    if (depot && Held(warehouseId, source) + gained[warehouseId] >= depot->itemLimit) return false;
    gained[warehouseId] += count;
  }
  return true;
}

void Depots::NoteGain(int item, int count, Town::Source source)
{
  if (town_.isNeighbour() || WarehouseOf(item) == 0) return;
  auto& news = town_.Private<NewThings>();
  // This must be the count before the gain, or the trimming below would keep too much: 5 noted and
  // 2 owned leaves 2.
  const int owned = town_.Count(item);
  for (Vo::IntMap* things : {&news.presents, &news.bought}) {
    // The player can only use up what the game has added.
    if (int* const old = things->Get(item)) *old = std::min(*old, owned);
  }
  // Harvests only trim the notes, as the game has already added them.
  if (source == Town::Source::Harvest) return;
  int& noted = (source == Town::Source::Present ? news.presents : news.bought)[item];
  // Stops at the largest int instead of overflowing.
  noted += std::min(count, std::numeric_limits<int>::max() - noted);
}
