#pragma once

#include "net/PlayerRequest.h"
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
  OrderFlushRequest(int borderId, int position, int type);
};

// Hands the goods in. Answers what comes next, an `OrderCompleteAck`.
class OrderCompleteRequest : public RecordRequest<OrderCompleteAck> {
 public:
  OrderCompleteRequest(int borderId, int position, int orderId);
};

// The player has paid `cliCost` gems to wait no longer.
class OrderSkipCooldownRequest : public StatusRequest {
 public:
  OrderSkipCooldownRequest(int position, int orderId, int cliCost);
};

// Lifts the limit of today's wishes, for gems.
class OrderManualFlushRequest : public StatusRequest {
 public:
  explicit OrderManualFlushRequest(int position);
};

class OrderGetBuildingFriendshipRewardRequest : public StatusRequest {
 public:
  OrderGetBuildingFriendshipRewardRequest(int friendshipId, int level);
};
