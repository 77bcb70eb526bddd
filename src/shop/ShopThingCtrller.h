#pragma once

#include "map/ThingCtrller.h"

// Base of what sells in the flower shop: it stands only inside, and keeps still during the lesson about it.
class ShopThingCtrller : public ThingCtrller {
  REFLECTED
 public:
  bool CanRotate() override;
  bool CanMove() override;
  bool CanRecycle() override;
  bool ShouldBeWithinFlowerShop() const override { return true; }
};
