#pragma once

#include "building/ConstructionCtrller2.h"

// A decoration of the flower shop: furniture, windows, carpets.
class IndoorDecrorationCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  void OnClicked() override;
  void ReDepth(const Grid& grid) override;
  bool ShouldBeWithinFlowerShop() const override { return true; }
};

// A decoration that can't be moved before the guide's lesson about selling is over.
class SpecialIndoorDecrorationCtrller : public IndoorDecrorationCtrller {
  REFLECTED
 public:
  bool CanRotate() override;
  bool CanMove() override;
  bool CanRecycle() override;
};

// A decoration outside the flower shop.
class OutdoorDecrorationCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  bool _IsResizeCollider() const override { return true; }
  void OnClicked() override;
  void _OnFinish(bool alreadyInMap) override;
};

// A piece of a wall. It has a place in the drawing order and can't be moved.
class SimpleWallCtrller : public ThingCtrller {
  REFLECTED
 public:
  void ReDepth(const Grid&) override {}
  void OnSetOrient(PutItemOrient) override {}
  bool CanRotate() override { return false; }
  bool CanMove() override { return false; }
  bool CanRecycle() override { return false; }
};
