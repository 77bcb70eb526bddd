#pragma once

#include "core/news/BaseCSEventHandler.h"

// Scripts send these events to open the store with one of its views.
EVENT_NAMES(RechargePanelEvent, BuyCoins, BuyDiamonds, OpenRechargePanel);

class RechargePanelHandler : public BaseCSEventHandler {
 public:
  RechargePanelHandler();
  void BuyCoinsSucess() { Refresh(); }
  void BuyDiamondsSucess() { Refresh(); }

 private:
  static void OpenStore(const Args& args);
  static void Refresh();
};
