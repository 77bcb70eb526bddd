#pragma once

#include <vector>

#include "core/Singleton.h"

// Takes gems for buttons with a price. With too few it leads to the store instead.
class SpendMoneyHandler : public SingletonProvider<SpendMoneyHandler> {
 public:
  bool SpendMoney(int money);
  // Buys so many of each item; `exId` tells the server what for.
  bool QuickBuyItem(const std::vector<int>& itemDefIds, const std::vector<int>& itemNums, int exId);
};
