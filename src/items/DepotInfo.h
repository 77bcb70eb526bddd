#pragma once

#include <memory>
#include <vector>

#include "config/data/buildings.h"
#include "items/DepotEntityBehaviourType.h"
#include "items/ItemInfo.h"

class BuildingInfo;
struct BuildingUpgradeInfo;

// A depot: the building that keeps items, the level it has and what lies in it. Windows may make one of their
// own that has no more than its row.
class DepotInfo {
 public:
  using Level = Vd_building_warehouseConfig;
  static constexpr int FLOWER_DEPOT = 2402;
  static constexpr int DEPOT = 2401;
  static constexpr float almostFull = 0.9f;  // from there on it is shown in red

  explicit DepotInfo(const Level* depotConfig, const Level* nextLevel = nullptr,
                     std::shared_ptr<BuildingInfo> building = {}, ItemInfoPtr depotItemInfo = {},
                     std::vector<ItemInfoPtr> items = {});

  const Level* depotConfig;
  const Level* nextLevel;                  // none at the last one
  std::shared_ptr<BuildingInfo> building;  // that stands in the town
  ItemInfoPtr depotItemInfo;               // the item that this building is
  std::vector<ItemInfoPtr> items;          // all that it can keep

  int itemsAmount() const;  // of all items together
  std::vector<ItemInfoPtr> containItemsByLevel(int level) const;
  std::shared_ptr<BuildingUpgradeInfo> upgradeInfo() const;
  bool IsFlowerDepot() const;
  DepotEntityBehaviourType FullCode() const;  // what a gain that doesn't fit comes to
};
using DepotInfoPtr = std::shared_ptr<DepotInfo>;
