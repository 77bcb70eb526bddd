#pragma once

#include "map/PutItem.h"

// The flower shop itself, of which each town has one.
class FlowerShopPutItem : public PutItem {
 public:
  std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const override
  {
    const auto clone = std::dynamic_pointer_cast<FlowerShopPutItem>(dst);
    return PutItem::Clone(clone ? clone : std::make_shared<FlowerShopPutItem>());
  }
  ThingType type() const override { return ThingType::FlowerShop; }
  std::string resName() const override { return "flowershop"; }
  PutItemOrient orient() const override { return PutItemOrient::West; }
};
