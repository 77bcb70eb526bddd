#pragma once

#include "map/things/PutItem.h"

// The flower shop as a thing on the map. Each town has one.
class FlowerShopPutItem : public PutItem {
 public:
  std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const override
  {
    return CloneAs<FlowerShopPutItem>(dst);
  }
  ThingType type() const override { return ThingType::FlowerShop; }
  std::string resName() const override { return "flowershop"; }
  PutItemOrient orient() const override { return PutItemOrient::West; }
  // The cell of its object. Its record on the map has its whole area.
  Grid startGrid() const override { return Corner().value_or(Grid::Zero()); }
  Grid endGrid() const override { return startGrid(); }
  static std::optional<Grid> Corner();  // where its walls meet
};
