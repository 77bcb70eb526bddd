// Decides where things may stand, outside and in the flower shop.

#include <algorithm>

#include "building/ConstructionManager.h"
#include "config/ConfigManager.h"
#include "config/data/ground.h"
#include "core/grid/CommonItemID.h"
#include "core/grid/MapConst.h"
#include "items/town/BlockProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "shop/FlowerShopCtrller.h"
#include "ui/parts/Utility.h"

namespace {

template <class List, class F>
bool Any(const List& list, F fits)
{
  return std::any_of(std::begin(list), std::end(list), fits);
}

}  // namespace

bool MapCtrller::IsAvailable(const Grid& start, const Grid& end, const PutItem& item,
                             const Ref<Object>& self) const
{
  if (ConstructionManager::Instance()->CanPut(item.itemDefId(), start, end, self) != 0) return false;
  const Restrictions restrictions = HasTypeRestrictions(item.type());
  const auto isAllowed = [&](ThingType type) {
    return Any(restrictions, [&](ThingType one) { return one == type; });
  };
  Things covered;
  if (!IsOcupiedByOther(start, end, self, &covered))
    return restrictions.empty() || isAllowed(ThingType::DefaultGrid);
  switch (item.type()) {
    case ThingType::Flower:
      return Any(covered, [&](const auto& thing) { return isAllowed(thing->Type); }) &&
             !Any(covered, [](const auto& thing) { return thing->Type == ThingType::Flower; });
    case ThingType::FlowerShopWallAndfloor:
      return true;
    case ThingType::Decorations:
      return !Any(covered, [&](const auto& thing) {
        return thing->Type != ThingType::Decorations || thing->Subtype == item.subtype();
      });
    default:
      return false;
  }
}

MapCtrller::Restrictions MapCtrller::HasTypeRestrictions(ThingType input)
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
      if (!all) return false;
      all->push_back(thing);
    }
    return true;
  });
  return isOccupied;
}

bool MapCtrller::IsOcupiedByOtherLayer(const Grid& start, const Grid& end, PutItemLayer layer,
                                       const Ref<Object>& self) const
{
  bool isOccupied = false;
  Utility::ForeachStart2End(start, end, [&](const Grid& cell) {
    isOccupied = Any(thingsOnMap, [&](const ThingOnMapPtr& thing) {
      return thing->Layer == layer && thing->IsIn(cell) && !(self && thing->Trans == self);
    });
    return !isOccupied;
  });
  return isOccupied;
}

bool MapCtrller::IsBlockUnlock(const Grid& start, const Grid& end)
{
  if (BlockProxy::Automatic()->IsAnyGridBeyondUndefinedBlock(start, end)) return false;
  const auto blocks = BlockProxy::Automatic()->GetBlocksByGrids(start, end);
  return !blocks.empty() && !Any(blocks, [](const auto& block) { return !block->bUnlock; });
}

bool MapCtrller::IsBlockByType(const Grid& start, const Grid& end, int blockType)
{
  return Any(BlockProxy::Automatic()->GetBlocksByGrids(start, end),
             [&](const auto& block) { return block->blockConfig->blockType == blockType; });
}

bool MapCtrller::IsBlockOtherType(const Grid& start, const Grid& end, int blockType)
{
  return Any(BlockProxy::Automatic()->GetBlocksByGrids(start, end),
             [&](const auto& block) { return block->blockConfig->blockType != blockType; });
}

int MapCtrller::IsFlowerShopArea(const std::optional<Grid>& startGrid, const std::optional<Grid>& endGrid)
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

bool MapCtrller::IsFlowerShopAvailable(const Grid& start, const Grid& end, const PutItem& item,
                                       const Ref<Object>& self) const
{
  const auto shop = GetFlowerShopOnMap();
  if (!shop || !IsBlockUnlock(start, end) || ConstructionManager::isOverlayRoad(start, end)) return false;
  const bool isAtWall = shop->IsOverlapsWallAreas(start, end) != -1;
  if (IsFlowerShopArea(start, end) != 0 ||
      isAtWall != FlowerShopCtrller::NeedOverlayWallAreas(item.subtype()))
    return false;
  Things covered;
  IsOcupiedByOther(start, end, self, &covered);
  if (item.type() == ThingType::FlowerShopWallAndfloor) return true;
  constexpr int carpet = CommonItemID::Carpet_Subtype;
  return !Any(covered, [&](const ThingOnMapPtr& thing) {
    if (thing->DefID == 0) return false;  // the shop itself
    return thing->Subtype == item.subtype() || (thing->Subtype != carpet && item.subtype() != carpet);
  });
}

