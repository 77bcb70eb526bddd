#pragma once

#include "orders/letters/OrderBoardInfo.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "ui/parts/CustomButton.h"

// The right side of the order board while the chosen place waits for a new order: the time left, and a button
// that ends the wait.
class OrderCoolComponent : public Tracked {
 public:
  explicit OrderCoolComponent(const Ref<Object>& me);
  void UpdateOrderData(const NormalOrderInfoPtr& order);

  const Ref<Object> me;

 private:
  void UpdateTimer(int leftSecs, const std::string& strSecs, const Args& param);
  void BuyClick(Object* go);  // called when the gems are paid
  void FailBuyClick(Object* go);

  Ref<Label> Timer, Title, Hint;
  Ref<CustomButton> BuyBtn;
  NormalOrderInfoPtr mOrderData;
};
