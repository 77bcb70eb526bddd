#pragma once

#include "net/Request.h"
#include "net/records/Vo.h"

// What the server hears of letters and wishes. A place is told by its board and position. See also
// `OrderGetRewardRequest`.

using OrderFlushAck = Vo::Order;
using OrderCompleteAck = Vo::Order;

// Changes what hangs on a place, which does nothing until the answer is there. So this also fails, with the
// code 0, when nobody will ever answer.
class OrderPlaceRequest : public Request {
 public:
  using Request::Request;
  void Sucess(const Value& value) override;
  void Abandon() override { Fail(0, ""); }
};

// Answers what hangs there from now on, an `OrderFlushAck`.
class OrderFlushRequest : public OrderPlaceRequest {
 public:
  struct FlushType {
    static constexpr int GetOrder = 1;  // the place is empty
    static constexpr int TearOff = 2;
  };
  OrderFlushRequest(int borderId, int position, int type);
};

// Hands the goods in. Answers what comes next, an `OrderCompleteAck`.
class OrderCompleteRequest : public OrderPlaceRequest {
 public:
  OrderCompleteRequest(int borderId, int position, int orderId);
};

// Those that are answered with whether it was done.
class OrderStatusRequest : public Request {
 public:
  using Request::Request;
  void Sucess(const Value& value) override;
};

// The player has paid `cliCost` gems to wait no longer.
class OrderSkipCooldownRequest : public OrderStatusRequest {
 public:
  OrderSkipCooldownRequest(int position, int orderId, int cliCost);
};

// Lifts the limit of today's wishes, for gems.
class OrderManualFlushRequest : public OrderStatusRequest {
 public:
  explicit OrderManualFlushRequest(int position);
};

class OrderGetBuildingFriendshipRewardRequest : public OrderStatusRequest {
 public:
  OrderGetBuildingFriendshipRewardRequest(int friendshipId, int level);
};
