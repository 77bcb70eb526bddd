#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int bench = 22020001, fairFlags = 22050002, wattle = 22010001, pickets = 22010002;

class ItemAnswersTest : public AnswersTest {};

}  // namespace

// The store also shows things that only the fair gives away. They can't be bought.
TEST_F(ItemAnswersTest, SellsOnlyWhatHasAPrice)
{
  server_.Begin("Ann", {.level = 12, .items = {{Caller::coins, 1000}}});
  EXPECT_EQ(ann_.Refusal("item.buy", {fairFlags, 1}), Caller::notPossible);
  EXPECT_EQ(ann_.Owned(fairFlags), 0);
  ann_.Do("item.buy", {bench, 1});
  EXPECT_EQ(ann_.Owned(bench), 1);
  EXPECT_LT(ann_.Owned(Caller::coins), 1000);
}

// A new town has a picket fence already, so the build shop offers more of it before its level.
TEST_F(ItemAnswersTest, SellsMoreOfWhatStandsInTheTown)
{
  server_.Begin("Ann", {.level = 1, .items = {{Caller::coins, 100}}});
  EXPECT_EQ(ann_.Refusal("item.buy", {wattle, 1}), Caller::notPossible);
  EXPECT_EQ(ann_.Refusal("item.buy", {pickets, 1}), 0);
}
