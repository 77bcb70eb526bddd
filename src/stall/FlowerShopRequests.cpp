#include "stall/FlowerShopRequests.h"

#include "net/APINameConst.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(FlowerShopGetShopInfoAck, flowerShop)
REFLECT_RECORD(FlowerShopGetPartnerInfoAck, partnerShop)

void FlowerShopStatusReq::Sucess(const Value& value)
{
  if (!IsDone(value)) return Fail(0, "");
  OnSuccessCallback(true);
}

FlowerShopGetShopInfoReq::FlowerShopGetShopInfoReq(int friendCount)
    : FlowerShopReq(APINameConst::FlowerShopGetShopInfo, {friendCount}), friendCount(friendCount)
{
}

FlowerShopBuyItemReq::FlowerShopBuyItemReq(int index)
    : FlowerShopStatusReq(APINameConst::FlowerShopBuyItem, {index}), index(index)
{
}

FlowerShopBuyCounterReq::FlowerShopBuyCounterReq() : FlowerShopReq(APINameConst::FlowerShopBuyCounter)
{
}

FlowerShopFlushCounterReq::FlowerShopFlushCounterReq() : FlowerShopReq(APINameConst::FlowerShopFlushCounter)
{
}

FlowerShopGetPartnerInfoReq::FlowerShopGetPartnerInfoReq()
    : FlowerShopReq(APINameConst::FlowerShopGetPartnerInfo)
{
}

FlowerShopPartnerReq::FlowerShopPartnerReq(const std::vector<int>& itemList)
    : FlowerShopReq(APINameConst::FlowerShopPartner, {itemList}), itemList(itemList)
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
