#pragma once

#include "orders/OrderBoardInfo.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "ui/GridList.h"

// The right side of the order board: what the chosen letter asks for. A tap on a thing tells where it comes
// from, which a bubble says once.
class OrderDetailComponent : public Tracked {
 public:
  OrderDetailComponent(const Ref<Object>& me, const Ref<Object>& useTips);
  void UpdateOrderData(const NormalOrderInfoPtr& order);

 private:
  void ShowOrderUseTips(Object* cell);
  void PointAt(const Ref<Object>& cell);

  Ref<Object> me, useTips;
  Ref<GridList> WrapScrollViewCost, rewards;
  Ref<Label> OrderName;
};
