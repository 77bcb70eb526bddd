// Fruit trees, from the first harvest to the last.

#include <gtest/gtest.h>

#include "engine/windows/UIModule.h"
#include "farm/PlantProxy.h"
#include "farm/ThanksLetter.h"
#include "farm/TreeCtrller.h"
#include "gallery/Finger.h"
#include "items/goods/ID.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "net/AppData.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"

namespace {

using namespace Ids;
constexpr int apple = 26010001, fruit = 40040001, neighbour = 1002;
// The rows in the logins name this cell as text, 64 and 66. Both must be changed together.
const Grid place(64, 66);
const std::string scissors = "UI Root/PlantUI/Scissors/Scissor", tools = "UI Root/TreeUI/Tools/";

class OrchardStory : public Play {
 protected:
  using Status = TreeInfo::TreeStatus;

  // Automatic gives the trees of the town that is shown, so this also works during a visit to a
  // neighbour. There must be a tree at the cell, because its status is read without a check.
  static Status StatusAt(const Grid& cell) { return TreeProxy::Automatic()->GetTree(cell)->GetStatus(); }
  // Taps the tree, waits for the window with the scissors and swipes them over the cell. The
  // result tells whether the gesture could be made, so a test checks the fruit or the status
  // itself.
  Player::Result Pick(const Grid& cell)
  {
    if (const auto result = game.Tap(TreeCtrller::At(cell)); !result) return result;
    if (const auto result = game.Sees("PlantUI"); !result) return result;
    game.Rest(1);
    return game.Swipe({scissors, cell});
  }
};

// After it was moved, the tree grows on at its new place, also after the next login.
TEST_F(OrchardStory, MovesATree)
{
  const Grid aside(66, 64);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .rows = "tree\t26010001\t64\t66\t\tripe\n"}));
  // The tree is dragged from its own place to the new cell. Afterwards the old cell must be empty,
  // or the tree would exist twice.
  ASSERT_TRUE(game.Drag({apple, aside}, 0.7));
  game.Rest(1);
  EXPECT_FALSE(TreeProxy::Instance()->GetTree(place));
  ASSERT_TRUE(TreeProxy::Instance()->GetTree(aside));
  ASSERT_TRUE(Pick(aside));
  // One harvest gives 3 pieces of fruit. The other tests count in the same step.
  EXPECT_EQ(Owned(fruit), 3);
  EXPECT_EQ(StatusAt(aside), Status::Perennial);
  game.Rest(2);
  ASSERT_TRUE(game.Tap(apple));
  ASSERT_TRUE(game.Sees("PlantUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("tree-growing"));
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  // These trees come from the server, so the move was stored there and not just shown on the map.
  EXPECT_FALSE(TreeProxy::Instance()->GetTree(place));
  ASSERT_TRUE(TreeProxy::Instance()->GetTree(aside));
  EXPECT_EQ(StatusAt(aside), Status::Perennial);
}

// At the edge of the screen the camera moves to the tree. The scissors must end above it.
TEST_F(OrchardStory, ShowsTheScissorsAtTheTree)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .rows = "tree\t26010001\t64\t66\t\tripe\n"}));
  const auto tree = TreeCtrller::At(place);
  for (const float x : {60.0f, 640.0f, 1220.0f}) {
    SCOPED_TRACE(x);
    // The camera moves by the difference between where the tree is and where it should appear. If
    // the tree stands at x = 50 on the map and the wanted point shows 44, the camera goes 6 to the
    // right, and the tree appears that much further left.
    const Vec2 at = MapCtrller::I->ScreenToWorldPoint(tree->GetCenterScreenPosByGrid().xy());
    const Vec2 wanted = MapCtrller::I->ScreenToWorldPoint(Ui::FromReference({x, 180}));
    Focus::I->SetPosition(Focus::I->object()->position() + Vec3(at - wanted));
    game.Rest(0.5);
    // Opens the menu without a finger, so the three positions near the edges and in the middle are
    // tried in the same way.
    tree->ForceClick(false);
    ASSERT_TRUE(game.Sees("PlantUI"));
    game.Rest(1.5);
    EXPECT_TRUE(game.TakePicture("tree-scissors-" + std::to_string(static_cast<int>(x))));
    const Vec2 tool = Ui::camera()->WorldToScreen(Scene::Find(scissors)->position()).xy();
    // Both points are measured after the camera has come to rest. The scissors are in the picture
    // of the UI camera, but on the screen they must be within 3 pixels of the tree's x.
    EXPECT_NEAR(tool.x, tree->GetCenterScreenPosByGrid().x, 3);
    KelEngine::UI::UIModule::Instance()->CloseAllWindows(false);
    game.Rest(1);
  }
}

