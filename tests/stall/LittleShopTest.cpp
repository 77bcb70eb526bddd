/*
 * Checks the data behind a little shop: the goods and counters of the stall, and the state, goods
 * and hiring offers of the partner. The fixture stops at a fixed server second and fills the
 * config tables; each test then feeds records, as the server would send them, to InitShopData or
 * InitData and asks the getters. What they tell comes from the record, the tables and the clock
 * together, so times are written relative to now.
 */
#include <gtest/gtest.h>

#include <limits>

#include "config/data/buildings.h"
#include "config/data/items.h"
#include "core/time/ServerTime.h"
#include "net/records/littleShop.h"
#include "stall/FlowerLittleShopProxy.h"
#include "tests/TestTown.h"

namespace {

constexpr int tulip = 40010001, daisy = 40010002, now = 100'000, day = 86400;
// Long ids carry the item id in their last eight digits: 741111000001 stands for 11000001, and the
// lucky goods' 720140010002 for the daisy, 40010002.
constexpr int64_t inCoins = 741111000001;
using State = FlowerLittleShopPartnerData::PartnerState;

Module_item_defConfig Item(int id, int level = 1)
{
  Module_item_defConfig row;
  row.itemDefId = id;
  row.unlockLv = level;
  return row;
}

class LittleShopTest : public testing::Test {
 protected:
  LittleShopTest()
  {
    ServerTime::Instance()->SetServerSecond(now);
    Vd_building_stallConfig stall;
    stall.counterBase = 3;
    stall.counterBuyLimit = 3;
    stall.counterBuyCosts = {10, 20};
    stall.counterFriendLimit = 1;
    stall.counterFriendRequires = {2};
    stall.refreshCd = 100;
    town.tables.Add<Vd_building_stallConfig>({stall});
    town.tables.Add<Module_item_defConfig>({Item(tulip), Item(daisy, 5)});
    // Of these three only the tulip may be offered: the daisy needs level 5, and 49990001 has no
    // row in the item table.
    town.tables.Add<Vd_item_tradeConfig>({{daisy}, {49990001}, {tulip}});
    Vd_item_lucky_goodsConfig lucky;
    lucky.luckyGoodsId = 7;
    lucky.itemId = "720140010002";
    lucky.count = 5;
    lucky.moneyType = "741010000001";
    lucky.cost = 4;
    lucky.discount = 0.1;
    town.tables.Add<Vd_item_lucky_goodsConfig>({lucky});
    // The records name partner 2, so taking simply the first row would give one without prices or
    // dialogues.
    Vd_building_stall_partnerConfig other, partner;
    other.partnerId = "1";
    partner.partnerId = "2";
    // The keys are lengths in seconds. "soon" is no number and is dropped, but discounts still go
    // by the original position, so the offer of three days gets 0.3 and not 0.1.
    partner.prices = {{"soon", 1}, {std::to_string(3 * day), 25}};
    partner.discounts = {0.1, 0.3};
    partner.couponId = "740118000003";
    partner.couponCosts = {{"100000", 2}};
    partner.partnerCd = 50;
    partner.dialogues = {"trial", "active", "rest", "hire me"};
    town.tables.Add<Vd_building_stall_partnerConfig>({other, partner});
    town.Enter();
  }

  using Goods = std::vector<std::pair<std::string, Vo::FlowerItemList>>;
  static std::shared_ptr<Vo::FlowerShop> Stall(const Goods& goods, int lastTime = now)
  {
    auto stall = std::make_shared<Vo::FlowerShop>();
    stall->lastTime = lastTime;
    for (const auto& [key, entry] : goods)
      stall->flowerItemList[key] = std::make_shared<Vo::FlowerItemList>(entry);
    return stall;
  }
  static std::shared_ptr<Vo::PartnerShop> Partner(int expireTime, int partnerCd, int isFreeMode)
  {
    auto partner = std::make_shared<Vo::PartnerShop>();
    partner->partnerId = 2;
    partner->expireTime = expireTime;
    partner->partnerCd = partnerCd;
    partner->isFreeMode = isFreeMode;
    return partner;
  }

  TestTown town;
  FlowerLittleShopData shop;
  FlowerLittleShopPartnerData partner;
};

}  // namespace

// While the player buys, an older answer may still arrive. It must not offer the sold goods again.
TEST_F(LittleShopTest, KeepsWhatWasSoldUntilOtherGoodsCome)
{
  // "b" stands before "a" to show that the order of the reply is kept. The second entry names only
  // lucky goods 7; its item, count and price come from the table.
  const Goods goods = {{"b", {tulip, 0, 3, inCoins, 27, 0}}, {"a", {7, 1, 0, 0, 0, 0}}};
  shop.InitShopConfig(0);
  shop.InitShopData(Stall(goods));
  ASSERT_EQ(shop.goodsList().size(), 2u);
  EXPECT_EQ(shop.goodsList()[0].itemDefId(), tulip);
  EXPECT_EQ(shop.goodsList()[0].costId(), 11000001);
  EXPECT_EQ(shop.goodsList()[0].costCount(), 27);
  EXPECT_EQ(shop.goodsList()[1].itemDefId(), daisy);  // from the table
  EXPECT_EQ(shop.goodsList()[1].itemCount(), 5);
  EXPECT_EQ(shop.goodsList()[1].costId(), 10000001);
  EXPECT_EQ(shop.goodsList()[1].discount(), 0.1);

  shop.goodsList()[0].SoldOut();
  // It has the same lastTime as before, so it belongs to the same sale and the local mark has to
  // survive it.
  auto answer = Stall(goods);
  answer->costCount = 1;
  shop.InitShopData(answer);
  EXPECT_TRUE(shop.goodsList()[0].isSold());
  EXPECT_FALSE(shop.goodsList()[1].isSold());
  // Three counters from the settings and one that was bought.
  EXPECT_EQ(shop.totalUnlockSlotCount(), 4);

  Goods more = goods;
  more.push_back({"c", {daisy, 0, 1, inCoins, 9, 0}});
  more[0].second.status = 1;  // the server knows of the purchase now
  shop.InitShopData(Stall(more));
  EXPECT_EQ(shop.goodsList().size(), 3u);
  EXPECT_TRUE(shop.goodsList()[0].isSold());

  // A later lastTime means a new sale, so the old mark no longer counts.
  shop.InitShopData(Stall(goods, now + 1));
  EXPECT_FALSE(shop.goodsList()[0].isSold());
}

