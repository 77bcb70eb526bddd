#pragma once

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "config/data/ground.h"
#include "core/grid/Grid.h"
#include "items/goods/EntityData.h"
#include "platform/base/Enum.h"

ENUM(BlockType, OutSize = 1, FlowerShop, Road, NormalRail, LuxuryRail, WaterArea)

// A piece of land: where it lies, whether the player owns it, and what is still needed to buy it.
class BlockInfo {
 public:
  explicit BlockInfo(const Vd_ground_blockConfig* config);

  const Vd_ground_blockConfig* blockConfig;
  std::vector<const Vd_ground_areaConfig*> areaList;
  bool bUnlock = false;
  int needLevel = 0;  // the level at which its kind of land opens

  std::string Name() const;               // in the player's language
  std::string WhenItOpens() const;        // the name, and what is missing until it can be bought
  std::pair<Grid, Grid> Corners() const;  // the first and the last cell of the rectangle around all its areas
  bool isShown() const;                   // it is open and looks so, see `TownLook`
  bool isReachLevel() const;
  bool isPreBlockUnlock() const;  // one of the pieces that lead to it is enough
  const std::vector<std::shared_ptr<BlockInfo>>& preBlock();
  EntityList unlockEntitys() const;  // the price of the next piece of land, whichever it is
  bool isItemNullUnlock() const { return unlockEntitys().empty(); }
  bool isItemUnlock() const;
  bool IsUnlock() const { return isReachLevel() && isPreBlockUnlock() && isItemNullUnlock(); }

 private:
  std::string LandBefore() const;
  std::optional<std::vector<std::shared_ptr<BlockInfo>>> mpreBlock;
};
using BlockInfoPtr = std::shared_ptr<BlockInfo>;
