#include "orders/letters/OrderGetRewardRequest.h"

#include "core/basics/DataCopy.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "orders/letters/OrderEvent.h"

OrderGetRewardRequest::OrderGetRewardRequest(int borderId, int position)
    : SureRequest(APINameConst::OrderGetReward, {AppData::USER_ID, borderId, position, ServerTime::Now()})
{
}

void OrderGetRewardRequest::Sucess(const Value& value)
{
  const auto ack = DataCopy::CopyDataStructure<OrderGetRewardAck>(value);
  if (ack && ack->isBonus == 1) {
    for (auto& [id, count] : ack->reward) count *= 2;
  }
  OnSuccessCallback(ack);
  Messenger::Broadcast(OrderEvent::ORDER_COMPLETE, {ack});
}
