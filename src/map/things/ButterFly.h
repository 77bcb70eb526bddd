#pragma once

#include "map/things/ThingCtrller.h"

// A butterfly that flies from one flower of its group to the next.
class ButterFly : public ThingCtrller {
  REFLECTED
 public:
  static void New(const Ref<Object>& parent, const std::string& colour, const std::vector<Grid>& flowers);

  bool UseNewDepth() const override { return true; }
  bool IsMovingDepthThing() const override { return true; }
  bool IsInteractable() const override { return false; }
  int priority() const override { return SortableThingPriority::Thing + 1; }  // drawn in front of its flower
  std::optional<Grid> sGrid() const override;
  std::optional<Grid> eGrid() const override { return sGrid(); }

 protected:
  void Update() override;

 private:
  void ChooseFlower();

  std::vector<Grid> flowers_;
  Ref<Object> picture_;
  Vec2 goal_;
  float time_ = 0;
};
