#pragma once

#include <vector>

#include "building/ConstructionManager.h"
#include "items/BlockProxy.h"
#include "items/BuildingProxy.h"
#include "map/MapCtrller.h"
#include "shop/FlowerShopCtrller.h"
#include "tests/TestTown.h"

// A map of which only the rules are there: meadow, a road across it, locked land beyond, and a flower shop
// whose walls meet at (55, 72). Nothing has pictures; what is put takes its cells all the same.
class TestMap {
 public:
  static constexpr int barn = 24010001, lamp = 22010001, bed = 21010001, tulip = 40010001, tree = 26010001,
                       paper = 20010001, floor = 20020001, door = 23010001, window = 23020001,
                       chair = 23030001, carpet = 23040001, stand = 28120001;

  TestMap();

  std::shared_ptr<ConstructionItem2> Put(int defId, Grid cell);
  // The shop takes the land that is open.
  Ref<FlowerShopCtrller> PutShop();

  TestTown town;
  Ref<MapCtrller> map;

 private:
  void AddTables();
};
