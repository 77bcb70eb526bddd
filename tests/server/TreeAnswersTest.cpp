/*
 * Checks the life of a fruit tree: it is planted, picked a few rounds, withers, and is then
 * watered by others or felled. SetUp plants a ripe apple tree, and PickAll brings it to the
 * withered state from which the tests about water and felling start. A pick takes one round and
 * makes the tree grow for an hour, so time must pass between two picks. Water needs a request
 * first and gives back a single round.
 */
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int apple = 40040001, appleTree = 26010001, axe = 41010001, wood = 41020001, hour = 3600;
constexpr const char* cell = "64x66";
constexpr int layer = 3;

class TreeAnswersTest : public AnswersTest {
 protected:
  void SetUp() override
  {
    // The row plants the tree directly, already ripe, at the place that cell names.
    server_.Begin("Ann", {.level = 6, .items = {{axe, 1}}, .rows = "tree\t26010001\t64\t66\t\tripe\n"});
  }
  Json Pick() { return ann_.Do("tree.harvestFruit", {cell, layer, now()})["tree"]; }
  int Refused(const std::string& call) { return ann_.Refusal(call, {cell, layer, now()}); }
  // Three picks use up the rounds of the tree from SetUp. The hour after the last one makes sure
  // that no fruit is merely still growing.
  void PickAll()
  {
    for (int i = 0; i < 3; i++) {
      Pick();
      server_.Pass(hour);
    }
  }
};

TEST_F(TreeAnswersTest, BearsSomeRoundsAndWithers)
{
  const Json first = Pick();
  EXPECT_EQ(first["roundCount"], 2);
  EXPECT_EQ(first["grownTime"], now() + hour);
  EXPECT_EQ(Refused("tree.harvestFruit"), Caller::notPossible);  // it isn't ripe again yet
  server_.Pass(hour);
  Pick();
  server_.Pass(hour);
  const Json last = Pick();
  EXPECT_EQ(last["roundCount"], 0);
  EXPECT_EQ(last["isDestroy"], 1);
  // Three rounds with three apples each.
  EXPECT_EQ(ann_.Owned(apple), 9);
  // The same wait that made the tree ripe before changes nothing now.
  server_.Pass(hour);
  EXPECT_EQ(Refused("tree.harvestFruit"), Caller::notPossible);
}

TEST_F(TreeAnswersTest, GetsWaterFromOthersAFewTimesADay)
{
  EXPECT_EQ(Refused("tree.requireRevive"), Caller::notPossible);  // it still bears fruit
  PickAll();
  EXPECT_EQ(ann_.Do("tree.requireRevive", {cell, layer})["tree"]["canRevive"], 1);
  EXPECT_EQ(Refused("tree.requireRevive"), Caller::notPossible);
  // The owner can't water the tree, even after asking for water.
  EXPECT_EQ(ann_.Refusal("tree.helpRevive", {ann_.userId, cell, layer}), Caller::notPossible);

  Caller ben(server_, "Ben");
  // This answer has the key Tree with a capital letter, while picking and asking for water answer
  // with tree.
  const Json tree = ben.Do("tree.helpRevive", {ann_.userId, cell, layer})["Tree"];
  EXPECT_EQ(tree["roundCount"], 1);
  EXPECT_EQ(tree["reviveUser"]["userId"], ben.userId);
  EXPECT_EQ(ben.Refusal("tree.helpRevive", {ann_.userId, cell, layer}), Caller::notPossible);
  // Thanking takes the helper's letter from the tree. Only then can the next request be made.
  ann_.Do("tree.thanksHelp", {cell, layer});
  server_.Pass(hour);
  const Json dry = Pick();
  EXPECT_EQ(dry["roundCount"], 0);
  EXPECT_TRUE(dry["reviveUser"].isNone()) << "the game offers no second request while a letter hangs there";
  EXPECT_EQ(ann_.Do("tree.requireRevive", {cell, layer})["tree"]["canRevive"], 1);
  // There is no letter left to thank for. The call must still succeed and leave the new request as
  // it is.
  EXPECT_EQ(ann_.Do("tree.thanksHelp", {cell, layer})["Tree"]["canRevive"], 1);  // tapped a moment too late
}

