#pragma once

// Not built yet: the store for gems and coins. Until then players only hear what they lack. It is to open
// over what is open, as a cover: whoever buys gems for a purchase comes back to it.

struct RechargePanel {
  static void Open(int currencyDefId, bool showTip);
};
