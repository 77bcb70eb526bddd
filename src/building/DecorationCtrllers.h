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

// One that the guided beginning needs in its place.
class SpecialIndoorDecrorationCtrller : public IndoorDecrorationCtrller {
  REFLECTED
};

// A decoration in the open.
class OutdoorDecrorationCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  bool _IsResizeCollider() const override { return true; }
  void OnClicked() override;
  void _OnFinish(bool alreadyInMap) override;
};

// A piece of a wall: it has its place in the drawing order and stays where it is.
class SimpleWallCtrller : public ThingCtrller {
  REFLECTED
 public:
  void ReDepth(const Grid&) override {}
  void OnSetOrient(PutItemOrient) override {}
  bool CanRotate() override { return false; }
  bool CanMove() override { return false; }
  bool CanRecycle() override { return false; }
};
