#include "orders/letters/OrderGetRewardRequest.h"

#include "core/basics/DataCopy.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "orders/letters/OrderEvent.h"
#include "orders/letters/OrderProxy.h"
#include "platform/base/Guard.h"

OrderGetRewardRequest::OrderGetRewardRequest(int borderId, int position)
    : SureRequest(APINameConst::OrderGetReward),
      userId(AppData::USER_ID),
      borderId(borderId),
      position(position),
      reqTime(ServerTime::Now())
{
  SetParams({userId, borderId, position, reqTime});
}

void OrderGetRewardRequest::Sucess(const Value& value)
{
  std::shared_ptr<OrderGetRewardAck> ack;
  // The server has paid, and pays only once. So if its answer can't be read, take the reward that the game
  // knows.
  if (!Guard(APIName, [&] { ack = DataCopy::CopyDataStructure<OrderGetRewardAck>(value); }))
    ack = OrderProxy::Instance()->WaitingReward(position);
  if (ack && ack->isBonus == 1) {
    for (auto& [id, count] : ack->reward) count *= 2;
  }
  OnSuccessCallback(ack);
  Messenger::Broadcast(OrderEvent::ORDER_COMPLETE, {ack});
}
