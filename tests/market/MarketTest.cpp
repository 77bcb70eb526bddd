/*
 * Tests the rules of a player's shop on the market: levels, the state of its places, adverts, the
 * choice of offers, and the limits for count and price. The fixture fills the tables before it
 * enters the town, then loads an empty shop through Take. Tests load further records through the
 * same call, so a second Take shows how new data is merged into old. Time moves only when a test
 * sets the server's second, and the times in the records are given relative to now.
 */
#include <gtest/gtest.h>

#include "core/time/ServerTime.h"
#include "market/MarketCacheData.h"
#include "market/SelectedGoodsInfo.h"
#include "market/TradingSystemExpHelper.h"
#include "market/TradingSystemMarketUI.h"
#include "market/TradingSystemShopInfoHelper.h"
#include "tests/TestTown.h"

namespace {

constexpr int tulip = 40010001, daisy = 40010002, rose = 40010006;
constexpr int hall = 28150001, now = 1'000'000, day = 86400;
using State = TradingSystemSlotState;
using Slot = Vo::TransactionShopsSlot;

Module_item_defConfig Item(int id, int level)
{
  Module_item_defConfig row;
  row.itemDefId = id;
  row.unlockLv = level;
  return row;
}

class MarketTest : public testing::Test {
 protected:
  MarketTest()
  {
    ServerTime::Instance()->SetServerSecond(now);
    // The tests rely on these values: a single gem price of 5, an advert of 3600 s followed by
    // 7200 s of rest, and 100 as the experience limit of a day.
    town.tables.Add<Vd_building_tradeConfig>({{hall, 2, {5}, 1800, 7200, 3600, 0, 100, 1}});
    // The rows stand in the order 3, 1, 2, so code that takes the table's order for the order of
    // levels fails.
    town.tables.Add<Vd_building_trade_expConfig>({{3, 300, 8, "c"}, {1, 0, 4, "a"}, {2, 100, 6, "b"}});
    town.tables.Add<Module_item_defConfig>({Item(tulip, 2), Item(daisy, 7), Item(rose, 9)});
    town.Enter();
    TradingSystemShopInfoHelper::Instance()->Init({});
    Take(Shop());
  }

  static std::shared_ptr<Vo::TransactionShops> Shop(const std::map<int, Slot>& slots = {})
  {
    const auto shop = std::make_shared<Vo::TransactionShops>();
    shop->userId = 51;
    shop->shopLevel = 1;
    for (const auto& [place, slot] : slots) shop->columnList[place] = std::make_shared<Slot>(slot);
    return shop;
  }
  static Slot OnSale(int item) { return {0, item, 1, 0, 0, "", 0, 0, 10}; }
  // counted is the second from which the money can be taken. Before it the place is Clearing,
  // after it SoldNoGet.
  static Slot Sold(int item, int counted, int price = 10)
  {
    return {1, item, 1, 7, 3, "Ben", 2, counted, price};
  }
  void Take(const std::shared_ptr<Vo::TransactionShops>& record) { shop.Init(record, -1); }

