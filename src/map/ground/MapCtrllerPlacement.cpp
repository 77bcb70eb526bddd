// Decides where things may stand.

#include <algorithm>

#include "config/data/ground.h"
#include "core/grid/MapConst.h"
#include "items/town/BlockProxy.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ConstructionManager.h"
#include "ui/parts/Utility.h"

namespace {

template <class List, class F>
bool Any(const List& list, F fits)
{
  return std::any_of(std::begin(list), std::end(list), fits);
}

}  // namespace

// Decides in three stages: ConstructionManager can refuse the place with any result but 0, free
// ground depends on the restrictions of the type, and covered ground on the rules in the switch.
// self is left out of the covered things, so a thing that is moved doesn't block itself.
bool MapCtrller::IsAvailable(const Grid& start, const Grid& end, const PutItem& item,
                             const Ref<Object>& self) const
{
  if (ConstructionManager::Instance()->CanPut(item.itemDefId(), start, end, self) != 0) return false;
  const Restrictions restrictions = HasTypeRestrictions(item.type());
  const auto isAllowed = [&](ThingType type) {
    return Any(restrictions, [&](ThingType one) { return one == type; });
  };
  Things covered;
  // A flower is restricted to Field, which doesn't include DefaultGrid, so it is refused on free
  // ground. Types without restrictions may stand there.
  if (!IsOcupiedByOther(start, end, self, &covered))
    return restrictions.empty() || isAllowed(ThingType::DefaultGrid);
  switch (item.type()) {
    case ThingType::Flower:
      // A flower needs a bed under it and no other flower there.
      return Any(covered, [&](const auto& thing) { return isAllowed(thing->Type); }) &&
             !Any(covered, [](const auto& thing) { return thing->Type == ThingType::Flower; });
    case ThingType::FlowerShopWallAndfloor:
      return true;
    case ThingType::Decorations:
      // Decorations may overlap if their subtypes differ. One covered thing of another type, or of
      // the same subtype, is enough to refuse.
      return !Any(covered, [&](const auto& thing) {
        return thing->Type != ThingType::Decorations || thing->Subtype == item.subtype();
      });
    default:
      return false;
  }
}

// An empty result means that the type may stand anywhere, not that it may stand nowhere.
MapCtrller::Restrictions MapCtrller::HasTypeRestrictions(ThingType input) const
{
  return input == ThingType::Flower ? Restrictions{ThingType::Field} : Restrictions{};
}

bool MapCtrller::IsOcupiedByOther(const Grid& start, const Grid& end, const Ref<Object>& self,
                                  Things* all) const
{
  bool isOccupied = false;
  Utility::ForeachStart2End(start, end, [&](const Grid& cell) {
    for (const ThingOnMapPtr& thing : thingsOnMap) {
      if (!thing->IsIn(cell) || (self && thing->Trans == self)) continue;
      isOccupied = true;
      // Without a list one hit settles the answer, so the walk ends. With a list it goes on, and a
      // thing that covers two of the cells is added twice.
      if (!all) return false;
      all->push_back(thing);
    }
    return true;
  });
  return isOccupied;
}

bool MapCtrller::IsOcupiedByOther(const Grid& start, const Grid& end, const Ref<Object>& self) const
{
  return IsOcupiedByOther(start, end, self, nullptr);
}

bool MapCtrller::IsOcupiedByOtherLayer(const Grid& start, const Grid& end, PutItemLayer layer,
                                       const Ref<Object>& self) const
{
  bool isOccupied = false;
  Utility::ForeachStart2End(start, end, [&](const Grid& cell) {
    // Plain assignment is enough because the walk ends at the first hit. If it went on, a free
    // cell would overwrite the result.
    isOccupied = Any(thingsOnMap, [&](const ThingOnMapPtr& thing) {
      return thing->Layer == layer && thing->IsIn(cell) && !(self && thing->Trans == self);
    });
    return !isOccupied;
  });
  return isOccupied;
}

bool MapCtrller::IsBlockUnlock(const Grid& start, const Grid& end) const
{
  if (BlockProxy::Automatic()->IsAnyGridBeyondUndefinedBlock(start, end)) return false;
  const auto blocks = BlockProxy::Automatic()->GetBlocksByGrids(start, end);
  // The test for an empty list matters: without any block the second part alone would be true, and
  // the area would count as open.
  return !blocks.empty() && !Any(blocks, [](const auto& block) { return !block->bUnlock; });
}

bool MapCtrller::IsBlockByType(const Grid& start, const Grid& end, int blockType) const
{
  return Any(BlockProxy::Automatic()->GetBlocksByGrids(start, end),
             [&](const auto& block) { return block->blockConfig->blockType == blockType; });
}

// This isn't the opposite of IsBlockByType. Where blocks of the given type and of another meet,
// both return true, and without blocks both return false.
bool MapCtrller::IsBlockOtherType(const Grid& start, const Grid& end, int blockType) const
{
  return Any(BlockProxy::Automatic()->GetBlocksByGrids(start, end),
             [&](const auto& block) { return block->blockConfig->blockType != blockType; });
}

// Inside is 0, so the result must not be read as a bool. Cells without a block count as outside,
// and so does a missing grid. Two cells, one in the shop and one beside it, give 2.
int MapCtrller::IsFlowerShopArea(const std::optional<Grid>& startGrid,
                                 const std::optional<Grid>& endGrid) const
{
  constexpr int inside = 0, outside = 1, both = 2;
  if (!startGrid || !endGrid) return outside;
  bool isInside = false, isOutside = false;
  Utility::ForeachStart2End(*startGrid, *endGrid, [&](const Grid& cell) {
    const auto block = BlockProxy::Automatic()->GetBlockByGrid(cell);
    const bool isShop = block && block->blockConfig->blockType == static_cast<int>(BlockType::FlowerShop);
    (isShop ? isInside : isOutside) = true;
    return true;
  });
  if (isInside && isOutside) return both;
  return isInside ? inside : outside;
}

bool MapCtrller::CheckIsMoveThingValid(int x, int y, const PutItem* putItem) const
{
  if (!putItem || x < 0 || y < 0 || x >= MapConst::MapWidth || y >= MapConst::MapHeight) return false;
  const Grid start(x, y);
  // The thing keeps its size: one from (3, 4) to (4, 5) that moves to (10, 10) covers the cells up
  // to (11, 11). Its own old cells don't count as occupied, so it can also move by a single cell.
  return !IsOcupiedByOther(start, start + (putItem->endGrid() - putItem->startGrid()), putItem->trans);
}
