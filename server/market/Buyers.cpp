#include "server/market/Buyers.h"

#include <algorithm>

#include "config/data/Prices.h"
#include "platform/base/Random.h"
#include "server/core/Chance.h"
#include "server/core/Durations.h"
#include "server/social/Neighbours.h"

namespace {

struct Purchase {
  int moment = 0, buyer = 0, owner = 0, place = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(Purchase, moment, buyer, owner, place)

// The sales to neighbours that are planned.
struct Purchases {
  std::vector<Purchase> list;
  REFLECTED_RECORD
};
REFLECT_RECORD(Purchases, list)

// When a neighbour last bought a thing that costs gems from this player. Only one a day does.
struct GemSales {
  int lastMoment = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(GemSales, lastMoment)

// How long it takes until a neighbour buys at this price; 0 when nobody ever does. The sale window proposes
// the middle between the highest and the lowest price.
int UntilSold(const Vd_item_tradeConfig& price, int pieces, int asked)
{
  const int proposed = (price.priceLimitLow + price.priceLimitHigh) / 2;
  if (asked <= proposed * pieces) return Random::Int(3 * minute, 55 * minute);
  return Prices::IsTooDear(asked, price.priceLimitHigh * pieces) ? 0 : Random::Int(hour, day);
}

// A neighbour whose level is high enough for this thing. If there is none, the one with the highest level.
int ChooseBuyer(World& world, int item)
{
  const auto* definition = world.data.Find(&Module_item_defConfig::itemDefId, item);
  const int level = definition ? definition->unlockLv : 0;
  std::vector<int> buyers;
  int oldest = 0;
  for (const int userId : world.Neighbours()) {
    if (world.SheetOf(userId).level() >= level) buyers.push_back(userId);
    if (!oldest || world.SheetOf(userId).level() > world.SheetOf(oldest).level()) oldest = userId;
  }
  return buyers.empty() ? oldest : buyers[Chance::Draw(std::vector<int>(buyers.size(), 1))];
}

void BuyFromPlayers(Neighbour& neighbour)
{
  auto* purchases = neighbour.world.FindShared<Purchases>("");
  if (!purchases) return;
  std::erase_if(purchases->list, [&](const Purchase& wish) {
    if (wish.buyer != neighbour.userId || wish.moment > neighbour.until) return false;
    const auto* shop = Market(neighbour.world).Find(wish.owner);
    const auto slot = shop ? Market::SlotOf(*shop, wish.place) : nullptr;
    if (slot && slot->state == Market::OnSale) {
      neighbour.Do(wish.moment, "Transaction.buyItemDefId",
                   {wish.owner, wish.moment, wish.place, slot->itemDefId, slot->count, slot->price});
    }
    return true;
  });
}

REGISTER NeighbourLife{"market purchases", BuyFromPlayers};

}  // namespace

void Buyers::Expect(World& world, const Vo::TransactionShops& shop, int place)
{
  const auto slot = Market::SlotOf(shop, place);
  const auto* price = Market::PriceOf(world.data, slot->itemDefId);
  int moment = world.now();
  const int wait = UntilSold(*price, slot->count, slot->price);
  if (wait == 0) return;
  moment += wait;
  if (Market::CurrencyOf(*price) == Town::gems) {
    if (slot->count > 1) return;
    int& last = world.Shared<GemSales>(std::to_string(shop.userId)).lastMoment;
    last = moment = std::max(moment, last + day);
  }
  world.Shared<Purchases>().list.push_back({moment, ChooseBuyer(world, slot->itemDefId), shop.userId, place});
}

void Buyers::CallOff(World& world, int owner, int place)
{
  if (auto* purchases = world.FindShared<Purchases>(""))
    std::erase_if(purchases->list,
                  [&](const Purchase& wish) { return wish.owner == owner && wish.place == place; });
}

void Buyers::Hurry(World& world, int owner)
{
  auto* purchases = world.FindShared<Purchases>("");
  if (!purchases) return;
  constexpr int sooner = 3;
  for (Purchase& wish : purchases->list) {
    if (wish.owner == owner) wish.moment = world.now() + std::max(wish.moment - world.now(), 0) / sooner;
  }
}
