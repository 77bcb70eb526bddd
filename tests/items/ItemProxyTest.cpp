/*
 * Checks how many of an item the player owns, how many may stand in the town, and what items,
 * offers and skipped waiting times cost. Each test fills the config tables of a TestTown and calls
 * Enter() before it asks the proxies. Entering again builds the items anew from the town's data,
 * so a test that changes that data has to enter once more.
 */
#include "config/data/buildings.h"
#include "config/data/ground.h"
#include "config/data/items.h"
#include "config/data/player.h"
#include "items/goods/ItemProxy.h"

#include <gtest/gtest.h>

#include <limits>

#include "core/time/ServerTime.h"
#include "items/goods/GemSpeedupProxy.h"
#include "items/goods/ItemLogsProxy.h"
#include "items/goods/Module_item_storeConfigX.h"
#include "tests/TestTown.h"

namespace {

constexpr int tulip = 40010001, stand = 28120001, widerStand = 28120002, field = 21010001;

Module_item_defConfig Item(int id, double quickBuyCost = 0)
{
  Module_item_defConfig row;
  row.itemDefId = id;
  row.quickBuyCost = quickBuyCost;
  return row;
}

TEST(ItemProxy, CountsWhatIsOwned)
{
  TestTown town;
  town.tables.Add<Module_item_defConfig>({Item(tulip), Item(stand)});
  town.Own(stand, 2);
  town.Own(49990001, 7);
  town.Enter();
  auto* items = ItemProxy::Instance();
  const auto info = items->GetItemInfo(tulip);
  // The same object comes back each time, so the info held here follows the later changes of the
  // count.
  EXPECT_EQ(info, items->GetItemInfo(tulip));
  EXPECT_TRUE(items->AddItem(tulip, 3));
  EXPECT_EQ(info->itemCount(), 3);
  // Taking 4 of 3 is refused as a whole; the next line still finds all 3.
  EXPECT_FALSE(items->ReduceItem(tulip, 4));
  EXPECT_TRUE(items->ReduceItem(tulip, 2));
  EXPECT_EQ(items->GetItemCount(tulip), 1);
  EXPECT_FALSE(items->AddItem(tulip, -5));
  EXPECT_FALSE(items->ReduceItem(tulip, -5));
  EXPECT_EQ(items->GetItemCount(tulip), 1);
  // One tulip is left, so the sum would overflow an int; the count stops at the maximum instead.
  EXPECT_TRUE(items->AddItem(tulip, std::numeric_limits<int>::max()));
  EXPECT_EQ(items->GetItemCount(tulip), std::numeric_limits<int>::max());

  EXPECT_EQ(items->ModuleItemList.size(), 3u);  // including the unknown one
  // An owned item without a definition stays in the list but can't be looked up or added to.
  EXPECT_FALSE(items->GetItemInfo(49990001));
  EXPECT_FALSE(items->AddItem(49990001, 1));
  EXPECT_EQ(items->FindAll([](const auto& row) { return row.itemDefId == stand; }).at(0)->itemCount(), 2);

  // The town owns no tulips, so what was added above is gone, and the old info no longer belongs
  // to the proxy.
  town.Enter();
  EXPECT_NE(info, items->GetItemInfo(tulip));
  EXPECT_EQ(items->GetItemCount(tulip), 0);
}

TEST(ItemProxy, LimitsWhatMayStand)
{
  TestTown town;
  town.tables.Add<Module_item_defConfig>({Item(stand), Item(widerStand)});
  Vd_buildingConfig row;
  row.buildingDefId = stand;
  // The keys are levels as text and in no order: 2 stands from level 1, 4 from level 5. Level 4
  // therefore allows 2, and level 0 none.
  row.limits = {{"5", 4}, {"1", 2}};
  town.tables.Add<Vd_buildingConfig>({row});
  // The row with the highest level reached counts, not the last one or the largest number: levels
  // 4 and 9 both take the 9 of level 3.
  town.tables.Add<Vd_plant_fieldcountConfig>({{1, 6}, {3, 9}, {2, 12}});
  town.Own(stand, 2);
  for (const auto& [level, stands, fields] : {std::tuple{0, 0, 0}, {4, 2, 9}, {9, 4, 9}}) {
    town.ack.profile->level = level;
    town.Enter();
    EXPECT_EQ(ItemProxy::Instance()->GetRealTimeOwnLimit(stand), stands);
    EXPECT_EQ(ItemProxy::Instance()->GetRealTimeOwnLimit(field), fields);
    EXPECT_EQ(ItemProxy::Instance()->GetRealTimeOwnLimit(widerStand), 0);
  }
  EXPECT_EQ(ItemProxy::Instance()->GetCurrentCount(stand, true), 2);
  town.Place(widerStand, {5, 5});
  town.Enter();
  // The placed stand is another item, but with true it still lowers the count of this one from 2
  // to 1.
  EXPECT_EQ(ItemProxy::Instance()->GetCurrentCount(stand, true), 1);
  EXPECT_EQ(ItemProxy::Instance()->GetCurrentCount(stand, false), 2);
}

TEST(Prices, AreWholeAndDontRiseByRounding)
{
  TestTown town;
  town.tables.Add<Module_item_defConfig>({Item(tulip, 1.5), Item(stand, 1.1)});
  town.tables.Add<Vd_game_speedupConfig>(
      {{901, {{"0", 1}, {"\"60\"", 3}, {"600", 10}}}, {902, {{"600", 10}, {"0", 1}}}, {903, {{"", 5}}}});
  town.Enter();
  auto* items = ItemProxy::Instance();
  // 3 * 1.5 = 4.5 is rounded up to 5.
  EXPECT_EQ(items->QuickBuyNeedMoney(tulip, 3), 5);
  // As doubles, 50 * 1.1 is slightly more than 55, and plain rounding up would ask for 56.
  EXPECT_EQ(items->QuickBuyNeedMoney(stand, 50), 55);
  EXPECT_EQ(items->QuickBuyNeedMoney(stand, -1), 0);
  EXPECT_EQ(items->QuickBuyNeedMoney(49990001, 1), 0);

  Module_item_storeConfig offer;
  offer.itemDefId = stand;
  offer.priceBase = 100;
  offer.priceRiseRate = 20;
  const auto price = [&] { return Module_item_storeConfigX::GetRealTimePrice(&offer); };
  const auto tried = [&] { return Module_item_storeConfigX::GetFakeRealTimePrice(&offer); };
  EXPECT_EQ(price(), 100);
  ItemLogsProxy::Instance()->AddLog(stand, 4);
  // Each logged purchase adds the rise rate: 100 + 4 * 20 = 180. The fake log below adds another
  // 20 to the tried price only.
  EXPECT_EQ(price(), 180);
  ItemLogsProxy::Instance()->AddFakeLog(stand, 1);
  EXPECT_EQ(tried(), 200);
  EXPECT_EQ(price(), 180);
  ItemLogsProxy::Instance()->ClearFakeLogs();
  EXPECT_EQ(tried(), 180);

  ServerTime::Instance()->SetServerSecond(1000);
  offer.discount = 0.55;
  offer.discountStart = "1000";
  offer.discountEnd = "soon";
  // An end that can't be read as a time turns the discount off.
  EXPECT_EQ(price(), 180);
  offer.discountEnd = "1000";
  // Start and end both belong to the discount, so it holds for this one second: 180 * 0.55 = 99.
  EXPECT_EQ(price(), 99);
  ServerTime::Instance()->SetServerSecond(1001);
  EXPECT_EQ(price(), 180);

  const auto skip = [](int coolDown, int seconds) {
    return GemSpeedupProxy::Instance()->GetGemSpeedupInfo(coolDown)->GetCost(seconds);
  };
  // In 901, 59 seconds only reach the row for 0 and 60 reach the next, whose key is read despite
  // its quotes. In 902 the row for 0 stands last and is reached as well, so it decides and 700
  // seconds cost 1.
  for (const auto& [coolDown, seconds, cost] : {std::tuple{901, 59, 1},
                                                {901, 60, 3},
                                                {901, 4000, 10},
                                                {901, -1, 0},
                                                {902, 700, 1},
                                                {903, 9, 0},
                                                {999, 9, 0}}) {
    EXPECT_EQ(skip(coolDown, seconds), cost) << coolDown << " " << seconds;
  }
}

}  // namespace
