#pragma once

#include "core/news/BaseCSEventHandler.h"

// Events that open windows for buying materials. The argument of the first is the purchase. The second is for
// the next step of a building; its arguments are the title, the materials (a shared `EntityList`), the
// seconds of the step, and the callback for the button.
EVENT_NAMES(BuyMaterialEvent, OpenBuyMaterialPanel, OpenBuySplitMaterialUI);

class BuyMaterialHandler : public BaseCSEventHandler {
 public:
  BuyMaterialHandler();
};
