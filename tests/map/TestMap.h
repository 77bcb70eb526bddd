#pragma once

#include <vector>

#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ConstructionManager.h"
#include "shop/FlowerShopCtrller.h"
#include "tests/TestTown.h"

// A map that has only the rules: a meadow, a road through it, locked land behind that, and a flower shop
// whose walls meet at (55, 72). The things on it have no pictures, but they take their cells.
class TestMap {
 public:
  static constexpr int barn = 24010001, lamp = 22020002, bed = 21010001, tulip = 40010001, tree = 26010001,
                       paper = 20010001, floor = 20020001, door = 23010001, window = 23020001,
                       bookshelf = 23030002, carpet = 23040001, stand = 28120001;

  TestMap();

  std::shared_ptr<ConstructionItem2> Put(int defId, Grid cell);
  // Makes the flower shop on the land that is open.
  Ref<FlowerShopCtrller> PutShop();

  TestTown town;
  Ref<MapCtrller> map;

 private:
  void AddTables();
};
