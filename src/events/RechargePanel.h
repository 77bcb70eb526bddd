#pragma once

// Not built yet: the store for gems and coins.

struct RechargePanel {
  static void Open(int currencyDefId, bool showTip) {}
};
