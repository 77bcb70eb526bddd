// What the map asks about the flower shop: where it is, and which things may stand where in it.

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/ground.h"
#include "core/grid/CommonItemID.h"
#include "items/town/BlockProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ConstructionManager.h"
#include "map/things/ThingKinds.h"
#include "shop/FlowerShopCtrller.h"
#include "shop/FlowerShopThingInfo.h"
#include "ui/parts/Utility.h"

namespace {

using Cells = const std::vector<Grid>*;

// Gives an empty reference while there is no map or no shop on it, which the functions below turn
// into null or no answer.
Ref<FlowerShopCtrller> Shop()
{
  return MapCtrller::I ? MapCtrller::I->GetFlowerShopOnMap() : Ref<FlowerShopCtrller>();
}

// Gives a pointer to the shop's list and not a copy. Null means that there is no shop.
Cells Walls()
{
  const auto shop = Shop();
  return shop ? &shop->WallGrids() : nullptr;
}

Cells Doors()
{
  const auto shop = Shop();
  return shop ? &shop->DoorGrids() : nullptr;
}

Cells Floor()
{
  const auto shop = Shop();
  return shop ? &shop->FloorGrids() : nullptr;
}

// Turns a thing on a wall towards the room.
std::optional<PutItemOrient> TowardsRoom(const Grid& cell)
{
  const auto shop = Shop();
  if (!shop) return {};
  // Whatever isn't the right wall is treated as the left one.
  const bool isRight = shop->EstimateWallType(cell) == FlowerShopCtrller::WallType::Right;
  return isRight ? PutItemOrient::East : PutItemOrient::West;
}

// Only things on a wall get a rule for turning. Doors and things on the floor are just limited in
// where they may stand.
const ThingKind onWall = {.places = Walls, .facing = TowardsRoom}, onFloor = {.places = Floor};
const ThingKinds::Kind kinds[] = {
    {static_cast<int>(DecorationType::Wall), onWall}, {CommonItemID::Windows_Subtype, onWall},
    {CommonItemID::Door_Subtype, {.places = Doors}},  {CommonItemID::Furniture_Subtype, onFloor},
    {CommonItemID::CheckStand_SubType, onFloor},      {CommonItemID::FlowerStand_SubType, onFloor}};

}  // namespace

// Checks a place in several steps: the ground must be unlocked and free of road, the place must be
// in the shop and suit the subtype, and what already stands there must allow it.
bool MapCtrller::IsFlowerShopAvailable(const Grid& start, const Grid& end, const PutItem& item,
                                       const Ref<Object>& self) const
{
  const auto shop = GetFlowerShopOnMap();
  if (!shop || !IsBlockUnlock(start, end) || ConstructionManager::Instance()->isOverlayRoad(start, end))
    return false;
  // The wall must match in both directions: a subtype that needs it is refused on the open floor,
  // and one that doesn't is refused at the wall.
  const bool isAtWall = shop->IsOverlapsWallAreas(start, end) != -1;
  if (IsFlowerShopArea(start, end) != 0 ||
      isAtWall != FlowerShopCtrller::NeedOverlayWallAreas(item.subtype()))
    return false;
  Things covered;
  // Called for the list of covered things. Its own result isn't used, because being covered isn't
  // always a reason to refuse.
  IsOcupiedByOther(start, end, self, &covered);
  // Wallpaper and flooring may go where things stand, so the covered things don't matter.
  if (item.type() == ThingType::FlowerShopWallAndfloor) return true;
  constexpr int carpet = CommonItemID::Carpet_Subtype;
  return !std::ranges::any_of(covered, [&](const ThingOnMapPtr& thing) {
    if (thing->DefID == 0) return false;  // the shop itself
    // The same subtype never shares a cell, so carpet on carpet is refused. Two different subtypes
    // may overlap only if one is carpet: furniture on a carpet passes, furniture on a flower stand
    // doesn't.
    return thing->Subtype == item.subtype() || (thing->Subtype != carpet && item.subtype() != carpet);
  });
}

// Without a shop there are no walls to collide with, so everything fits.
bool MapCtrller::FitsFlowerShop(int subtype, const Grid& start, const Grid& end) const
{
  const auto shop = GetFlowerShopOnMap();
  return !shop || FlowerShopCtrller::FitsWalls(subtype, shop->IsOverlapsWallAreas(start, end));
}

std::optional<Grid> MapCtrller::MiddleOfFlowerShop() const
{
  const auto shop = GetFlowerShopOnMap();
  return shop ? std::optional(shop->Center()) : std::nullopt;
}

// The shop on the map answers for itself. Before there is one, the user's level and the unlocked
// blocks decide.
bool MapCtrller::IsFlowerShopAvailable() const
{
  if (const auto shop = GetFlowerShopOnMap()) return shop->IsAvailable();
  return FlowerShopCalculate(UserDataManager::Automatic()->UserLevel()).isOpen();
}

// Collects the areas of all shop blocks, and apart from them those the player has. At level 10,
// with unlocked blocks for levels 5 and 12, both set hasAny, but only the first adds to mine.
MapCtrller::ShopAreas MapCtrller::FlowerShopCalculate(int lv)
{
  ShopAreas areas;
  areas.blocks =
      ConfigManager::FindAll(&Vd_ground_blockConfig::blockType, static_cast<int>(BlockType::FlowerShop));
  // The areas are listed in the order in which levels open them. Blocks of the same level keep the
  // order of the config.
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

// Gathers the shop's bounds, door, things and free cells, or gives null if the shop or its
// controller isn't there. The shop's own cells come first, because the things in it then take
// theirs away from the free ones.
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
    // A carpet blocks nobody, so its cells stay free.
    if (thing->Subtype == CommonItemID::Carpet_Subtype) continue;
    Utility::ForeachStart2End(thing->Start, thing->End, [&](const Grid& cell) {
      // Added even if the cell wasn't free before, so blockGrids may hold a cell more than once.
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
  // Built on the first request. Later calls share the same object, so changes in the shop don't
  // show until the cache is renewed.
  if (!ShopThingInfoCache) RefreshFlowerShopThingInfoCache();
  return ShopThingInfoCache;
}

void MapCtrller::ManipulateIndoorBuildingsInShop(bool active, int defId)
{
  // Subtypes that aren't listed, such as doors, keep their visibility.
  constexpr int hidden[] = {CommonItemID::CheckStand_SubType, CommonItemID::FlowerStand_SubType,
                            CommonItemID::Windows_Subtype, CommonItemID::Furniture_Subtype,
                            CommonItemID::Carpet_Subtype};
  for (const ThingOnMapPtr& thing : thingsOnMap) {
    if (thing->Trans && std::ranges::any_of(hidden, [&](int subtype) { return subtype == thing->Subtype; }))
      thing->Trans->SetActive(active);
  }
}

void MapCtrller::UpdateDecroOrient(const Grid& grid, int layer, PutItemOrient orient)
{
  if (const auto shop = GetFlowerShopOnMap()) shop->UpdateDecroOrient(grid, layer, orient);
}
