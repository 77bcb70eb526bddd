/*
 * Answers questions about a depot by walking its shared item list on each call, so the results
 * follow the current counts and no total has to be kept up to date.
 */
#include "items/goods/DepotInfo.h"

#include "items/town/BuildingUpgradeInfoProxy.h"

DepotInfo::DepotInfo(const Level* depotConfig, const Level* nextLevel, std::shared_ptr<BuildingInfo> building,
                     ItemInfoPtr depotItemInfo, std::vector<ItemInfoPtr> items)
    : depotConfig(depotConfig),
      nextLevel(nextLevel),
      building(std::move(building)),
      depotItemInfo(std::move(depotItemInfo)),
      items(std::move(items))
{
}

int DepotInfo::itemsAmount() const
{
  int amount = 0;
  for (const auto& item : items) amount += item->itemCount();
  return amount;
}

std::vector<ItemInfoPtr> DepotInfo::containItemsByLevel(int level) const
{
  std::vector<ItemInfoPtr> open;
  for (const auto& item : items) {
    // Items without a definition are left out. An unlock level equal to `level` already counts as
    // open.
    if (item->itemDef && item->itemDef->unlockLv <= level) open.push_back(item);
  }
  return open;
}

std::shared_ptr<BuildingUpgradeInfo> DepotInfo::upgradeInfo() const
{
  return BuildingUpgradeInfoProxy::Instance()->GetUpgradeInfo(building);
}

bool DepotInfo::IsFlowerDepot() const
{
  // A depot made from a row only has no item, so it counts as an ordinary one and `FullCode` gives
  // the goods result.
  return depotItemInfo && depotItemInfo->itemDef && depotItemInfo->itemDef->type == FLOWER_DEPOT;
}

DepotEntityBehaviourType DepotInfo::FullCode() const
{
  return IsFlowerDepot() ? DepotEntityBehaviourType::FlowerStorageUpperLimit
                         : DepotEntityBehaviourType::GoodStorageUpperLimit;
}
