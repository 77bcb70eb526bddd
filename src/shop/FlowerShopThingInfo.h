#pragma once

#include <memory>
#include <vector>

#include "core/grid/Grid.h"
#include "platform/base/Ref.h"

class FlowerShopCtrller;
class ThingOnMap;

// The flower shop for customers who look for their way.
struct FlowerShopThingInfo {
  std::shared_ptr<ThingOnMap> flowerShop;
  Ref<FlowerShopCtrller> flowerShopCtrller;
  Grid startGrid, stopGrid;
  std::vector<Grid> door, validGrids, blockGrids;
  std::vector<std::shared_ptr<ThingOnMap>> things;  // the things inside the shop
};
