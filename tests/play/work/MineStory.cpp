// The old mine: tools are used, and their finds are taken.

#include <gtest/gtest.h>

#include "items/town/UserDataManager.h"
#include "orders/houses/FunctionalBuildingProxy.h"
#include "production/mine/MineProxy.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;
constexpr int mine = MineProxy::mine, pickaxe = 42070001, charge = 42070003;
const std::string tools = "UI Root/MinePanel/ItemView/Tool";

REGISTER Books::Page<MineProxy>("dug", [] {
  std::map<std::string, int> found;
  for (const auto& reward : MineProxy::Instance()->InfoData->Rewards) {
    if (reward) found[reward->entityId]++;
  }
  return found;
});

class MineStory : public Play {
 protected:
  static int Waiting() { return MineProxy::Instance()->AvailableRewordCount(); }
  Player::Result Dig(int tool)
  {
    if (const auto result = game.Tap(mine); !result) return result;
    if (const auto result = game.Sees("MinePanel"); !result) return result;
    game.Rest(1);
    return game.Drag({tools + std::to_string(tool), mine}, 0.1);
  }
};

TEST_F(MineStory, GivesWhatAToolFinds)
{
  ASSERT_TRUE(game.LogIn("June", {.level = 13, .items = {{pickaxe, 2}, {charge, 1}}}));
  ASSERT_TRUE(game.Tap(mine));
  ASSERT_TRUE(game.Sees("MinePanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("mine-tools"));
  ASSERT_TRUE(game.Press(tools + "1"));
  ASSERT_TRUE(game.MoveTo(mine));
  EXPECT_TRUE(game.TakePicture("mine-dragged"));
  game.Lift();
  game.Rest(0.25);
  EXPECT_TRUE(game.TakePicture("mine-digging"));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("mine-found"));
  EXPECT_EQ(Owned(pickaxe), 1);
  EXPECT_EQ(Waiting(), 4);

  const int experience = UserDataManager::Instance()->UserExp();
  ASSERT_TRUE(game.Tap(mine));
  game.Rest(0.4);
  EXPECT_TRUE(game.TakePicture("mine-taken"));
  EXPECT_EQ(Waiting(), 0);
  EXPECT_EQ(UserDataManager::Instance()->UserExp(), experience + 4 * 2);
  game.Rest(3);

  ASSERT_TRUE(Dig(3));
  game.Rest(0.8);
  EXPECT_TRUE(game.TakePicture("mine-blasted"));
  game.Rest(2);
  EXPECT_EQ(Waiting(), 14);
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("June"));
  EXPECT_EQ(Waiting(), 14);  // nothing was taken yet
  ASSERT_TRUE(game.Tap(mine));
  game.Rest(3);
  EXPECT_EQ(Waiting(), 0);

  // Uses all tools. Then another one can be bought.
  ASSERT_TRUE(Dig(1));
  game.Rest(3);
  ASSERT_TRUE(game.Tap(mine));
  game.Rest(2);
  EXPECT_EQ(Owned(pickaxe), 0);
  ASSERT_TRUE(Dig(1));
  EXPECT_TRUE(game.Sees("BuyMaterialPanel"));
}

TEST_F(MineStory, LosesNeitherToolsNorFinds)
{
  Start start{.level = 13, .items = {{pickaxe, 2}}};
  ASSERT_TRUE(game.LogIn("June", start));
  server.Refuse(20001, {.call = "mine.burst", .times = 1});
  ASSERT_TRUE(Dig(1));
  game.Rest(3);
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  EXPECT_EQ(Owned(pickaxe), 2);
  EXPECT_FALSE(MineProxy::Instance()->isWorking);
  server.Lose({.call = "mine.burst", .times = 1});
  ASSERT_TRUE(Dig(1));
  game.Rest(12);
  EXPECT_EQ(Owned(pickaxe), 1);
  EXPECT_EQ(Waiting(), 4);
  server.Double({.call = "mine.receive"});
  ASSERT_TRUE(game.Tap(mine));
  game.Rest(3);
  EXPECT_EQ(Waiting(), 0);
}

// The experience from the finds may open the café. The server must know of it before the game asks for
// Clara's first order.
TEST_F(MineStory, OpensTheCafe)
{
  constexpr int almost = 1245, firstWish = 21;
  const Json records = Json::Object({{"profile", Json::Object({{"exp", almost}})}});
  ASSERT_TRUE(game.LogIn("June", {.level = 5, .items = {{pickaxe, 1}}, .records = records}));
  ASSERT_TRUE(Dig(1));
  game.Rest(3);
  ASSERT_TRUE(game.Tap(mine));
  ASSERT_TRUE(game.Celebrate());
  EXPECT_TRUE(game.Until(
      [] { return FunctionalBuildingProxy::Instance()->GetUserOrderByOrderType(firstWish) != nullptr; }));
}

TEST_F(MineStory, WaitsUntilTheBarnHasRoom)
{
  ASSERT_TRUE(game.LogIn("June", {.level = 13, .items = {{pickaxe, 1}, {wood, 2000}}}));
  ASSERT_TRUE(Dig(1));
  game.Rest(3);
  ASSERT_TRUE(game.Tap(mine));
  game.Rest(1);
  EXPECT_EQ(Waiting(), 4);
  EXPECT_EQ(Owned(wood), 2000);
}

}  // namespace
