/*
 * Builds the calls to the server about the flower shop and judges the replies that only say yes or
 * no. Each constructor here hands its own arguments to FlowerShopReq, which frames them with the
 * player and the time. Replies with a record are copied by FlowerShopRecordReq in the header,
 * while the others pass through FlowerShopStatusReq::Sucess.
 */
#include "shop/FlowerShopRequests.h"

#include "core/ServerTime.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "platform/base/Json.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(FlowerShopGetShopInfoAck, flowerShop)
REFLECT_RECORD(FlowerShopGetPartnerInfoAck, partnerShop)

FlowerShopReq::FlowerShopReq(const std::string& name, Args parameters)
    : Request(name), userId(AppData::USER_ID), reqTime(ServerTime::Instance()->ServerSecond())
{
  // The order of the arguments is their meaning, so the player goes in front and the time behind.
  // Buying index 3 as player 7 at second 1000 sends 7, 3, 1000.
  parameters.insert(parameters.begin(), userId);
  parameters.emplace_back(reqTime);
  SetParams(std::move(parameters));
  SetImmediate(true);
}

void FlowerShopStatusReq::Sucess(const Value& value)
{
  // The answer comes bare or in an object under "status", so false and {"status": false} both end
  // in Fail. What does not equal false counts as done.
  const Json answer = value.As<Json>();
  const Json status = answer.isObject() ? answer["status"] : answer;
  if (status == Json(false)) return Request::Fail(0, "");
  OnSuccessCallback(true);
}

FlowerShopGetShopInfoReq::FlowerShopGetShopInfoReq(int friendCount)
    : FlowerShopRecordReq(APINameConst::FlowerShopGetShopInfo, {friendCount}), friendCount(friendCount)
{
}

FlowerShopBuyItemReq::FlowerShopBuyItemReq(int index)
    : FlowerShopStatusReq(APINameConst::FlowerShopBuyItem, {index}), index(index)
{
}

FlowerShopBuyCounterReq::FlowerShopBuyCounterReq() : FlowerShopRecordReq(APINameConst::FlowerShopBuyCounter)
{
}

FlowerShopFlushCounterReq::FlowerShopFlushCounterReq()
    : FlowerShopRecordReq(APINameConst::FlowerShopFlushCounter)
{
}

FlowerShopGetPartnerInfoReq::FlowerShopGetPartnerInfoReq()
    : FlowerShopRecordReq(APINameConst::FlowerShopGetPartnerInfo)
{
}

FlowerShopPartnerReq::FlowerShopPartnerReq(const std::vector<int>& itemList)
    : FlowerShopRecordReq(APINameConst::FlowerShopPartner, {itemList}), itemList(itemList)
{
}

FlowerShopEmployPartnerTimeReq::FlowerShopEmployPartnerTimeReq(int time, int type)
    : FlowerShopStatusReq(APINameConst::FlowerShopEmployPartnerTime, {time, type}), time(time), type(type)
{
}

FlowerShopGetPartnerItemReq::FlowerShopGetPartnerItemReq(int index)
    : FlowerShopStatusReq(APINameConst::FlowerShopGetPartnerItem, {index}), index(index)
{
}
