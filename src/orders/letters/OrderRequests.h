#pragma once

#include "net/Requests.h"
#include "net/records/orders.h"

// Requests about orders. A place is named by its board and position. See also `OrderGetRewardRequest`.

using OrderFlushAck = Vo::Order;
using OrderCompleteAck = Vo::Order;

// Asks for a new order on a place. The answer is an `OrderFlushAck`.
class OrderFlushRequest : public RecordRequest<OrderFlushAck> {
 public:
  struct FlushType {
    static constexpr int GetOrder = 1;  // the place is empty
    static constexpr int TearOff = 2;
  };
  const int userId = AppData::USER_ID, borderId, position, type, reqTime = ServerTime::Now();

  OrderFlushRequest(int borderId, int position, int type)
      : RecordRequest(APINameConst::OrderFlush), borderId(borderId), position(position), type(type)
  {
    SetParams({userId, borderId, position, type, reqTime});
  }
};

// Delivers the goods. The answer is the next order.
REQUEST(OrderCompleteRequest, RecordRequest<OrderCompleteAck>, OrderComplete, userId, (int, borderId),
        (int, position), (int, orderId), reqTime)

// Ends the wait for a new order. The player has paid `cliCost` gems.
REQUEST(OrderSkipCooldownRequest, StatusRequest, OrderSkipOrderCooldown, userId, (int, position),
        (int, orderId), (int, cliCost), reqTime)

// Allows more orders of houses today, for gems.
REQUEST(OrderManualFlushRequest, StatusRequest, OrderManualFlush, userId, (int, position), reqTime)

REQUEST(OrderGetBuildingFriendshipRewardRequest, StatusRequest, OrderGetBuildingFriendshipReward, userId,
        (int, friendshipId), (int, level), reqTime)
