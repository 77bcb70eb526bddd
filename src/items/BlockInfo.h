#pragma once

#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "config/data/ground.h"
#include "core/Grid.h"
#include "items/EntityData.h"
#include "platform/base/Enum.h"

ENUM(BlockType, OutSize = 1, FlowerShop, Road, NormalRail, LuxuryRail, WaterArea)

// A piece of land: where it lies, whether it is the player's, and what it waits for while it isn't.
class BlockInfo {
 public:
  explicit BlockInfo(const Vd_ground_blockConfig* config);

  const Vd_ground_blockConfig* blockConfig;
  std::vector<const Vd_ground_areaConfig*> areaList;
  bool bUnlock = false;
  int needLevel = 0;  // not before the feature of its kind opens

  std::pair<Grid, Grid> Corners() const;  // the first and the last cell of the rectangle around its areas
  bool isReachLevel() const;
  bool isPreBlockUnlock() const;  // one of those that lead to it is enough
  const std::vector<std::shared_ptr<BlockInfo>>& preBlock();
  EntityList unlockEntitys() const;  // the price of whichever land comes next
  bool isItemNullUnlock() const { return unlockEntitys().empty(); }
  bool isItemUnlock() const;
  bool IsUnlock() const { return isReachLevel() && isPreBlockUnlock() && isItemNullUnlock(); }

 private:
  std::optional<std::vector<std::shared_ptr<BlockInfo>>> mpreBlock;
};
using BlockInfoPtr = std::shared_ptr<BlockInfo>;
