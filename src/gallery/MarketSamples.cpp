/*
 * Fills the trading windows with an invented shop that belongs to the current player. Stall hands
 * its record to TradingSystemShopInfoHelper before the window opens, while Offer and TakeBack need
 * no shop and only pass an OpenParam. List reuses Stall and then taps a button to reach another
 * view of the same window.
 */
#include "core/time/Defer.h"
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "gallery/Finger.h"
#include "gallery/Ids.h"
#include "gallery/Samples.h"
#include "items/town/UserDataManager.h"
#include "market/TradingSystemOffShelveUI.h"
#include "market/TradingSystemSellGoodsUI.h"
#include "market/TradingSystemShopInfoHelper.h"
#include "market/TradingSystemUI.h"

namespace {

constexpr int coins = 11000001;
constexpr int honey = 42020001, posy = 43010001;

// The buyer's name decides the state. Without one, the first value and the time are 0 and
// countedIn is ignored; with one, the first value is 1 and the time lies countedIn seconds from
// now, or in the past if it is negative.
std::shared_ptr<Vo::TransactionShopsSlot> Goods(int item, int count, int price, int countedIn = 0,
                                                const std::string& buyer = "", int head = 3, int level = 14)
{
  return std::make_shared<Vo::TransactionShopsSlot>(
      Vo::TransactionShopsSlot{buyer.empty() ? 0 : 1, item, count, 1004, level, buyer, head,
                               buyer.empty() ? 0 : ServerTime::Now() + countedIn, price});
}

// The player's own shop, with places in all states.
Args Stall(int advertise)
{
  const auto shop = std::make_shared<Vo::TransactionShops>();
  const UserDataManager& owner = *UserDataManager::Instance();
  shop->userId = owner.user->userId;
  shop->userName = owner.verdaniaInfo->info;
  shop->userHead = 1;
  shop->userLevel = owner.UserLevel();
  shop->shopLevel = 2;
  shop->shopExp = 1260;
  shop->advertise = advertise;
  shop->beginAd = advertise ? ServerTime::Now() - 600 : 0;
  shop->columnList["1"] = Goods(rose, 8, 240);
  // The time of this sale passed 100 seconds ago, while that of place 4 is still 760 seconds
  // ahead.
  shop->columnList["2"] = Goods(rose, 8, 310, -100, "Fernwick");
  shop->columnList["3"] = Goods(honey, 3, 195);
  shop->columnList["4"] = Goods(honey, 3, 180, 760, "Larkspur", 7, 21);
  shop->columnList["5"] = Goods(posy, 5, 150);
  TradingSystemShopInfoHelper::Instance()->Init({});
  // Init comes first, so that the helper starts from an empty argument and then receives this
  // shop.
  TradingSystemShopInfoHelper::Instance()->UpdateShopInfo(shop, -1);
  const auto param = std::make_shared<TradingSystemUI::OpenParam>();
  param->forceUpdate = false;
  return {param};
}

Args Offer()
{
  // The Args hold the pointer as its base type, although the object is a
  // TradingSystemSellGoodsUI::OpenParam.
  return {std::static_pointer_cast<SelectDepotItemUI::OpenParam>(
      std::make_shared<TradingSystemSellGoodsUI::OpenParam>())};
}

Args TakeBack()
{
  const auto param = std::make_shared<TradingSystemOffShelveUI::OpenParam>();
  param->itemInfo = {.itemDefId = rose, .count = 8};
  param->priceInfo = {.itemDefId = coins, .count = 240};
  param->costCount = 1;
  return {param};
}

Args List()
{
  // The tap has to wait, since the window can open only after this function has returned its Args.
  Defer::Seconds(0.5f, [] { Finger::Tap("UI Root/TradingSystemUI/Frame/Market"); });
  return Stall(0);
}

REGISTER Samples{{WindowName::TradingSystemUI, [] { return Stall(0); }},
                 {WindowName::TradingSystemUI, [] { return Stall(1); }, "advertising"},
                 {WindowName::TradingSystemUI, List, "list", 3},
                 {WindowName::TradingSystemSellGoodsUI, Offer},
                 {WindowName::TradingSystemOffShelveUI, TakeBack}};

}  // namespace
