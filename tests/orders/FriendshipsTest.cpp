/*
 * Checks the friendship with a special building and the daily limit of its orders. SetUp loads
 * small tables first and then clears FunctionalBuildingProxy, a singleton, and each test hands it
 * a GameInitAck in the place of the server's. The records are shared with the proxy, so a test can
 * change the one it kept and read the effect through the proxy.
 */
#include <gtest/gtest.h>

#include "config/data/buildings.h"
#include "config/data/constants.h"
#include "config/data/orders.h"
#include "core/time/ServerTime.h"
#include "net/GameInitAck.h"
#include "net/records/orders.h"
#include "net/records/profile.h"
#include "orders/houses/FunctionalBuildingProxy.h"
#include "tests/config/GameData.h"

namespace {

constexpr int now = 1000, clara = 15000001, cafe = 28160001, wish = 21, next = 22;
constexpr const char* coins = "721111000001";

class FriendshipsTest : public testing::Test {
 protected:
  void SetUp() override
  {
    ServerTime::Instance()->SetServerSecond(now);
    Vd_building_specialConfig house;
    house.friendlyType = clara;
    house.buildingDefIds = {cafe};
    // The numbers are the points at which a level is reached. Those with -1 can't be reached, so
    // the highest level here is 2.
    house.friendLevels = {{"1", 40}, {"2", 120}, {"3", -1}, {"4", -1}, {"5", -1}};
    // The keys are friendship levels: at level 0 the house gives orders of type wish, from level 1
    // on those of type next.
    house.orderTypes = {{"0", wish}, {"1", next}};
    house.friendLevelUpReward_1s = {{coins, 5}, {"", 0}};
    house.coolDownId = -1;
    Vd_gameConfig constants;
    constants.specialOrderDailyLimits = {{"21", 5}};
    // The keys count the resets of a day. There is no price for the second, so it costs as much as
    // the first: 10, 10, then 30.
    constants.specialOrderDailyResetPrices = {{"1", 10}, {"3", 30}};
    Vd_orderConfig letter;
    letter.orderId = 201;
    letter.orderType = wish;
    GameData().Add(std::vector{house}).Add(std::vector{constants}).Add(std::vector{letter}).Use();
    FunctionalBuildingProxy::Instance()->NewOrClear();
  }
  // An empty town takes the place of this one, so that later tests don't find its records.
  void TearDown() override { FunctionalBuildingProxy::Instance()->Init({}); }
};

TEST_F(FriendshipsTest, TellsHowFarAFriendshipIs)
{
  FunctionalBuildingProxy* const proxy = FunctionalBuildingProxy::Instance();
  GameInitAck town;
  const auto record = std::make_shared<Vo::OrderBuildingFriendship>();
  town.orderBuildingFriendshipList = {{std::to_string(clara), record}};
  town.orderList = {{"21", std::make_shared<Vo::Order>(Vo::Order{1, wish, 201, {}, {{coins, 3}}, {}, 0})}};
  proxy->Init(town);
  const auto info = proxy->GetFunctionalBuildingInfo(cafe);
  ASSERT_TRUE(info->orderInfo());
  const struct {
    int points, level, next;
    float rate;
  } cases[] = {{0, 0, 40, 0}, {10, 0, 40, 0.25f}, {40, 1, 120, 0}, {80, 1, 120, 0.5f}, {500, 2, 120, 0}};
  // The rate is the way from the last level to the next: 80 points are (80 - 40) / (120 - 40) =
  // 0.5. Exactly 40 points are already level 1 with a rate of 0. At the highest level the rate
  // stays 0 and the next points stay 120.
  for (const auto& [points, level, nextPoints, rate] : cases) {
    record->friendshipExp = points;
    const auto progress = info->GetCurrentProgress();
    EXPECT_EQ(progress->maxLevel, 2);
    EXPECT_EQ(progress->currLevel, level) << points;
    EXPECT_EQ(progress->nextPoints, nextPoints) << points;
    EXPECT_FLOAT_EQ(progress->currPointsRate, rate) << points;
  }
  record->friendshipExp = 30;
  // 30 + 10 reaches the 40 of level 1, which also changes the order type and opens a reward. The
  // entry in rewardRecord closes it again.
  proxy->AddFriendshipExp(clara, 10);
  EXPECT_EQ(record->friendshipLevel, 1);
  EXPECT_EQ(info->GetOrderType(), next);
  EXPECT_TRUE(info->CanGetRewards());
  record->rewardRecord["1"] = now;
  EXPECT_FALSE(info->CanGetRewards());
  EXPECT_EQ(info->GetGemSpeedUpCost(100), -1);
}

TEST_F(FriendshipsTest, SellsMoreWishesADay)
{
  FunctionalBuildingProxy* const proxy = FunctionalBuildingProxy::Instance();
  GameInitAck town;
  const auto info = std::make_shared<Vo::ModuleProfileInfo>();
  // The count comes as text, and "x" is no order type. The reading has to cope with both and still
  // find five finished orders.
  info->info = R"({"21":"5","x":1})";
  town.profileInfoList = {{"12", info}};
  proxy->Init(town);
  EXPECT_TRUE(proxy->IsReachCountUpperLimit(wish));
  EXPECT_EQ(proxy->GetCostForOrderResetCount(wish), 10);
  proxy->AddOrderFinishedResetCount(wish);
  EXPECT_FALSE(proxy->IsReachCountUpperLimit(wish));
  EXPECT_EQ(proxy->GetCostForOrderResetCount(wish), 10);
  // A reset allows the full number again, so it takes five more orders to reach the limit.
  for (int i = 0; i < 5; i++) proxy->AddOrderFinishedCount(wish);
  EXPECT_TRUE(proxy->IsReachCountUpperLimit(wish));
  proxy->AddOrderFinishedResetCount(wish);
  EXPECT_EQ(proxy->GetCostForOrderResetCount(wish), 30);
  EXPECT_FALSE(proxy->IsReachCountUpperLimit(next));  // there is no limit
}

}  // namespace
