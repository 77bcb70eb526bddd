/*
 * Checks the call that gives or takes gems and coins by an entity's number, which is refused until
 * the server has been told to allow it.
 */
#include "tests/server/Caller.h"

namespace {

using GrantAnswersTest = AnswersTest;

TEST_F(GrantAnswersTest, GivesOnlyWhereTheServerAllowsIt)
{
  const std::string gainGems = "721010000001", gainCoins = "721111000001", costOfGems = "741010000001";
  EXPECT_EQ(ann_.Refusal("temp.gm", {gainGems, 5}), Caller::notPossible);
  server_.AllowGrants();
  Caller robin(server_, "Robin");
  const int gems = robin.Owned(Caller::gems), coins = robin.Owned(Caller::coins);
  robin.Do("temp.gm", {gainGems, 5});
  robin.Do("temp.gm", {gainGems, -2});
  robin.Do("temp.gm", {costOfGems, 1});
  robin.Do("temp.gm", {gainCoins, 100});
  // 5 gained, 2 taken back by the negative count and 1 paid as a cost leave 2 more than before.
  EXPECT_EQ(robin.Owned(Caller::gems), gems + 2);
  EXPECT_EQ(robin.Owned(Caller::coins), coins + 100);
  EXPECT_EQ(robin.Refusal("temp.gm", {costOfGems, 1000}), Caller::notEnough);
  // Empty text and text that isn't a number must end in the same ordinary refusal as unsuitable
  // numbers.
  for (const char* entity : {"", "10000001", "711010000001", "720199999999", "gems"}) {
    EXPECT_EQ(robin.Refusal("temp.gm", {entity, 1}), Caller::notPossible) << entity;
  }
}

}  // namespace
