/*
 * Checks how OrderProxy builds a board of letters from the server's records and how the reward
 * grows at the end of a cycle. SetUp loads one board with three places and two known letters
 * before it clears the proxy, which is a singleton and is cleared again afterwards. The helpers
 * Letter and Record make the two sides that have to match: the row in the tables and the record
 * from the server.
 */
#include <gtest/gtest.h>

#include "config/data/orders.h"
#include "core/time/ServerTime.h"
#include "net/GameInitAck.h"
#include "net/records/orders.h"
#include "orders/letters/OrderProxy.h"
#include "tests/config/GameData.h"

namespace {

constexpr int letters = 16020001, now = 1000;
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
    GameData().Add(std::vector{board}).Add(std::vector{Letter(101, 1), Letter(102, 2)}).Use();
    OrderProxy::Instance()->NewOrClear();
  }
  void TearDown() override { OrderProxy::Instance()->NewOrClear(); }

  static Vd_orderConfig Letter(int id, int position)
  {
    Vd_orderConfig row;
    row.orderId = id;
    row.orderType = position;
    return row;
  }
  // The reward is 3 coins in each record, the base of the sums in the test of the cycle.
  static std::shared_ptr<Vo::Order> Record(int id, int position, int cooldown = 0)
  {
    return std::make_shared<Vo::Order>(Vo::Order{1, position, id, {}, {{coins, 3}}, {}, cooldown});
  }
};

TEST_F(OrderModelsTest, KeepsOneLetterAPlace)
{
  GameInitAck town;
  // Two of the five records remain. "b" and "c" want the same place and "c" wins, "d" has an order
  // id without a row, and "e" names a place that the board doesn't have.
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
  EXPECT_FALSE(board->orders[1]->isCoolDown());  // the later record, whose wait ends now
  EXPECT_FALSE(OrderProxy::Instance()->GetBoardById(4711, true));
}

// Three orders give their normal reward. The fourth gives more, rounded up.
TEST_F(OrderModelsTest, PaysMoreForTheLastOfACycle)
{
  const auto order = OrderProxy::Instance()->ParseServerNormalOrder(*Record(101, 1));
  const struct {
    int finished, progress, pay;
  } cases[] = {{0, 0, 3}, {2, 2, 3}, {3, 3, 5}, {4, 0, 3}, {7, 3, 5}};
  // The progress starts anew after every fourth order: 7 finished orders are one cycle and 3 more.
  // At 3 the next order pays 3 * 1.5 = 4.5, rounded up to 5.
  for (const auto& [finished, progress, pay] : cases) {
    order->boardInfo()->FinishedOrderNum = finished;
    EXPECT_EQ(order->BonusProgress(), progress) << finished;
    EXPECT_EQ(order->clientCompleteRewardEntitys().at(0).count, pay) << finished;
  }
}

}  // namespace
