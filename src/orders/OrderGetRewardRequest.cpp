#include "orders/OrderGetRewardRequest.h"

#include "core/Messenger.h"
#include "core/ServerTime.h"
#include "items/DataUtility.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "orders/OrderEvent.h"
#include "orders/OrderHandler.h"

OrderGetRewardRequest::OrderGetRewardRequest(int borderId, int position)
    : Request(APINameConst::OrderGetReward,
              {AppData::USER_ID, borderId, position, ServerTime::Instance()->ServerSecond()})
{
}

void OrderGetRewardRequest::Sucess(const Value& value)
{
  const auto ack = DataUtility::CopyDataStructure<OrderGetRewardAck>(value);
  if (ack && ack->isBonus == 1) {
    for (auto& [id, count] : ack->reward) count *= 2;
  }
  OnSuccessCallback(ack);
  Messenger::Broadcast(OrderEvent::ORDER_COMPLETE, {ack});
}

void OrderGetRewardRequest::Abandon()
{
  OrderHandler::canTrackRewardRequest = true;
  Fail(0, "");
}
