#pragma once

#include "core/BaseCSEventHandler.h"

// Windows that sell materials. The first gets the purchase; the second, for the next step of a building, its
// title, the materials (a shared `EntityList`), the seconds it takes and who confirms.
EVENT_NAMES(BuyMaterialEvent, OpenBuyMaterialPanel, OpenBuySplitMaterialUI);

class BuyMaterialHandler : public BaseCSEventHandler {
 public:
  BuyMaterialHandler();
};
