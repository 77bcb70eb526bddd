#pragma once

#include "net/SureRequest.h"
#include "net/records/orders.h"

using OrderGetRewardAck = Vo::OrderBoardReward;

// Takes the reward of a delivered order. No other reward can be taken before it has ended.
class OrderGetRewardRequest : public SureRequest {
 public:
  OrderGetRewardRequest(int borderId, int position);
  void Sucess(const Value& value) override;

  const int userId, borderId, position, reqTime;
};
