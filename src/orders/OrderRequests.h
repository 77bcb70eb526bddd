#pragma once

#include "net/Requests.h"
#include "net/records/orders.h"

// What the server hears of letters and wishes. A place is told by its board and position. See also
// `OrderGetRewardRequest`.

using OrderFlushAck = Vo::Order;
using OrderCompleteAck = Vo::Order;

// Answers what hangs there from now on, an `OrderFlushAck`.
class OrderFlushRequest : public RecordRequest<OrderFlushAck> {
 public:
  struct FlushType {
    static constexpr int GetOrder = 1;  // the place is empty
    static constexpr int TearOff = 2;
  };
  OrderFlushRequest(int borderId, int position, int type)
      : RecordRequest(APINameConst::OrderFlush,
                      {AppData::USER_ID, borderId, position, type, ServerTime::Now()})
  {
  }
};

// Hands the goods in. Answers what comes next.
REQUEST(OrderCompleteRequest, RecordRequest<OrderCompleteAck>, OrderComplete, userId, (int, borderId),
        (int, position), (int, orderId), reqTime)

// The player has paid `cliCost` gems to wait no longer.
REQUEST(OrderSkipCooldownRequest, StatusRequest, OrderSkipOrderCooldown, userId, (int, position),
        (int, orderId), (int, cliCost), reqTime)

// Lifts the limit of today's wishes, for gems.
REQUEST(OrderManualFlushRequest, StatusRequest, OrderManualFlush, userId, (int, position), reqTime)

REQUEST(OrderGetBuildingFriendshipRewardRequest, StatusRequest, OrderGetBuildingFriendshipReward, userId,
        (int, friendshipId), (int, level), reqTime)
