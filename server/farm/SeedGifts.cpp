// Flowers are their own seeds. A neighbour brings some to a player who has none left and whose beds are
// empty.

#include <algorithm>

#include "config/data/buildings.h"
#include "config/data/ground.h"
#include "config/data/items.h"
#include "server/collection/Collections.h"
#include "server/net/Answers.h"

namespace {

constexpr int tulip = 40010001, tulips = 3;

struct SeedGift {
  bool isGiven = false;
  REFLECTED_RECORD
};
REFLECT_RECORD(SeedGift, isGiven)

bool CanSow(const Call& call, const Vd_plant_cropConfig& seed)
{
  const auto* item = call.data().Find(&Module_item_defConfig::itemDefId, seed.seedId);
  const auto isBed = [&](const auto& entry) { return entry.second->buildingDefId / 10000 == seed.type; };
  return item && call.town.state.profile->level >= item->unlockLv && call.town.Count(seed.seedId) > 0 &&
         Collections::IsCollected(call.data(), call.town, seed.seedId) &&
         std::ranges::any_of(call.town.state.buildingList, isBed);
}

// At most once a day.
Reply BringSeeds(const Call& call)
{
  const auto canSow = [&](const auto& seed) { return CanSow(call, seed); };
  if (!call.town.state.plantList.empty() ||
      std::ranges::any_of(call.data().Rows<Vd_plant_cropConfig>(), canSow) ||
      std::exchange(call.Today<SeedGift>().isGiven, true))
    return {};
  call.town.Add(tulip, tulips);
  return {{"seedGiftItem", tulip}, {"seedGiftCount", tulips}};
}

REGISTER AnswerPart{"game.bubble", BringSeeds};

}  // namespace
