#pragma once

#include "orders/OrderBoardInfo.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "ui/CustomButton.h"

// The right side of the order board while the chosen place rests: how long yet, and a button that ends it.
class OrderCoolComponent : public Tracked {
 public:
  explicit OrderCoolComponent(const Ref<Object>& me);
  void UpdateOrderData(const NormalOrderInfoPtr& order);

 private:
  void UpdateTimer(int leftSecs, const std::string& strSecs, const Args& param);
  void BuyClick(Object* go);  // the gems are paid
  void FailBuyClick(Object* go);

  Ref<Object> me;
  Ref<Label> Timer, Title, Hint;
  Ref<CustomButton> BuyBtn;
  NormalOrderInfoPtr mOrderData;
};
