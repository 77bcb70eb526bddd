#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "config/data/ground.h"
#include "core/grid/Grid.h"
#include "core/news/Proxy.h"
#include "items/town/BlockInfo.h"
#include "platform/base/OrderedMap.h"

// The land of a town.
class BlockProxy : public Proxy<BlockProxy>, public IProxy {
 public:
  OrderedMap<int, BlockInfoPtr> dicBlocks;  // by id, in the order of the table

  void NewOrClear() override { dicBlocks.clear(); }
  void Init(const GameInitAck& ack) override;
  bool IsNeeded() const override { return true; }

  BlockInfoPtr GetBlockById(int blockId) const;
  std::vector<BlockInfoPtr> GetAll(const std::function<bool(const BlockInfo&)>& filter = {}) const;
  BlockInfoPtr GetBlockByGrid(const Grid& grid) const;  // none when the cell belongs to no land

  // All land in the rectangle between two cells, in the order in which its cells are read.
  std::vector<BlockInfoPtr> GetBlocksByGrids(const std::optional<Grid>& start,
                                             const std::optional<Grid>& end) const;
  std::vector<int> GetBlockIdsByGrids(const std::optional<Grid>& beginGrid,
                                      const std::optional<Grid>& endGrid) const;
  bool IsAnyGridBeyondUndefinedBlock(const Grid& start, const Grid& end) const;

  std::vector<const Vd_ground_areaConfig*> Areas() const;  // of all land, by id
  std::vector<Grid> GetBlocksAreasCenters(int blockId) const;
};
