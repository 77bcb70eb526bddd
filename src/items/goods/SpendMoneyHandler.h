#pragma once

#include <vector>

#include "core/basics/Singleton.h"

// Takes gems when a button with a price is pressed. With too few gems it opens the store.
class SpendMoneyHandler : public SingletonProvider<SpendMoneyHandler> {
 public:
  bool SpendMoney(int money);
  // Buys this many of each item. `exId` tells the server for what they are needed.
  bool QuickBuyItem(const std::vector<int>& itemDefIds, const std::vector<int>& itemNums, int exId);
};