TEST_F(LittleShopTest, TellsWhatTheNextCounterTakes)
{
  EXPECT_EQ(shop.leftDiamondUnlockSlotCount(), 0);  // no settings yet
  shop.InitShopConfig(0);
  auto stall = Stall({});
  shop.InitShopData(stall);
  // After the listed costs, 10 and 20, the last one is repeated. What is left is the limit of 3
  // less those bought.
  for (const auto& [bought, price, left] : {std::tuple{0, 10, 3}, {1, 20, 2}, {2, 20, 1}, {3, 20, 0}}) {
    // The shop shares this record, so the getters see the change without another InitShopData.
    stall->costCount = bought;
    EXPECT_EQ(shop.currentDiamondCountForUnlock(), price);
    EXPECT_EQ(shop.leftDiamondUnlockSlotCount(), left);
  }
  EXPECT_EQ(shop.leftNeedFriendCountForUnlock(), 2);
  EXPECT_EQ(shop.leftRefreshTime(), 100);
  // Adding the 100 seconds of refreshCd to this would overflow an int, so the sum has to be made
  // in a wider type.
  shop.InitShopData(Stall({}, std::numeric_limits<int>::max()));  // the server may send any time
  EXPECT_GT(shop.leftRefreshTime(), 100);
}

TEST_F(LittleShopTest, CallsOutUntilThePlayerHasLooked)
{
  shop.InitShopData(Stall({}));
  EXPECT_FALSE(shop.hasClickedForCurrentSale());
  shop.ClickForCurrentSale();
  EXPECT_TRUE(shop.hasClickedForCurrentSale());
  // The look is tied to the time of the sale, so a sale with another lastTime calls out again.
  shop.InitShopData(Stall({}, now + 5));
  EXPECT_FALSE(shop.hasClickedForCurrentSale());
}

TEST_F(LittleShopTest, KnowsWhatThePartnerIsAbout)
{
  EXPECT_EQ(partner.currentState(), State::CD);  // the server hasn't sent any data about him
  struct Case {
    int expireTime, partnerCd, isFreeMode;
    State state;
  };
  // A rest that lasts beyond now wins over a hire that is still running. Both times are over once
  // now reaches them: partnerCd equal to now is no rest, and expireTime equal to now is no hire.
  for (const Case& one : {Case{now + 1, now, 0, State::Trial},
                          {now + 1, now, 1, State::Active},
                          {now + 1, now + 1, 1, State::CD},
                          {now, now, 0, State::Inactive}}) {
    partner.InitData(Partner(one.expireTime, one.partnerCd, one.isFreeMode));
    EXPECT_EQ(partner.currentState(), one.state);
  }
  EXPECT_EQ(partner.GetCurrentDialogue(), "hire me");

  auto record = Partner(now + 1, 0, 1);
  for (const char* key : {"1", "2"})
    record->partnerItemList[key] =
        std::make_shared<Vo::PartnerItemList>(Vo::PartnerItemList{tulip, 2, inCoins, 12, 0});
  partner.InitData(record);
  EXPECT_TRUE(partner.canAccept());
  EXPECT_FALSE(partner.canSearchItem());
  EXPECT_EQ(partner.GetCurrentDialogue(), "");  // he has nothing to say about that
  // Taken by reference, since a copy would leave the partner's own goods unsold. He can search
  // again once nothing is left to buy.
  for (auto& slot : partner.goodsList()) slot.SoldOut();
  EXPECT_TRUE(partner.canSearchItem());
  partner.ResetCDTime();
  EXPECT_EQ(partner.currentState(), State::CD);
  // The rest starts from the server's clock and takes the 50 seconds of partnerCd in the table.
  EXPECT_EQ(partner.partnerCd(), now + 50);
}

TEST_F(LittleShopTest, OffersThePartnerForGemsThenForCoupons)
{
  partner.InitData(Partner(0, 0, 1));
  const auto& offers = partner.listBuyData();
  ASSERT_EQ(offers.size(), 2u);  // one offer has no time, so it is left out
  EXPECT_EQ(offers[0].dayTime(), 3);
  EXPECT_EQ(offers[0].costDefId(), 10000001);
  EXPECT_EQ(offers[0].discount, 0.3);
  // 100000 seconds are a little more than a day of 86400 and are told as one day.
  EXPECT_EQ(offers[1].dayTime(), 1);
  EXPECT_EQ(offers[1].costDefId(), 18000003);
  // The state changes at once, without another record from the server.
  partner.ResetExpiredTime(3 * day, 1);
  EXPECT_EQ(partner.currentState(), State::Active);
}

// The player can send the partner only for things that are known and open.
TEST_F(LittleShopTest, SendsThePartnerForWhatThePlayerKnows)
{
  const auto items = partner.GetValidItems();
  ASSERT_EQ(items.size(), 1u);
  EXPECT_EQ(items[0]->itemDefId, tulip);
}
