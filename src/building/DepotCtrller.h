#pragma once

#include "building/ConstructionCtrller2.h"

// A barn or a cellar. A tap shows its content, also while it is being enlarged.
class DepotCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  void OnClicked() override;
  void _OnClicked(int state) override;

 private:
  void ShowContent();
};
