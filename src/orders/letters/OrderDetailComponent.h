#pragma once

#include "orders/letters/OrderBoardInfo.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "ui/lists/GridList.h"

// The right side of the order board: the goods for the chosen order. A tap on one shows where it comes from.
// A bubble tells the player so, once.
class OrderDetailComponent : public Tracked {
 public:
  OrderDetailComponent(const Ref<Object>& me, const Ref<Object>& useTips);
  void UpdateOrderData(const NormalOrderInfoPtr& order);

 private:
  void ShowOrderUseTips(Object* cell);
  void PointAt(const Ref<Object>& cell);
  void HideUseTips();

  Ref<Object> me, useTips;
  Ref<GridList> WrapScrollViewCost, rewards_;
  Ref<Label> OrderName;
};
