#pragma once

#include "net/SureRequest.h"
#include "net/records/orders.h"

using OrderGetRewardAck = Vo::OrderBoardReward;

// Collects the reward of a delivered order. While it is under way no other may be asked for.
class OrderGetRewardRequest : public SureRequest {
 public:
  OrderGetRewardRequest(int borderId, int position);
  void Sucess(const Value& value) override;
};