// The tree bears fruit three more times and withers. The player asks for water, the robot gives some, the
// tree bears once more, and then it is removed.
TEST_F(OrchardStory, PicksATreeUntilItIsFelled)
{
  constexpr int hour = 3600;
  ASSERT_TRUE(
      game.LogIn("Robin", {.level = 8, .items = {{axe, 1}}, .rows = "tree\t26010001\t64\t66\t\tripe\n"}));
  // The fruit grows from 3 to 6 to 9, and an hour after each harvest the tree is ready for the
  // next step. After the third one it has withered instead of being ripe again.
  for (int round = 0; round < 3; round++) {
    SCOPED_TRACE(round);
    ASSERT_EQ(StatusAt(place), Status::Mature);
    ASSERT_TRUE(Pick(place));
    EXPECT_EQ(Owned(fruit), 3 * (round + 1));
    game.Rest(3);
    game.Pass(hour);
    game.Rest(3);
  }
  ASSERT_EQ(StatusAt(place), Status::DieAway);
  ASSERT_TRUE(game.Tap(apple));
  ASSERT_TRUE(game.Sees("TreeUI"));
  game.Rest(1);
  EXPECT_EQ(Scene::Find(tools + "Axe/Picture")->Get<Sprite>()->spriteName, ID::IIcon(axe));
  EXPECT_TRUE(game.TakePicture("tree-withered"));
  // Asks others for water. The tree keeps its state and gets a mark that the request was sent.
  ASSERT_TRUE(game.Swipe({tools + "Seek", place}));
  game.Rest(2);
  EXPECT_TRUE(TreeProxy::Instance()->GetTree(place)->IsMarkAsRequestSent());
  EXPECT_TRUE(game.TakePicture("tree-thirsty"));
  // While it waits for water, it isn't felled without a question.
  ASSERT_TRUE(game.Tap(apple));
  ASSERT_TRUE(game.Sees("TreeUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("tree-asked"));
  ASSERT_TRUE(game.Swipe({tools + "Axe", place}));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("tree-question"));
  ASSERT_TRUE(game.Answer("Cut this tree down", "Cancel"));
  game.Rest(1);
  // Cancel must leave the tree as it is and the tools on the screen, so the player can go on from
  // the same window.
  EXPECT_EQ(StatusAt(place), Status::DieAway);
  EXPECT_TRUE(Scene::Find(tools + "Axe")->activeInScene());
  game.Pass(hour);
  // The hour gives the robot time to come. The window was opened for a withered tree, so it has to
  // close by itself when the status changes.
  ASSERT_TRUE(game.Until([] { return StatusAt(place) != Status::DieAway; }));
  EXPECT_TRUE(game.Misses("TreeUI")) << "the axe is still there, but the tree is green";
  game.Rest(2);
  // The sign with the letter hangs on the tree as soon as it has been helped, also without a new
  // login.
  EXPECT_TRUE(TreeCtrller::At(place)->letter->Sign->activeSelf());
  EXPECT_TRUE(game.TakePicture("tree-helped"));
  game.Pass(hour);
  game.Rest(3);
  ASSERT_TRUE(Pick(place));
  game.Rest(3);
  ASSERT_TRUE(game.Tap(apple));
  ASSERT_TRUE(game.Sees("TreeUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("tree-old"));
  ASSERT_TRUE(game.Swipe({tools + "Axe", place}));
  ASSERT_TRUE(game.Answer("Cut this tree down"));
  // The tree disappears from the data first. Its picture gets two more seconds, after which the
  // axe is used up and the controller is gone as well.
  ASSERT_TRUE(game.Until([] { return !TreeProxy::Instance()->GetTree(place); }));
  game.Rest(2);
  EXPECT_EQ(Owned(axe), 0);
  EXPECT_FALSE(TreeCtrller::At(place));
}

// The answer of another server may have no record of a tree that is gone.
TEST_F(OrchardStory, FellsATreeThatTheAnswerLeavesOut)
{
  ASSERT_TRUE(
      game.LogIn("Robin", {.level = 8, .items = {{axe, 1}}, .rows = "tree\t26010001\t64\t66\t\tthirsty\n"}));
  // The answer reports success, but names no tree. The client must then remove the tree on its own
  // knowledge of which one was felled.
  server.Reword(R"({"state":"1","tree":null})", {.call = "tree.clearDrop"});
  ASSERT_TRUE(game.Tap(apple));
  ASSERT_TRUE(game.Sees("TreeUI"));
  game.Rest(1);
  ASSERT_TRUE(game.Swipe({tools + "Axe", place}));
  ASSERT_TRUE(game.Answer("Cut this tree down"));
  EXPECT_TRUE(game.Until([] { return !TreeProxy::Instance()->GetTree(place); }));
  game.Rest(2);
  EXPECT_FALSE(TreeCtrller::At(place));
  // The wood is still given, although the answer has no record of the tree.
  EXPECT_GT(Owned(wood), 0);
}

// The finger takes the axe, passes the tree and is lifted, all between two frames.
TEST_F(OrchardStory, FellsATreeWithAFlick)
{
  ASSERT_TRUE(
      game.LogIn("Robin", {.level = 8, .items = {{axe, 1}}, .rows = "tree\t26010001\t64\t66\t\tthirsty\n"}));
  ASSERT_TRUE(game.Tap(apple));
  ASSERT_TRUE(game.Sees("TreeUI"));
  game.Rest(1);
  const auto tool = Finger::Find(*Scene::Find(tools + "Axe")).point;
  ASSERT_TRUE(tool);
  const Vec2 tree = TreeCtrller::At(place)->GetCenterScreenPosByGrid().xy();
  Input::Put(1, *tool);
  // The finger goes as far beyond the tree as the axe was before it. From (100, 40) past a tree at
  // (160, 90) it ends at (220, 140), so the tree lies halfway on the straight line and neither end
  // touches it.
  Input::Put(1, tree + (tree - *tool));
  Input::Put(1, {});
  EXPECT_TRUE(game.Answer("Cut this tree down"));
}

// If the player leaves before the robot has come with the water, it comes after the next login.
TEST_F(OrchardStory, GetsWaterAfterTheNextLogin)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .rows = "tree\t26010001\t64\t66\t\tthirsty\n"}));
  game.Rest(20);
  ASSERT_TRUE(game.Leave());
  game.Rest(60);
  ASSERT_TRUE(game.LogIn("Robin"));
  // The 20 seconds in the town were too short for the robot, and the 60 seconds outside it brought
  // no water. The wait starts again after the login, and another 60 seconds are enough.
  EXPECT_EQ(StatusAt(place), Status::DieAway);
  game.Rest(60);
  EXPECT_EQ(StatusAt(place), Status::Perennial);
}

