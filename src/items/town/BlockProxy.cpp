/*
 * Holds the land by id and finds it by id, condition, cell or rectangle. `Init` creates a piece
 * for each row and then opens those that the server names. A cell is found by going through the
 * areas of the pieces in turn, and a rectangle repeats this for its cells, so large rectangles
 * cost much more than single lookups.
 */
#include "items/town/BlockProxy.h"

#include <algorithm>
#include <cmath>

#include "config/ConfigManager.h"
#include "core/basics/StringFormat.h"
#include "core/grid/GridUtility.h"
#include "core/news/SessionParts.h"
#include "net/GameInitAck.h"

REGISTER SessionParts::Holder(HolderPlace::Block, [] { return BlockProxy::Automatic(); });

void BlockProxy::Init(const GameInitAck& ack)
{
  for (const auto* row : ConfigManager::FindAll<Vd_ground_blockConfig>()) {
    dicBlocks[row->blockId] = std::make_shared<BlockInfo>(row);
  }
  // This must follow the loop above, since the pieces are looked up in `dicBlocks`. An id without
  // a row is passed over.
  for (const int id : StringFormat::ToIntList(ack.Item("USER_INFO_TYPE_BLOCK", true))) {
    if (const auto block = GetBlockById(id)) block->bUnlock = true;
  }
}

BlockInfoPtr BlockProxy::GetBlockById(int blockId) const
{
  const auto* block = dicBlocks.Get(blockId);
  return block ? *block : nullptr;
}

std::vector<BlockInfoPtr> BlockProxy::GetAll(const std::function<bool(const BlockInfo&)>& filter) const
{
  std::vector<BlockInfoPtr> all;
  for (const auto& [id, block] : dicBlocks) {
    // The filter is tested first because calling an empty `std::function` throws.
    if (!filter || filter(*block)) all.push_back(block);
  }
  return all;
}

BlockInfoPtr BlockProxy::GetBlockByGrid(const Grid& grid) const
{
  for (const auto& [id, block] : dicBlocks) {
    for (const auto* area : block->areaList) {
      // Both corners belong to the area. Where areas overlap, the piece that comes first in the
      // table wins.
      if (Grid(area->startingX, area->startingY) <= grid && Grid(area->endingX, area->endingY) >= grid) {
        return block;
      }
    }
  }
  return {};
}

std::vector<BlockInfoPtr> BlockProxy::GetBlocksByGrids(const std::optional<Grid>& start,
                                                       const std::optional<Grid>& end) const
{
  std::vector<BlockInfoPtr> blocks;
  if (!start || !end) return blocks;
  GridUtility::ForeachStart2End(*start, *end, [&](const Grid& cell) {
    auto block = GetBlockByGrid(cell);
    // A piece usually covers many cells, so it is added only at the first of them, which also sets
    // its place in the list.
    if (block && std::find(blocks.begin(), blocks.end(), block) == blocks.end()) {
      blocks.push_back(std::move(block));
    }
    return true;
  });
  return blocks;
}

std::vector<int> BlockProxy::GetBlockIdsByGrids(const std::optional<Grid>& beginGrid,
                                                const std::optional<Grid>& endGrid) const
{
  std::vector<int> ids;
  for (const auto& block : GetBlocksByGrids(beginGrid, endGrid)) ids.push_back(block->blockConfig->blockId);
  return ids;
}

bool BlockProxy::IsAnyGridBeyondUndefinedBlock(const Grid& start, const Grid& end) const
{
  bool isBeyond = false;
  GridUtility::ForeachStart2End(start, end, [&](const Grid& cell) {
    // The value is overwritten at each cell, so the walk has to stop at the first cell without
    // land. Otherwise a later cell with land would reset it to false.
    isBeyond = !GetBlockByGrid(cell);
    return !isBeyond;
  });
  return isBeyond;
}

std::vector<const Vd_ground_areaConfig*> BlockProxy::Areas() const
{
  std::vector<const Vd_ground_areaConfig*> areas;
  for (const auto& [id, block] : dicBlocks) {
    areas.insert(areas.end(), block->areaList.begin(), block->areaList.end());
  }
  // The areas were gathered piece by piece, so their ids can be mixed. The stable sort keeps areas
  // with equal ids in the order in which they were gathered.
  std::stable_sort(areas.begin(), areas.end(),
                   [](const auto* a, const auto* b) { return a->areaId < b->areaId; });
  return areas;
}

std::vector<Grid> BlockProxy::GetBlocksAreasCenters(int blockId) const
{
  std::vector<Grid> centers;
  const auto block = GetBlockById(blockId);
  if (!block) return centers;
  for (const auto* area : block->areaList) {
    // Halves are rounded up, also below zero: 2 and 5 give 4, and -3 and 0 give -1.
    const auto middle = [](int from, int to) { return static_cast<int>(std::ceil((from + to) * 0.5)); };
    centers.emplace_back(middle(area->startingX, area->endingX), middle(area->startingY, area->endingY));
  }
  return centers;
}
