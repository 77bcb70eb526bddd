#pragma once

#include "building/ConstructionCtrller2.h"

// The old inn, which the player rebuilds. It has no window, so a tap tells something about it.
class InnCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  void _OnClicked(int state) override;
};