// While the robot's answer is on its way, the player picks one tree and says thanks for another one.
TEST_F(OrchardStory, KeepsWhatThePlayerDoesBeforeALateAnswer)
{
  const Grid thanked(60, 66);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8,
                                   .rows = "tree\t26010001\t64\t66\t\tthirsty\n"
                                           "tree\t26010001\t60\t66\t\tthirsty\n"}));
  // Ben talks to the server directly, without a game of his own. Robin's game therefore knows
  // nothing of the water until he logs in again.
  Caller ben(server, "Ben", {.level = 9});
  for (const Grid& cell : {place, thanked})
    ben.Do("tree.helpRevive", {AppData::USER_ID, cell.ToServerGridId(), 3});
  game.exceptions = {"trees"};
  ASSERT_TRUE(game.Leave());
  // The exception for the trees is meant for this one leave, in which the server's trees differ
  // from those in the game. Later differences must be noticed again.
  game.exceptions = {};
  game.Pass(3600);
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_EQ(StatusAt(place), Status::Mature);
  for (const char* call : {"robot.autoWater", "tree.harvestFruit"}) server.Delay(6, {.call = call});
  TreeProxy::Instance()->AutoHelp();
  // The robot's request has to be at the server before the player does something, or its answer
  // wouldn't be older than his actions.
  ASSERT_TRUE(game.Until([&] { return server.CountHeld() == 1; }));
  ASSERT_TRUE(game.Tap(TreeCtrller::At(thanked)->letter->Sign));
  ASSERT_TRUE(Pick(place));
  // Both calls are delayed by 6 seconds. A count of one and not two shows that the harvest doesn't
  // wait at the server together with the robot's call.
  ASSERT_EQ(server.CountHeld(), 1);
  ASSERT_TRUE(game.Until([&] { return server.CountHeld() == 0; }));
  game.Rest(1);
  // The late answer was made before the harvest and the thanks. It must not make the tree ripe
  // again, take back the fruit or bring back the letter.
  EXPECT_EQ(StatusAt(place), Status::DieAway);
  EXPECT_EQ(TreeProxy::Instance()->GetTree(thanked)->tree->reviveUser->isSend, 1);
  EXPECT_EQ(Owned(fruit), 3);
}