// Up to some level the robot Tick comes at once. Later a neighbour comes within the hour.
TEST_F(TreeAnswersTest, GetsWaterFromTheRobotAndFromNeighbours)
{
  constexpr int tick = 1001;
  PickAll();
  ann_.Do("tree.requireRevive", {cell, layer});
  // The answer holds the watered trees by key. There is only one here, so the first is the right
  // one.
  Json tree = ann_.Do("robot.autoWater", {now()})["tree"].members().begin()->second;
  EXPECT_EQ(tree["roundCount"], 1);
  EXPECT_EQ(tree["reviveUser"]["userId"], tick);
  server_.Pass(hour);
  Pick();
  EXPECT_EQ(ann_.Do("game.bubble")["thanksMailBubbleState"], 1);  // the player has used the water
  ann_.Do("tree.requireRevive", {cell, layer});
  server_.Pass(hour);
  tree = ann_.Do("robot.autoWater", {now()})["tree"].members().begin()->second;
  EXPECT_EQ(tree["roundCount"], 1);
  // A tree watered just now would need a full hour. An earlier time shows that the water came
  // before this call.
  EXPECT_LT(tree["grownTime"].whole(), now() + hour) << "a neighbour was there before the robot";
}

// Each neighbour can water only a few trees a day.
TEST_F(TreeAnswersTest, GetsWaterForAllTreesInTheEnd)
{
  constexpr int day = 24 * hour;
  // One ripe tree that PickAll empties, and seven that are thirsty from the start, so eight wait
  // for water in the end.
  std::string rows = "tree\t26010001\t64\t66\t\tripe\n";
  for (int i = 0; i < 7; i++) rows += "tree\t26010001\t" + std::to_string(50 + i) + "\t60\t\tthirsty\n";
  server_.Begin("Ann", {.level = 12, .rows = rows});
  PickAll();
  ann_.Do("tree.requireRevive", {cell, layer});
  const auto countDry = [&] {
    const Json trees = ann_.Town()["treeList"];
    return std::ranges::count_if(trees.members(),
                                 [](const auto& tree) { return tree.second["canRevive"] == 1; });
  };
  EXPECT_EQ(countDry(), 8);
  server_.Pass(hour);
  // Within the hour the neighbours have watered 8 - 3 = 5 trees. The other three have to wait for
  // the next day.
  EXPECT_EQ(countDry(), 3);
  server_.Pass(day);
  EXPECT_EQ(countDry(), 0);
}

TEST_F(TreeAnswersTest, IsFelledForAnAxe)
{
  PickAll();
  const int before = ann_.Owned(wood);
  EXPECT_EQ(ann_.Do("tree.clearDrop", {cell, layer})["state"], 1);
  EXPECT_EQ(ann_.Owned(wood), before + 2);
  EXPECT_EQ(ann_.Owned(axe), 0);
  EXPECT_EQ(ann_.Town()["treeList"].size(), 0u);
  // Tree and axe are both gone. The answer names the missing tree, not the missing axe, which
  // would be notEnough.
  EXPECT_EQ(Refused("tree.clearDrop"), Caller::notPossible);
}

TEST_F(TreeAnswersTest, StandsWhereItWasPlanted)
{
  // The town begins anew without the tree from SetUp, so the cell is free and the tree lies in the
  // depot.
  server_.Begin("Ann", {.level = 6, .items = {{appleTree, 1}}});
  const Caller::Parameters there{Json::List({cell, cell}), Json::List(), 3, now(), appleTree};
  const Json tree = ann_.Do("tree.plant", there)["Tree"];
  EXPECT_EQ(tree["roundCount"], 4);
  EXPECT_EQ(ann_.Refusal("tree.plant", there), Caller::notPossible);
  server_.Pass(hour);
  // A planted tree has to grow for an hour before its first pick, and that pick takes one of its
  // four rounds.
  EXPECT_EQ(Pick()["roundCount"], 3);
}

}  // namespace
