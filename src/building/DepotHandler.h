#pragma once

#include "core/news/BaseCSEventHandler.h"
#include "items/goods/DepotEvent.h"
#include "items/goods/DepotInfo.h"

// Opens the windows of the depots, enlarges depots, and tells the player when one is full.
class DepotHandler : public BaseCSEventHandler {
 public:
  DepotHandler();

 private:
  static void ShowFullTip(const DepotInfoPtr& depot);
  static void BuyMaterials(const DepotInfoPtr& depot);
  static void Upgrade(const DepotInfoPtr& depot);
};
