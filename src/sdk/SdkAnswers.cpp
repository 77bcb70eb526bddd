/*
 * Gives reflection the field lists of the kit's answers, and takes from a payment answer the
 * fields that name the order.
 */
#include "sdk/SdkAnswers.h"

#include "platform/base/Reflection.h"

REFLECT_RECORD(SDKInitAck, msg, code, timestamp)
REFLECT_RECORD(SDKLoginAck, msg, code, timestamp, sdk_id, fb_id, gg_id, gc_id, qb_id, token, operation_type)
REFLECT_RECORD(SDKAccountBindAck, msg, code, timestamp, sdk_id, fb_id, gg_id, gc_id, qb_id, platform)
REFLECT_RECORD(SDKPayAck, msg, code, timestamp, sdk_id, game_id, game_product_id, qb_order_id, pay_type,
               currency, amount)

void PayData::CopyFormPayAck(const SDKPayAck& ack)
{
  // The answer's code isn't looked at here, so the caller must have checked it.
  game_id = ack.game_id;
  game_product_id = ack.game_product_id;
  qb_order_id = ack.qb_order_id;
  pay_type = ack.pay_type;
}
