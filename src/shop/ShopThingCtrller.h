#pragma once

#include "map/things/ThingCtrller.h"

// Base of the things in the flower shop that sell. They stay inside the shop and can't be moved before the
// guide's lesson about selling is over.
class ShopThingCtrller : public ThingCtrller {
  REFLECTED
 public:
  bool CanRotate() override;
  bool CanMove() override;
  bool CanRecycle() override;
  bool ShouldBeWithinFlowerShop() const override { return true; }
  // The town stays where it is, so that the next tap doesn't miss.
  bool _UseDefaultMoveOnClick(ClickMove&) override { return true; }
};
