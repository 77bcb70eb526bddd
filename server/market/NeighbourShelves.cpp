// What the neighbours offer on the market.

#include <algorithm>

#include "config/data/Prices.h"
#include "server/core/Chance.h"
#include "server/core/Durations.h"
#include "server/market/Market.h"
#include "server/social/Neighbours.h"

namespace {

constexpr int pieces = 3;

// When a neighbour last took each thing off the shelves.
struct OfferedGoods {
  Vo::IntMap removed;
  REFLECTED_RECORD
};
REFLECT_RECORD(OfferedGoods, removed)

// Two to four shelves, the same number each day.
int ShelvesOf(const Neighbour& neighbour)
{
  return 2 + neighbour.userId % 3;
}

// The thing that this town hasn't offered for the longest time. It fits the town's last 8 levels, or the town
// is known for it. What a town is known for comes back after two days.
const Vd_item_tradeConfig* Choose(const Neighbour& neighbour, const Vo::TransactionShops& shop,
                                  const OfferedGoods& offered)
{
  constexpr int lately = 8, nearlyTwoDays = 47 * hour;
  const GameData& data = neighbour.world.data;
  const int level = neighbour.sheet().level();
  std::vector<const Vd_item_tradeConfig*> choice;
  int longest = neighbour.until;
  for (const auto& row : data.Rows<Vd_item_tradeConfig>()) {
    const auto* item = data.Find(&Module_item_defConfig::itemDefId, row.itemDefId);
    const bool isKnown = std::ranges::count(neighbour.sheet().sold(), row.itemDefId) > 0;
    const bool fits = isKnown || (item && item->unlockLv <= level && item->unlockLv > level - lately);
    const bool isOffered = std::ranges::any_of(
        shop.columnList, [&](const auto& entry) { return entry.second->itemDefId == row.itemDefId; });
    if (!row.salable || !fits || isOffered || Market::CurrencyOf(row) != Town::coins) continue;
    const int* removed = offered.removed.Get(row.itemDefId);
    const bool isNew = !removed || (isKnown && *removed + nearlyTwoDays < neighbour.until);
    const int last = isNew ? 0 : *removed;
    if (last > longest) continue;
    if (last < longest) choice.clear();
    longest = last;
    choice.push_back(&row);
  }
  return choice.empty() ? nullptr : choice[Chance::Draw(std::vector<int>(choice.size(), 1))];
}

// Neighbours with a higher level also have shops with more experience.
int ExperienceOf(const Neighbour& neighbour)
{
  constexpr int levelsPerBadge = 8;
  const auto* level = neighbour.world.data.Find(&Vd_building_trade_expConfig::tradeLevel,
                                                1 + neighbour.sheet().level() / levelsPerBadge);
  return level ? level->tradeExp : 0;
}

Vo::TransactionShops& ShopOf(Neighbour& neighbour, Market& market)
{
  const bool isNew = !market.Find(neighbour.userId);
  const TownSheet& sheet = neighbour.sheet();
  auto& shop =
      market.Own({neighbour.userId, sheet.level(), sheet.name(), sheet.face(neighbour.world.data), 0});
  if (!isNew) return shop;
  shop.shopExp = ExperienceOf(neighbour);
  return market.Own({neighbour.userId, sheet.level(), sheet.name(), sheet.face(neighbour.world.data), 0});
}

// Each day brings other goods. A shelf that was sold out gets something new four hours later, and shows the
// buyer until then. This doesn't load the neighbour's town, as that would take long.
void FillShelves(Neighbour& neighbour)
{
  if (neighbour.sheet().relation() == "robot") return;  // the robot Tick has a shop of another kind
  Market market(neighbour.world);
  auto& shop = ShopOf(neighbour, market);
  const bool isNewDay = neighbour.from / day < neighbour.until / day;
  for (int place = 1; place <= ShelvesOf(neighbour); place++) {
    const auto slot = Market::SlotOf(shop, place);
    const int since = slot ? slot->cd - market.row().dealFinishTime : 0;
    if (slot && (slot->state == Market::OnSale ? !isNewDay : since + 4 * hour > neighbour.until)) continue;
    auto& offered = neighbour.world.Shared<OfferedGoods>(std::to_string(neighbour.userId));
    if (slot) offered.removed[slot->itemDefId] = neighbour.until;
    const auto* goods = Choose(neighbour, shop, offered);
    shop.columnList.erase(place);
    if (goods) market.Offer(shop, place, goods->itemDefId, pieces, pieces * Prices::AtNeighbours(*goods));
  }
  if (neighbour.sheet().advertises() && !shop.advertise && !shop.nextCD)
    market.Advertise(shop, neighbour.until);
}

REGISTER NeighbourLife{"market shelves", FillShelves};

}  // namespace
