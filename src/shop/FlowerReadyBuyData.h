#pragma once

#include "core/grid/Grid.h"
#include "platform/base/Delegate.h"
#include "platform/base/EventNames.h"

// A flower stand sends this event each time a customer should come and buy something. The argument is a
// `std::shared_ptr<FlowerReadyBuyData>`.
EVENT_NAMES(FlowerFinishedEvent, fFlowerFinishedEvent);

// What the customer should buy at a flower stand.
struct FlowerReadyBuyData {
  int flowerStandDefId = -1;
  std::optional<Grid> grid;  // the first cell of the stand
  int selItemDefId = -1, selPackageDefId = -1;
  int count = 1;
  int priceDefId = -1, price = 0;
  Delegate<void()> buyCallback;  // called when the customer has bought it
};