bool MapCtrller::CheckIsMoveThingValid(int x, int y, const PutItem* putItem) const
{
  if (!putItem || x < 0 || y < 0 || x >= MapConst::MapWidth || y >= MapConst::MapHeight) return false;
  const Grid start(x, y);
  return !IsOcupiedByOther(start, start + (putItem->endGrid() - putItem->startGrid()), putItem->trans);
}

// The flower shop

bool MapCtrller::IsFlowerShopAvailable() const
{
  if (const auto shop = GetFlowerShopOnMap()) return shop->IsAvailable();
  return FlowerShopCalculate(UserDataManager::Automatic()->UserLevel()).isOpen();
}

MapCtrller::ShopAreas MapCtrller::FlowerShopCalculate(int lv)
{
  ShopAreas areas;
  areas.blocks =
      ConfigManager::FindAll(&Vd_ground_blockConfig::blockType, static_cast<int>(BlockType::FlowerShop));
  std::stable_sort(areas.blocks.begin(), areas.blocks.end(),
                   [](const auto* a, const auto* b) { return a->unlockLv < b->unlockLv; });
  for (const auto* row : areas.blocks) {
    areas.allAreas.insert(areas.allAreas.end(), row->areaIds.begin(), row->areaIds.end());
    const auto block = BlockProxy::Automatic()->GetBlockById(row->blockId);
    if (!block || !block->bUnlock) continue;
    areas.hasAny = true;
    if (lv >= row->unlockLv) areas.mine.insert(areas.mine.end(), row->areaIds.begin(), row->areaIds.end());
  }
  return areas;
}

ThingOnMapPtr MapCtrller::GetFlowerShopThing() const
{
  return GetThingOnMap([](const ThingOnMap& thing) { return thing.Type == ThingType::FlowerShop; });
}

Ref<FlowerShopCtrller> MapCtrller::GetFlowerShopOnMap() const
{
  const ThingOnMapPtr shop = GetFlowerShopThing();
  return shop && shop->Trans ? shop->Trans->Get<FlowerShopCtrller>() : Ref<FlowerShopCtrller>();
}

std::shared_ptr<FlowerShopThingInfo> MapCtrller::GetFlowerShopThingInfo() const
{
  const auto info = std::make_shared<FlowerShopThingInfo>();
  info->flowerShop = GetFlowerShopThing();
  info->flowerShopCtrller = GetFlowerShopOnMap();
  if (!info->flowerShop || !info->flowerShopCtrller) return {};
  info->startGrid = info->flowerShop->Start;
  info->stopGrid = info->flowerShop->End;
  info->flowerShopCtrller->GetDoorAndOpenCloseGrids(info->door, info->validGrids, info->blockGrids);
  info->things = GetThingsOnMap([&](const ThingOnMap& thing) {
    return thing.Type != ThingType::FlowerShop && info->startGrid <= thing.Start &&
           thing.End <= info->stopGrid;
  });
  for (const ThingOnMapPtr& thing : info->things) {
    if (thing->Subtype == CommonItemID::Carpet_Subtype) continue;
    Utility::ForeachStart2End(thing->Start, thing->End, [&](const Grid& cell) {
      info->blockGrids.push_back(cell);
      const auto free = std::find(info->validGrids.begin(), info->validGrids.end(), cell);
      if (free != info->validGrids.end()) info->validGrids.erase(free);
      return true;
    });
  }
  return info;
}

std::shared_ptr<FlowerShopThingInfo> MapCtrller::GetFlowerShopThingInfoCache()
{
  if (!ShopThingInfoCache) RefreshFlowerShopThingInfoCache();
  return ShopThingInfoCache;
}

void MapCtrller::ManipulateIndoorBuildingsInShop(bool active, int defId)
{
  constexpr int hidden[] = {CommonItemID::CheckStand_SubType, CommonItemID::FlowerStand_SubType,
                            CommonItemID::Windows_Subtype, CommonItemID::Furniture_Subtype,
                            CommonItemID::Carpet_Subtype};
  for (const ThingOnMapPtr& thing : thingsOnMap) {
    if (thing->Trans && Any(hidden, [&](int subtype) { return subtype == thing->Subtype; }))
      thing->Trans->SetActive(active);
  }
}

void MapCtrller::UpdateDecroOrient(const Grid& grid, int layer, PutItemOrient orient)
{
  if (const auto shop = GetFlowerShopOnMap()) shop->UpdateDecroOrient(grid, layer, orient);
}
