#pragma once

#include "building/ConstructionCtrller2.h"
#include "net/records/orders.h"
#include "orders/houses/FunctionalBuildingInfo.h"
#include "orders/letters/OrderGetRewardRequest.h"

// Delivers the goods for a house's order and takes the reward at once. It finishes even if its window is
// closed or shows another house.
class OrderDelivery : public std::enable_shared_from_this<OrderDelivery> {
 public:
  using Completed = Delegate<void(bool isTearOff, const std::shared_ptr<Vo::Order>& next)>;

  OrderDelivery(const FunctionalBuildingInfoPtr& info, const Ref<ConstructionCtrller2>& house,
                const Completed& completed);
  bool Send();  // false when nothing can be delivered

 private:
  void OnCompleted(const std::shared_ptr<Vo::Order>& next);
  void OnPaid();
  void OnPayLost();
  void Finish(const EntityList& gains);

  FunctionalBuildingInfoPtr info_;
  std::shared_ptr<FunctionalBuildingOrderInfo> order_;
  Ref<ConstructionCtrller2> house_;
  Completed completed_;
  std::shared_ptr<Vo::Order> next_;
  int board_, type_;
  Vec3 touched_;
};
