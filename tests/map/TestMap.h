#pragma once

#include "building/BuildingProxy.h"
#include "building/ConstructionManager.h"
#include "common/DebugUtil.h"
#include "map/BlockProxy.h"
#include "map/MapCtrller.h"
#include "shop/FlowerShopCtrller.h"
#include "shop/FlowerShopPutItem.h"
#include "tests/TestTown.h"

// A map of which only the rules are there: meadow, a road across it, locked land beyond, and a flower shop
// whose walls meet at (55, 72). Nothing has pictures; what is put takes its cells all the same.
class TestMap {
 public:
  static constexpr int barn = 24010001, lamp = 22010001, bed = 21010001, tulip = 40010001, paper = 20010001,
                       floor = 20020001, door = 23010001, window = 23020001, chair = 23030001,
                       carpet = 23040001, stand = 28120001;

  TestMap()
  {
    DebugUtil::IsLoadAll = true;
    constexpr int outside = 0, inside = static_cast<int>(BlockType::FlowerShop);
    Add(barn, {3, 2}, 3, outside);
    Add(lamp, {1, 1}, 3, outside);
    Add(bed, {2, 2}, 3, outside);
    Add(paper, {1, 1}, 2, inside);
    Add(floor, {1, 1}, 1, inside);
    Add(door, {1, 1}, 2, inside);
    Add(window, {1, 1}, 3, inside);
    Add(chair, {2, 1}, 3, inside);
    Add(carpet, {1, 1}, 2, inside);
    Add(stand, {1, 1}, 3, inside);
    town.tables.Add<Vd_buildingConfig>(buildings);
    town.tables.Add<Module_item_defConfig>(items);
    const auto land = [](int id, BlockType type) {
      Vd_ground_blockConfig row;
      row.blockId = id;
      row.areaIds = {id};
      row.blockType = static_cast<int>(type);
      return row;
    };
    town.tables.Add<Vd_ground_blockConfig>({land(1, BlockType::FlowerShop), land(2, BlockType::Road),
                                            land(3, BlockType::OutSize), land(4, BlockType::OutSize)});
    town.tables.Add<Vd_ground_areaConfig>(
        {{1, 52, 67, 55, 72}, {2, 0, 20, 99, 22}, {3, 0, 0, 79, 99}, {4, 80, 0, 99, 99}});
    Vd_gameConfig game;
    game.wallMiddles = {55, 72};
    town.tables.Add<Vd_gameConfig>({game});
    town.Enter();
    for (const int id : {1, 2, 3}) BlockProxy::Instance()->GetBlockById(id)->bUnlock = true;
    map = Object::New("map")->Add<MapCtrller>();
    MapCtrller::IsInitPut = false;
  }

  std::shared_ptr<ConstructionItem2> Put(int defId, Grid cell)
  {
    const auto item = std::make_shared<ConstructionItem2>();
    item->buidlingInfo = BuildingProxy::Instance()->AddBuidingInfo(cell, defId);
    item->itemInfo = item->buidlingInfo->itemInfo;
    map->PutThing(item, false, {}, false);
    return item;
  }

  // The shop takes the land that is open.
  Ref<FlowerShopCtrller> PutShop()
  {
    map->PutThing(std::make_shared<FlowerShopPutItem>(), false, {}, false);
    const auto plan = Object::NewTemplate("flowershop");
    const auto shop = plan->Add<FlowerShopCtrller>();
    shop->DecoPiece = Object::New("piece", plan)->Add<FlowerShopDeco>();
    for (int layer = 0; layer < 3; layer++)
      shop->DecoPiece->Sprites.push_back(
          Object::New("sprite", shop->DecoPiece->object())->Add<tk2dMixedSprite>());
    const auto made = plan->Clone()->Get<FlowerShopCtrller>();
    plan->DestroyNow();
    return made;
  }

  TestTown town;
  Ref<MapCtrller> map;

 private:
  void Add(int id, std::vector<int> areas, int layer, int position)
  {
    Vd_buildingConfig row;
    row.buildingDefId = id;
    row.areas = std::move(areas);
    row.layer = layer;
    row.position = position;
    buildings.push_back(row);
    Module_item_defConfig item;
    item.itemDefId = id;
    items.push_back(item);
  }

  std::vector<Vd_buildingConfig> buildings;
  std::vector<Module_item_defConfig> items;
};