TEST_F(OrchardStory, WatersATreeOfANeighbour)
{
  const Grid thirsty(62, 53), well(66, 53);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  DataManager::Instance()->EnterVisit(neighbour, 0);
  // While the towns are exchanged there may be no map, so its pointer is tested before its data.
  // The trees can be looked up when both the mode and the map are ready.
  ASSERT_TRUE(game.Until([] {
    return DataManager::Instance()->Mode() == GameMode::Other && MapCtrller::I && MapCtrller::I->bInitedData;
  }));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(TreeCtrller::At(well)));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("tree-that-is-well"));
  EXPECT_TRUE(game.Misses("TreeUI")) << "nobody sees a window without tools";
  ASSERT_TRUE(game.Tap(TreeCtrller::At(thirsty)));
  ASSERT_TRUE(game.Sees("TreeUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("tree-of-a-neighbour"));
  ASSERT_TRUE(game.Swipe({tools + "Kettle", thirsty}));
  ASSERT_TRUE(game.Until([&] { return StatusAt(thirsty) != Status::DieAway; }));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("tree-watered"));
  EXPECT_TRUE(game.Misses("TreeUI"));
  // The help is counted for the player, once for the one tree that he watered.
  EXPECT_EQ(UserDataManager::Instance()->personalInfo.AssistantInfo.count, 1);
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Self; }));
  game.Rest(3);
}

// The tree stands below the screen, but the sign above it can be tapped. Its crown hides beds with flowers. A
// tool that misses the tree can be taken again.
TEST_F(OrchardStory, WatersTheCrownInFrontOfBeds)
{
  constexpr int tick = 1001;
  // The crown covers a cell that is 3 further in both directions than the one where the tree
  // stands. Next to it is a bed with flowers that the crown hides.
  const Grid thirsty(44, 47), crown(47, 50), bedBehind(46, 50);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  DataManager::Instance()->EnterVisit(tick, 0);
  ASSERT_TRUE(game.Until([] {
    return DataManager::Instance()->Mode() == GameMode::Other && MapCtrller::I && MapCtrller::I->bInitedData;
  }));
  game.Rest(1);
  // Without a plant behind the crown the test would pass for the wrong reason, as nothing could
  // take the tool away from the tree.
  ASSERT_TRUE(PlantProxy::Automatic()->GetBuildableObject(bedBehind));
  const auto tree = TreeCtrller::At(thirsty);
  const auto isBelowTheScreen = [&] { return tree->GetCenterScreenPosByGrid().y < -1; };
  ASSERT_TRUE(isBelowTheScreen());
  // The tree itself can't be tapped below the edge, so the finger needs a free point on the sign.
  // The menu must then bring the tree into the picture.
  const auto sign = Finger::Find(*tree->AssistantMark).point;
  ASSERT_TRUE(sign);
  Finger::Tap(*sign);
  ASSERT_TRUE(game.Sees("TreeUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("tree-below-the-screen"));
  EXPECT_FALSE(isBelowTheScreen());
  const Vec2 besideTheTree(1000, 600);
  // A point on the screen without the tree. The tool is let go there, the tree stays withered, and
  // the window stays open for the second try.
  ASSERT_TRUE(game.Swipe({tools + "Kettle", besideTheTree}));
  game.Rest(0.5);
  EXPECT_EQ(StatusAt(thirsty), Status::DieAway);
  ASSERT_TRUE(game.Swipe({tools + "Kettle", crown}));
  EXPECT_TRUE(game.Until([&] { return StatusAt(thirsty) != Status::DieAway; }));
  game.Rest(2);
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Self; }));
  game.Rest(3);
}

