#pragma once

#include <vector>

#include "items/EntityData.h"
#include "platform/base/Value.h"

// Offers what is missing for gems, and lets its feature go on:
//   BuyMaterial().SetCallBacks(onBought, onLeft).OpenBuyMaterialWindow({rose, 2}, 0);
// One of the two is called, after the window has closed.
class BuyMaterial {
 public:
  using CallBack = Delegate<void(const Args& param)>;

  static std::vector<int> Missing(const EntityList& needed);  // as `OpenBuyMaterialWindow` takes it

  BuyMaterial& SetCallBacks(const CallBack& success, const CallBack& fail);
  BuyMaterial& SetCallBackParam(const Args& args);
  // Pairs of items and how many of each; `exId` tells the server what for.
  void OpenBuyMaterialWindow(const std::vector<int>& items, int exId);

  std::vector<int> itemIds, counts;
  int exId = 0;
  void Answer(bool isBought);

 private:
  CallBack successCallBack, failCallBack;
  Args callBackParam;
};
