/*
 * Checks that gems buy coins in the store and that a refused purchase takes nothing.
 */
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

class StoreAnswersTest : public AnswersTest {};

}  // namespace

TEST_F(StoreAnswersTest, SellsCoinsForGems)
{
  // One purchase costs 20, so the 5 gems left can't pay for a second.
  server_.Begin("Ann", {.items = {{Caller::gems, 25}, {Caller::coins, 0}}});
  ann_.Do("item.buyToken", {"coins_1"});
  EXPECT_EQ(ann_.Refusal("item.buyToken", {"coins_1"}), Caller::notEnough);
  EXPECT_EQ(ann_.Refusal("item.buyToken", {"gems_1"}), Caller::notPossible);
  EXPECT_EQ(ann_.Owned(Caller::gems), 5);
  EXPECT_EQ(ann_.Owned(Caller::coins), 500);
}
