#pragma once

#include "building/ConstructionCtrller2.h"

// A barn or a cellar: a tap shows what it holds.
class DepotCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  void OnClicked() override;
  void _OnClicked(int state) override;
};
