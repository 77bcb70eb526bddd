/*
 * Restocks a neighbour's flower stands with goods that are already on sale for a day. `Fill` picks
 * from the flowers that `FlowersOf` allows at the town's level, and changes nothing when there are
 * none.
 */
#include "server/shop/NeighbourStands.h"

#include "config/data/buildings.h"
#include "config/data/items.h"
#include "server/core/Durations.h"

namespace {

std::vector<int> FlowersOf(const GameData& data, const Town& town)
{
  constexpr int flower = 4001;  // their numbers begin with it
  std::vector<int> flowers;
  for (const auto& sale : data.Rows<Vd_item_flowersellConfig>()) {
    const auto* item = data.Find(&Module_item_defConfig::itemDefId, sale.goodsId);
    // The division drops the last four digits: 40010023 becomes 4001.
    if (item && sale.goodsId / 10000 == flower && !item->isCollection &&
        item->unlockLv <= town.state.profile->level)
      flowers.push_back(sale.goodsId);
  }
  return flowers;
}

}  // namespace

// Each stand sells another flower each day.
void NeighbourStands::Fill(const GameData& data, Town& town, int now)
{
  const std::vector<int> flowers = FlowersOf(data, town);
  if (flowers.empty()) return;
  for (const auto& [key, building] : town.state.buildingList) {
    const auto* stand = data.Find(&Vd_building_flowershelfConfig::itemDefId, building->buildingDefId);
    if (!stand) continue;
    auto& goods = town.state.goodsList[building->decorId];
    // Goods with more than an hour left stay, and others are replaced before they run out.
    if (goods && goods->harvestTime > now + hour) continue;
    goods = std::make_shared<Vo::Goods>();
    goods->userId = town.userId();
    goods->decorId = building->decorId;
    // Stand 7 on day 100 with 5 flowers takes index 2, and index 3 the next day.
    goods->itemDefId = flowers[static_cast<size_t>(building->decorId + now / day) % flowers.size()];
    goods->count = stand->count;
    goods->wrapperId = -1;
    goods->isSell = 1;
    goods->harvestTime = now + day;
  }
}
