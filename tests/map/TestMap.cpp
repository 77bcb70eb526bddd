/*
 * Builds a small town from config rows written in code, enters it and gives it a MapCtrller. The
 * order in the constructor matters: the tables are filled before the town is entered, and the
 * blocks are fetched from BlockProxy after that. Put and PutShop then place things through
 * MapCtrller::PutThing, the same call for both.
 */
#include "tests/map/TestMap.h"

#include "config/data/buildings.h"
#include "config/data/constants.h"
#include "config/data/ground.h"
#include "config/data/items.h"
#include "core/basics/DebugUtil.h"
#include "map/things/FlowerShopPutItem.h"

namespace {

// Each block has a single area with the block's own id, so the area rows in AddTables must use the
// same ids.
Vd_ground_blockConfig Land(int id, BlockType type)
{
  Vd_ground_blockConfig row;
  row.blockId = id;
  row.areaIds = {id};
  row.blockType = static_cast<int>(type);
  return row;
}

}  // namespace

TestMap::TestMap()
{
  DebugUtil::IsLoadAll = true;
  AddTables();
  town.Enter();
  // Block 4 is left out and stays locked, which gives the tests land where nothing may stand.
  for (const int id : {1, 2, 3}) BlockProxy::Instance()->GetBlockById(id)->bUnlock = true;
  map = Object::New("map")->Add<MapCtrller>();
  MapCtrller::IsInitPut = false;
}

void TestMap::AddTables()
{
  std::vector<Vd_buildingConfig> buildings;
  std::vector<Module_item_defConfig> items;
  // Writes a building row and an item row under one id, because Put takes the item info from the
  // building info.
  const auto add = [&](int id, std::vector<int> areas, int layer, int position) {
    Vd_buildingConfig building;
    building.buildingDefId = id;
    building.areas = std::move(areas);
    building.layer = layer;
    building.position = position;
    building.movable = true;
    buildings.push_back(building);
    Module_item_defConfig item;
    item.itemDefId = id;
    items.push_back(item);
  };
  constexpr int outside = 0, inside = static_cast<int>(BlockType::FlowerShop);
  add(barn, {3, 2}, 3, outside);
  add(lamp, {1, 1}, 3, outside);
  add(bed, {2, 2}, 3, outside);
  add(tree, {1, 1}, 3, outside);
  add(paper, {1, 1}, 2, inside);
  add(floor, {1, 1}, 1, inside);
  add(door, {1, 1}, 2, inside);
  add(window, {1, 1}, 3, inside);
  add(bookshelf, {2, 1}, 3, inside);
  add(carpet, {1, 1}, 2, inside);
  add(stand, {1, 1}, 3, inside);
  Vd_gameConfig game;
  game.wallMiddles = {55, 72};
  town.tables.Add(buildings).Add(items).Add<Vd_gameConfig>({game});
  town.tables.Add<Vd_ground_blockConfig>({Land(1, BlockType::FlowerShop), Land(2, BlockType::Road),
                                          Land(3, BlockType::OutSize), Land(4, BlockType::OutSize)});
  // The areas overlap: the meadow, 0 to 79 by 0 to 99, also covers the shop and most of the road.
  town.tables.Add<Vd_ground_areaConfig>(
      {{1, 52, 67, 55, 72}, {2, 0, 20, 99, 22}, {3, 0, 0, 79, 99}, {4, 80, 0, 99, 99}});
}

// The building is entered in BuildingProxy first, and the item given to the map shares that record
// instead of holding its own.
std::shared_ptr<ConstructionItem2> TestMap::Put(int defId, Grid cell)
{
  const auto item = std::make_shared<ConstructionItem2>();
  item->buidlingInfo = BuildingProxy::Instance()->AddBuidingInfo(cell, defId);
  item->itemInfo = item->buidlingInfo->itemInfo;
  map->PutThing(item, false, {}, false);
  return item;
}

Ref<FlowerShopCtrller> TestMap::PutShop()
{
  map->PutThing(std::make_shared<FlowerShopPutItem>(), false, {}, false);
  // The template gets its piece and three sprites before it is cloned, so the clone has them from
  // the start. The template is then destroyed at once, and only the clone's controller is handed
  // out.
  const auto plan = Object::NewTemplate("flowershop");
  const auto shop = plan->Add<FlowerShopCtrller>();
  shop->DecoPiece = Object::New("piece", plan)->Add<FlowerShopDeco>();
  for (int layer = 0; layer < 3; layer++) {
    shop->DecoPiece->Sprites.push_back(
        Object::New("sprite", shop->DecoPiece->object())->Add<tk2dMixedSprite>());
  }
  const auto made = plan->Clone()->Get<FlowerShopCtrller>();
  plan->DestroyNow();
  return made;
}
