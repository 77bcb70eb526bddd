#pragma once

#include <memory>
#include <vector>

#include "config/data/buildings.h"
#include "items/goods/DepotEntityBehaviourType.h"
#include "items/goods/ItemInfo.h"

class BuildingInfo;
struct BuildingUpgradeInfo;

// A depot: the building that stores items, its level and its items. Windows can also make one from a row
// only.
class DepotInfo {
 public:
  using Level = Vd_building_warehouseConfig;
  static constexpr int FLOWER_DEPOT = 2402;
  static constexpr int DEPOT = 2401;
  static constexpr float almostFull = 0.9f;  // fuller than this, it is shown in red

  explicit DepotInfo(const Level* depotConfig, const Level* nextLevel = nullptr,
                     std::shared_ptr<BuildingInfo> building = {}, ItemInfoPtr depotItemInfo = {},
                     std::vector<ItemInfoPtr> items = {});

  const Level* depotConfig;
  const Level* nextLevel;                  // none at the last level
  std::shared_ptr<BuildingInfo> building;  // the building in the town
  ItemInfoPtr depotItemInfo;               // the building as an item
  std::vector<ItemInfoPtr> items;          // all items that it can store

  int itemsAmount() const;  // the count of all items together
  std::vector<ItemInfoPtr> containItemsByLevel(int level) const;
  std::shared_ptr<BuildingUpgradeInfo> upgradeInfo() const;
  bool IsFlowerDepot() const;
  DepotEntityBehaviourType FullCode() const;  // the result when a gain doesn't fit
};
using DepotInfoPtr = std::shared_ptr<DepotInfo>;
