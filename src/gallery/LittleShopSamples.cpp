/*
 * Builds invented shop and partner records, loads them into the shared FlowerLittleShopProxy and
 * returns the Args that open a window on them. Most of what a window shows comes from the proxy
 * and not from its Args, so a later sample replaces the records that an earlier one loaded.
 */
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "gallery/Ids.h"
#include "gallery/Samples.h"
#include "net/records/littleShop.h"
#include "stall/FlowerLittleShopProxy.h"
#include "stall/FlowerLittleShopSelectItemUI.h"
#include "stall/FlowerLittleShopUI.h"

namespace {

constexpr int partnerId = 99010021;
constexpr int64_t inCoins = 741111000001;

Args LittleStall(int goods, int bought, int friends)
{
  const int lucky = 1;
  const auto stall = std::make_shared<Vo::FlowerShop>();
  stall->lastTime = ServerTime::Now() - 3000;
  stall->costCount = bought;
  stall->friendCount = friends;
  for (int i = 0; i < goods; i++) {
    // Keys start at 0 and item ids run on from tulip. Only key 1 has true as its last value, so
    // even a stall with 3 goods shows both cases.
    stall->flowerItemList[i] =
        std::make_shared<Vo::FlowerItemList>(Vo::FlowerItemList{tulip + i, lucky, 3, inCoins, 30, i == 1});
  }
  const auto& shop = FlowerLittleShopProxy::Instance()->shopData;
  shop->InitShopConfig(0);
  shop->InitShopData(stall);
  return {FlowerLittleShopUI::SubUIType::Shop};
}

// Both times count in seconds from now: -1 gives a time that has just passed, 7000 one that is
// almost two hours away.
Args Partner(int hiredFor, int restsFor, const std::vector<int>& brought = {})
{
  const auto partner = std::make_shared<Vo::PartnerShop>();
  partner->partnerId = partnerId;
  partner->expireTime = ServerTime::Now() + hiredFor;
  partner->partnerCd = ServerTime::Now() + restsFor;
  partner->isFreeMode = 1;
  for (const int item : brought) {
    // The size before the insertion plus one gives the keys 1, 2, 3, so three equal items stay
    // three entries, with 120, 240 and 360 as their fourth value.
    const int count = static_cast<int>(partner->partnerItemList.size()) + 1;
    partner->partnerItemList[count] = std::make_shared<Vo::PartnerItemList>(
        Vo::PartnerItemList{item, count, inCoins, count * 120, count == 1});
  }
  FlowerLittleShopProxy::Instance()->partnerData->InitData(partner);
  return {FlowerLittleShopUI::SubUIType::Partner};
}

Args Choice()
{
  // Called only for what it loads into the proxy. It must come before GetValidItems, which reads
  // partnerData.
  Partner(day, 0);
  const auto param = std::make_shared<FlowerLittleShopSelectItemUI::OpenParam>();
  param->listItems = FlowerLittleShopProxy::Instance()->partnerData->GetValidItems();
  param->onlySpecifyItemList = true;
  return {std::static_pointer_cast<SelectDepotItemUI::OpenParam>(param)};
}

REGISTER Samples{
    {WindowName::FlowerLittleShopUI, [] { return LittleStall(3, 0, 0); }},
    {WindowName::FlowerLittleShopUI, [] { return LittleStall(9, 3, 3); }, "full"},
    {WindowName::FlowerLittleShopHireUI, [] { return Partner(day, 0); }},
    {WindowName::FlowerLittleShopHireUI, [] { return Partner(-1, 0); }, "for hire"},
    {WindowName::FlowerLittleShopHireUI, [] { return Partner(day, 7000); }, "resting"},
    {WindowName::FlowerLittleShopHireUI,
     [] {
       return Partner(day, 0, {42170002, 42170002, 42170002});
     },
     "back again"},
    {WindowName::FlowerLittleShopSelectItemUI, Choice},
};

}  // namespace
