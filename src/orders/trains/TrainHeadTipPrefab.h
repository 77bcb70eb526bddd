#pragma once

#include "orders/trains/TrainOrderInfo.h"
#include "platform/scene/Object.h"

// Shows what a train will bring back, while a finger rests on its engine.
class TrainHeadTipPrefab : public Component {
  REFLECTED
 public:
  Ref<Object> TrainHeadPrefab;  // contains "text", a list "items" and the background "bg"

  void UpdateTipInfo(const Ref<Object>& tipObject, const TrainOrderInfoPtr& info) const;
};
