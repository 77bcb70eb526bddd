#pragma once

#include "map/PutItem.h"
#include "shop/FlowerShopCtrller.h"

// The flower shop itself, of which each town has one.
class FlowerShopPutItem : public PutItem {
 public:
  std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const override
  {
    return CloneAs<FlowerShopPutItem>(dst);
  }
  ThingType type() const override { return ThingType::FlowerShop; }
  std::string resName() const override { return "flowershop"; }
  PutItemOrient orient() const override { return PutItemOrient::West; }
  // Where its object stands. How far it reaches tells its record on the map.
  Grid startGrid() const override { return FlowerShopCtrller::FindPivot().value_or(Grid::Zero()); }
  Grid endGrid() const override { return startGrid(); }
};
