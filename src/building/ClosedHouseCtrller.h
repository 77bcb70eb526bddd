#pragma once

#include "building/ConstructionCtrller2.h"

// Not built yet: the houses of guilds. Until then their doors say so to whoever knocks. A feature takes its
// house out of the list with a controller of its own.
class ClosedHouseCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  void _OnClicked(int state) override;
};
