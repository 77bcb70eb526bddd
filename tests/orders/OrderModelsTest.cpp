#include <gtest/gtest.h>

#include "config/data/buildings.h"
#include "config/data/constants.h"
#include "config/data/orders.h"
#include "core/ServerTime.h"
#include "net/GameInitAck.h"
#include "net/records/orders.h"
#include "net/records/profile.h"
#include "orders/FunctionalBuildingProxy.h"
#include "orders/OrderProxy.h"
#include "tests/config/GameData.h"

namespace {

constexpr int letters = 16020001, now = 1000, clara = 15000001, cafe = 28160001, wish = 21, next = 22;
constexpr const char* coins = "721111000001";

class OrderModelsTest : public testing::Test {
 protected:
  void SetUp() override
  {
    ServerTime::Instance()->SetServerSecond(now);
    Vd_order_boardConfig board;
    board.orderBoardId = letters;
    board.slotIdss = {1, 2, 3};
    board.coolDownIds = {7};
    board.orderUpgradeCount = 3;
    board.orderBonusRate = 1.5;
    Vd_building_specialConfig house;
    house.friendlyType = clara;
    house.buildingDefIds = {cafe};
    house.friendLevels = {{"1", 40}, {"2", 120}, {"3", -1}, {"4", -1}, {"5", -1}};
    house.orderTypes = {{"0", wish}, {"1", next}};
    house.friendLevelUpReward_1s = {{coins, 5}, {"", 0}};
    house.coolDownId = -1;
    Vd_gameConfig constants;
    constants.specialOrderDailyLimits = {{"21", 5}};
    constants.specialOrderDailyResetPrices = {{"1", 10}, {"3", 30}};
    GameData()
        .Add(std::vector{board})
        .Add(std::vector{house})
        .Add(std::vector{constants})
        .Add(std::vector{Letter(101, 1), Letter(102, 2), Letter(201, wish)})
        .Use();
    for (IProxy* holder :
         std::initializer_list<IProxy*>{OrderProxy::Instance(), FunctionalBuildingProxy::Instance()})
      holder->NewOrClear();
  }
  void TearDown() override
  {
    OrderProxy::Instance()->NewOrClear();
    FunctionalBuildingProxy::Instance()->Init({});
  }

  static Vd_orderConfig Letter(int id, int position)
  {
    Vd_orderConfig row;
    row.orderId = id;
    row.orderType = position;
    return row;
  }
  static std::shared_ptr<Vo::Order> Record(int id, int position, int cooldown = 0)
  {
    return std::make_shared<Vo::Order>(Vo::Order{1, position, id, {}, {{coins, 3}}, {}, cooldown});
  }
};

TEST_F(OrderModelsTest, KeepsOneLetterAPlace)
{
  GameInitAck town;
  town.orderList = {{"b", Record(102, 2, now + 90)},
                    {"a", Record(101, 1)},
                    {"c", Record(102, 2, now)},
                    {"d", Record(999, 3)},
                    {"e", Record(101, 77)}};
  town.orderBoardList = {{"1", std::make_shared<Vo::OrderBoard>(Vo::OrderBoard{1, letters, 7, 0})}};
  OrderProxy::Instance()->Init(town);
  const auto board = OrderProxy::Instance()->GetBoardById(letters, false);
  ASSERT_TRUE(board);
  ASSERT_EQ(board->orders.size(), 2u);
  EXPECT_EQ(board->orders[0]->position(), 1);
  EXPECT_FALSE(board->orders[1]->isCoolDown());  // the later one, whose rest ends now
  EXPECT_FALSE(OrderProxy::Instance()->GetBoardById(4711, true));
}

// Three pay as they say, the fourth more, rounded up.
TEST_F(OrderModelsTest, PaysMoreForTheLastOfACycle)
{
  const auto order = OrderProxy::Instance()->ParseServerNormalOrder(*Record(101, 1));
  const struct {
    int finished, progress, pay;
  } cases[] = {{0, 0, 3}, {2, 2, 3}, {3, 3, 5}, {4, 0, 3}, {7, 3, 5}};
  for (const auto& [finished, progress, pay] : cases) {
    order->boardInfo()->FinishedOrderNum = finished;
    EXPECT_EQ(order->BonusProgress(), progress) << finished;
    EXPECT_EQ(order->clientCompleteRewardEntitys().at(0).count, pay) << finished;
  }
}

TEST_F(OrderModelsTest, TellsHowFarAFriendshipIs)
{
  FunctionalBuildingProxy* const proxy = FunctionalBuildingProxy::Instance();
  GameInitAck town;
  const auto record = std::make_shared<Vo::OrderBuildingFriendship>();
  town.orderBuildingFriendshipList = {{std::to_string(clara), record}};
  town.orderList = {{"21", Record(201, wish)}};
  proxy->Init(town);
  const auto info = proxy->GetFunctionalBuildingInfo(cafe);
  ASSERT_TRUE(info->orderInfo());
  const struct {
    int points, level, next;
    float rate;
  } cases[] = {{0, 0, 40, 0}, {10, 0, 40, 0.25f}, {40, 1, 120, 0}, {80, 1, 120, 0.5f}, {500, 2, 120, 0}};
  for (const auto& [points, level, nextPoints, rate] : cases) {
    record->friendshipExp = points;
    const auto progress = info->GetCurrentProgress();
    EXPECT_EQ(progress->maxLevel, 2);
    EXPECT_EQ(progress->currLevel, level) << points;
    EXPECT_EQ(progress->nextPoints, nextPoints) << points;
    EXPECT_FLOAT_EQ(progress->currPointsRate, rate) << points;
  }
  record->friendshipExp = 30;
  proxy->AddFriendshipExp(clara, 10);
  EXPECT_EQ(record->friendshipLevel, 1);
  EXPECT_EQ(info->GetOrderType(), next);
  EXPECT_TRUE(info->CanGetRewards());
  record->rewardRecord["1"] = now;
  EXPECT_FALSE(info->CanGetRewards());
  EXPECT_EQ(info->GetGemSpeedUpCost(100), -1);
}

TEST_F(OrderModelsTest, SellsMoreWishesADay)
{
  FunctionalBuildingProxy* const proxy = FunctionalBuildingProxy::Instance();
  GameInitAck town;
  const auto info = std::make_shared<Vo::ModuleProfileInfo>();
  info->info = R"({"21":5,"x":1})";
  town.profileInfoList = {{"12", info}};
  proxy->Init(town);
  EXPECT_TRUE(proxy->IsReachCountUpperLimit(wish));
  EXPECT_EQ(proxy->GetCostForOrderResetCount(wish), 10);
  proxy->AddOrderFinishedResetCount(wish);
  EXPECT_FALSE(proxy->IsReachCountUpperLimit(wish));
  EXPECT_EQ(proxy->GetCostForOrderResetCount(wish), 10);
  for (int i = 0; i < 5; i++) proxy->AddOrderFinishedCount(wish);
  EXPECT_TRUE(proxy->IsReachCountUpperLimit(wish));
  proxy->AddOrderFinishedResetCount(wish);
  EXPECT_EQ(proxy->GetCostForOrderResetCount(wish), 30);
  EXPECT_FALSE(proxy->IsReachCountUpperLimit(next));  // no limit
}

}  // namespace
