#include "tests/server/Caller.h"

namespace {

class HelpWantedTest : public AnswersTest {};

// In the game's content Cloverdale has a dry tree, and Birchwater needs help with a wagon.
TEST_F(HelpWantedTest, IsToldOfThePlayersOnAList)
{
  constexpr int cloverdale = 1002, birchwater = 1003, pebblebrook = 1008, nobody = 999999;
  for (const int town : {cloverdale, birchwater}) ann_.Do("visit.init", {town, 0});
  const Json wishes =
      ann_.Do("game.getInteraction", {Json::List({cloverdale, birchwater, pebblebrook, nobody})});
  EXPECT_EQ(wishes["1008"].size(), 0u) << wishes.ToText();
  EXPECT_GT(wishes["1002"]["trees"].whole(), 0) << wishes.ToText();
  EXPECT_EQ(wishes["1003"]["wagons"], Json(1)) << wishes.ToText();
  EXPECT_EQ(wishes.size(), 3u);
}

}  // namespace
