#pragma once

#include "orders/TrainOrderInfo.h"
#include "platform/scene/Object.h"

// What a train will bring back, while a finger rests on its engine.
class TrainHeadTipPrefab : public Component {
  REFLECTED
 public:
  Ref<Object> TrainHeadPrefab;  // with "text", a list "items" and the ground "bg"

  void UpdateTipInfo(const Ref<Object>& tipObject, const TrainOrderInfoPtr& info) const;
};