  TestTown town;
  TradingSystemShopInfo shop;
};

TEST_F(MarketTest, KnowsTheLevelsInAnyOrderOfTheTable)
{
  const auto& levels = *TradingSystemExpHelper::Instance();
  // A level starts exactly at its experience: 99 is still level 1 and 100 is level 2. Beyond the
  // last row the highest level stays, and -1 belongs to no level.
  for (const auto& [experience, level] : {std::pair(0, 1), {99, 1}, {100, 2}, {5000, 3}, {-1, -1}})
    EXPECT_EQ(levels.GetShopLevel(experience), level) << experience;
  // The upper end of a level is where the next one starts. The last level has no next one and
  // gives its own 300.
  EXPECT_EQ(levels.GetShopLevelUpperExp(1), 100);
  EXPECT_EQ(levels.GetShopLevelUpperExp(3), 300);
  EXPECT_EQ(levels.GetShopLevelLowerExp(0), 0);
}

TEST_F(MarketTest, LimitsTheExperienceOfADay)
{
  shop.AddShopExp(90);
  shop.AddShopExp(30);
  // The limit is checked before adding, and the sum isn't cut down to it. At 90 the next 30 still
  // count in full and give 120, then these 30 are dropped. The next day they count again.
  shop.AddShopExp(30);
  EXPECT_EQ(shop.shopExp(), 120);
  EXPECT_EQ(shop.shopLevel(), 2);
  ServerTime::Instance()->SetServerSecond(now + day);
  shop.AddShopExp(30);
  EXPECT_EQ(shop.shopExp(), 150);
}

// A new record from the server must not undo what the player did meanwhile.
TEST_F(MarketTest, TakesInOnlyWhatOthersDid)
{
  Take(Shop({{1, Sold(tulip, now + 5)}, {2, OnSale(daisy)}}));
  const auto first = shop.GetSlotData(1);
  shop.shopData()->unlockNum = 1;
  Slot again = Sold(tulip, now + 5);
  again.bName = "Benjamin";
  Take(Shop({{1, again}, {3, Sold(rose, now + 9)}}));
  // This compares pointers: the slot is updated in place, so whoever holds it sees the new name.
  EXPECT_EQ(shop.GetSlotData(1), first);
  EXPECT_EQ(first->bName, "Benjamin");
  // The second record doesn't have place 2, but the player's own offer must stay.
  EXPECT_TRUE(shop.GetSlotData(2));
  EXPECT_EQ(shop.unlockSlotCountByGem(), 1);
  // The earlier of the two sales counts, now + 5 and not now + 9.
  EXPECT_EQ(shop.canGetMoneyTime(), now + 5);
}

TEST_F(MarketTest, ShowsTheStateOfEachPlace)
{
  Take(Shop({{1, OnSale(tulip)}, {2, Sold(tulip, now - 1)}, {3, Sold(tulip, now + 1)}}));
  // At level 1 four places are open. The fifth waits for the next level and the sixth for gems.
  const State states[] = {State::OnSaleNoSold, State::SoldNoGet,   State::Clearing,
                          State::Empty,        State::LevelUnlock, State::GemUnlock};
  for (int place = 1; place <= 6; place++) EXPECT_EQ(shop.GetSlotState(place), states[place - 1]) << place;
  // Only place 2 adds its price of 10, as the money of place 3 isn't due yet.
  EXPECT_EQ(shop.allMoneyCanGet(), 10);
  EXPECT_EQ(shop.GetFirstSlotCanGet(), shop.GetSlotData(2));
  shop.shopData()->shopLevel = 3;
  // Level 3 is the highest and opens eight places. No place waits for a level any more, so the
  // ninth is already one for gems.
  EXPECT_EQ(shop.GetSlotState(9), State::GemUnlock);
  shop.shopData()->unlockNum = 1;
  EXPECT_EQ(shop.gemCountToUnlockSlot(), 5) << "the table tells fewer prices than places";
  shop.shopData()->unlockNum = 2;
  // Both places for gems are open now, so there is nothing left to pay for.
  EXPECT_EQ(shop.gemCountToUnlockSlot(), 0);
}

TEST_F(MarketTest, RestsAfterAnAdvertThatRanOutUnseen)
{
  shop.PutAd();
  EXPECT_TRUE(shop.isInAdTime());
  ServerTime::Instance()->SetServerSecond(now + 4000);
  shop.UpdateAd();
  EXPECT_FALSE(shop.isInAdTime());
  // The rest is counted from the end of the advert at now + 3600, not from now + 4000, when
  // UpdateAd notices it.
  EXPECT_EQ(shop.adCDEndTime(), now + 3600 + 7200);
}

TEST_F(MarketTest, ListsTheBestOffersFirst)
{
  Take(Shop({{1, OnSale(tulip)}, {2, OnSale(daisy)}, {3, OnSale(tulip)}, {4, Sold(rose, now)}}));
  // What is on sale comes before what is sold, and a higher unlock level before a lower one: daisy
  // with 7, tulip with 2, then the sold rose despite its 9. Place 3 offers tulip again and is left
  // out.
  EXPECT_EQ(TradingSystemMarketUI::BestSlots(shop), (std::vector{2, 1, 4}));
}

TEST_F(MarketTest, KeepsAListForSomeMinutes)
{
  MarketCacheData list;
  EXPECT_TRUE(list.isExpired());
  // An empty list is kept for 30 s and one with a shop for 300 s. The last second still counts,
  // and one second later the list is gone.
  for (const auto& [shops, seconds] : {std::pair(0, 30), {1, 300}}) {
    ServerTime::Instance()->SetServerSecond(now);
    list.SetmarketData(MarketCacheData::Shops(static_cast<size_t>(shops)));
    ServerTime::Instance()->SetServerSecond(now + seconds);
    EXPECT_TRUE(list.marketData());
    ServerTime::Instance()->SetServerSecond(now + seconds + 1);
    EXPECT_FALSE(list.marketData());
  }
}

TEST_F(MarketTest, LimitsWhatIsOffered)
{
  SelectedGoodsInfo goods;
  EXPECT_EQ(goods.itemDefId(), -1);
  goods.itemInfo = std::make_shared<ItemInfo>(tulip, nullptr);
  goods.itemInfo->moduleItem = std::make_shared<Vo::ModuleItem>(Vo::ModuleItem{51, tulip, 9, 0});
  goods.SetminCount(1);
  goods.SetmaxCount(5);
  goods.minPrice = 10;
  goods.maxPrice = 20;
  EXPECT_EQ(goods.defalutCount(), 4);
  EXPECT_EQ(goods.averagePrice(), 15);
  // The highest total is the count times the highest price, 4 * 20 = 80.
  EXPECT_EQ(goods.ClampTotalPrice(1000, 4), 80);
  // The first flag shuts out the upper end of the range and the second one the lower end, so 5 and
  // 1 fail here although both are valid counts.
  EXPECT_FALSE(goods.IsInCountRange(5, true, false));
  EXPECT_FALSE(goods.IsInCountRange(1, false, true));
  EXPECT_TRUE(goods.IsInCountRange(3, false, false));
  goods.itemInfo->moduleItem->count = 0;
  // What the player owns outweighs the minimum: with none left the count is 0, though minCount is
  // 1.
  EXPECT_EQ(goods.ClampCount(3), 0);
}

}  // namespace