TEST_F(OrchardStory, PicksOnABadLine)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .rows = "tree\t26010001\t64\t66\n"}));
  server.Lose({.call = "tree.harvestFruit", .times = 1});
  ASSERT_TRUE(Pick(place));
  // The lost answer has to be asked for again in this time. The harvest counts once, so there are
  // 3 pieces and not 6.
  game.Rest(10);
  EXPECT_EQ(Owned(fruit), 3);
  game.Pass(3600);
  game.Rest(3);
  // This time the server says no instead of being silent. The game shows a dialog, and nothing of
  // this harvest may remain.
  server.Refuse(20001, {.call = "tree.harvestFruit", .times = 1});
  ASSERT_TRUE(Pick(place));
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  game.exceptions = {""};
  ASSERT_TRUE(game.Leave());
  game.exceptions = {};
  ASSERT_TRUE(game.LogIn("Robin"));
  // The login brings back what the server knows: the 3 pieces of the first harvest and a tree that
  // is still ripe.
  EXPECT_EQ(Owned(fruit), 3);
  EXPECT_EQ(StatusAt(place), Status::Mature);
  // From here on requests arrive twice. One more harvest makes 3 + 3 = 6, while counting it twice
  // would make 9.
  server.Double();
  ASSERT_TRUE(Pick(place));
  game.Rest(3);
  EXPECT_EQ(Owned(fruit), 6);
}

// Another player has watered a tree. After the next login a sign hangs on it until the player says thanks.
TEST_F(OrchardStory, ThanksForWater)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .rows = "tree\t26010001\t64\t66\t\tthirsty\n"}));
  ASSERT_EQ(StatusAt(place), Status::DieAway);
  Caller ben(server, "Ben", {.level = 9});
  ben.Do("tree.helpRevive", {AppData::USER_ID, place.ToServerGridId(), 3});
  game.exceptions = {"trees"};
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  game.Rest(3);
  const auto letter = TreeCtrller::At(place)->letter;
  EXPECT_TRUE(game.TakePicture("tree-letter"));
  const TreeInfoPtr info = TreeProxy::Instance()->GetTree(place);
  // The user's ID is set aside and put back two steps later. With -1 there is nobody to thank, so
  // the sign must be hidden; with Ben's ID the same call shows it again.
  const int player = std::exchange(info->tree->reviveUser->userId, -1);  // the robot of another server
  letter->SetInfo(info);
  EXPECT_FALSE(letter->Sign->activeSelf());
  info->tree->reviveUser->userId = player;
  letter->SetInfo(info);
  ASSERT_TRUE(game.Tap(letter->Sign));
  Finger::Tap(MapMath::MapCamera()->WorldToScreen(letter->Sign->position()).xy());  // a double tap
  game.Rest(2);
  EXPECT_TRUE(game.Misses("PlantUI")) << "the tree behind it wasn't tapped";
  EXPECT_FALSE(letter->Sign->activeSelf());
  // The thanks are kept in the tree's record, so the hidden sign isn't just a change on the
  // screen.
  EXPECT_EQ(info->tree->reviveUser->isSend, 1);
}

}  // namespace
