#pragma once

#include "core/BaseCSEventHandler.h"

// Opens the store for scripts, with the view to show.
EVENT_NAMES(RechargePanelEvent, BuyCoins, BuyDiamonds, OpenRechargePanel);

class RechargePanelHandler : public BaseCSEventHandler {
 public:
  RechargePanelHandler();
  static void BuyCoinsSucess() { Refresh(); }
  static void BuyDiamondsSucess() { Refresh(); }

 private:
  static void OpenStore(const Args& args);
  static void Refresh();
};
