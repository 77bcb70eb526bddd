#pragma once

#include "core/Grid.h"
#include "platform/base/Delegate.h"
#include "platform/base/EventNames.h"

// Announced by a flower stand each time that somebody should come and buy, with a
// `std::shared_ptr<FlowerReadyBuyData>`.
EVENT_NAMES(FlowerFinishedEvent, fFlowerFinishedEvent);

// What a flower stand wants to be bought.
struct FlowerReadyBuyData {
  int flowerStandDefId = -1;
  std::optional<Grid> grid;  // where the stand begins
  int selItemDefId = -1, selPackageDefId = -1;
  int count = 1;
  int priceDefId = -1, price = 0;
  Delegate<void()> buyCallback;  // once the customer has it
};
