#pragma once

#include <vector>

#include "items/goods/EntityData.h"
#include "platform/base/Value.h"

// Offers to buy missing items for gems:
//   BuyMaterial().SetCallBacks(onBought, onLeft).OpenBuyMaterialWindow({rose, 2}, 0);
// One of the two callbacks is called after the window has closed.
class BuyMaterial {
 public:
  using CallBack = Delegate<void(const Args& param)>;

  // In the form that `OpenBuyMaterialWindow` needs.
  static std::vector<int> Missing(const EntityList& needed);

  BuyMaterial& SetCallBacks(const CallBack& success, const CallBack& fail);
  BuyMaterial& SetCallBackParam(const Args& args);
  // `items` has pairs of an item and its number. `exId` tells the server what the items are for.
  void OpenBuyMaterialWindow(const std::vector<int>& items, int exId);
  // Offers what is missing of these costs. If they take the player's last flowers, the player is asked before
  // paying. So the success callback takes the costs without another question.
  void OpenForCosts(const EntityList& all, int exId);

  std::vector<int> itemIds, counts;
  int exId = 0;
  EntityList costs;
  void Answer(bool isBought);

 private:
  CallBack successCallBack_, failCallBack_;
  Args callBackParam_;
};
