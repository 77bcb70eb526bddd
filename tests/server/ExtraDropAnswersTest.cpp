/*
 * One land purchase lifts a counter from 19 to 20, and the player must get exactly the present
 * that the server announced when the town was loaded before.
 */
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

using ExtraDropsTest = AnswersTest;

// The game counts with the list that the server sent, so both must get the same result.
TEST_F(ExtraDropsTest, ComeWithTheTwentiethTimeAsTheGameWasTold)
{
  server_.Begin("Ann",
                {.level = 30,
                 .items = {{Caller::coins, 1'000'000}},
                 .records = Json::Object(
                     {{"dropList", Json::Object({{"16980106", Json::Object({{"behaviour", 19}})}})}})});
  const Json told = ann_.Town()["dropList"]["16980106"]["drops"]["behaviourDrop"];
  ASSERT_EQ(told["20"]["needCount"], 20);
  const auto& [entityId, count] = *told["20"]["extDrop"].members().begin();
  // The thing's id is the last eight characters of the key.
  const int thing = std::stoi(entityId.substr(entityId.size() - 8));
  const int before = ann_.Owned(thing);
  // The purchase counts for both lists: the prepared one reaches 20, the other one starts with 1.
  ann_.Do("ground.townExtend", {13});
  const Json after = ann_.Town();
  EXPECT_EQ(after["dropList"]["16980106"]["behaviour"], 20);
  EXPECT_EQ(after["dropList"]["16980010"]["behaviour"], 1);
  EXPECT_EQ(ann_.Owned(thing), before + count.whole());
  EXPECT_FALSE(after["dropList"]["16980106"]["drops"]["behaviourDrop"].members().contains("20"));
}
