#pragma once

// Not built yet: the store for gems and coins. Until then players only hear what they lack.

struct RechargePanel {
  static void Open(int currencyDefId, bool showTip);
};
