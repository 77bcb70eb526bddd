/*
 * Asks for the pay of a delivered letter and hands the answer first to the request's own callback,
 * then to the listeners of `ORDER_COMPLETE`.
 */
#include "orders/OrderGetRewardRequest.h"

#include "core/DataCopy.h"
#include "core/Messenger.h"
#include "core/ServerTime.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "orders/OrderEvent.h"

OrderGetRewardRequest::OrderGetRewardRequest(int borderId, int position)
    : SureRequest(APINameConst::OrderGetReward, {AppData::USER_ID, borderId, position, ServerTime::Now()})
{
}

void OrderGetRewardRequest::Sucess(const Value& value)
{
  const auto ack = DataCopy::CopyDataStructure<OrderGetRewardAck>(value);
  // Doubled in the record itself, so both receivers get the final counts: 30 becomes 60.
  if (ack && ack->isBonus == 1) {
    for (auto& [id, count] : ack->reward) count *= 2;
  }
  OnSuccessCallback(ack);
  Messenger::Broadcast(OrderEvent::ORDER_COMPLETE, {ack});
}
