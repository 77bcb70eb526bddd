/*
 * Registers the answer records by field name and turns a refused status into a failure.
 */
#include "stall/FlowerShopRequests.h"

#include "platform/base/Reflection.h"

REFLECT_RECORD(FlowerShopGetShopInfoAck, flowerShop)
REFLECT_RECORD(FlowerShopGetPartnerInfoAck, partnerShop)

void FlowerShopStatusReq::Sucess(const Value& value)
{
  if (!AnswerAs<bool>::From(value)) return Fail(0, "");
  OnSuccessCallback(true);
}
