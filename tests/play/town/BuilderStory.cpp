// Builds a town, from the bakery to the floor of the flower shop.

#include <gtest/gtest.h>

#include <map>

#include "building/SpeedUpUI.h"
#include "catalogue/ThingFactoryUI.h"
#include "catalogue/VerticalToggle.h"
#include "config/TextOf.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIModule.h"
#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "platform/scene/Scene.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"
#include "tests/play/game/Ids.h"
#include "tests/play/game/Sight.h"
#include "tests/play/players/Supplies.h"
#include "ui/parts/CustomButton.h"

namespace {

using namespace Ids;
constexpr int teaHouse = 25030001, bookshelf = 23030002, forSale = 13;
const std::string content = "UI Root/ThingFactoryUI/Content/", bar = "UI Root/ManipulateUI/ToolBox/Box/",
                  land = "UI Root/LevelUnlockUI/Frame/";
// Build compares a tab name with the weight of a VerticalToggle and also puts it into the scene
// path, so it has to match both.
const std::string workshops = "2_fs_tab_icon_workshop", inside = "4_fs_tab_icon_flowerShop",
                  decorations = "6_fs_tab_icon_decoration";

// Goes into the first login of a test. The later login passes no Start, so it has to show the town
// that was saved.
const Start town{
    .level = 12, .items = {{coins, 20000}, {gems, 100}, {deed, 9}, {flag, 9}}, .things = {{swing, {62, 64}}}};

// The buildings of the town by their cells and layers, with their directions.
std::map<std::string, std::string> Plan()
{
  // Things on one cell stay apart by their layer. A tea house facing 0 with an uncut ribbon has
  // the value "25030001 facing 0 with its ribbon". The map sorts its keys, so the order of All()
  // doesn't matter when two plans are compared.
  std::map<std::string, std::string> plan;
  for (const auto& info : BuildingProxy::Instance()->All()) {
    plan[info->startGrid.ToString() + " layer " + std::to_string(info->layer)] =
        std::to_string(info->building->buildingDefId) + " facing " + std::to_string(info->building->orient) +
        (info->building->cutRibbon ? "" : " with its ribbon");
  }
  return plan;
}

BuildingInfoPtr Find(int definition)
{
  return BuildingProxy::Instance()->GetBuildingByBuildingDefId(definition);
}

// A missing building gives the zero cell, so a check against (68, 64) fails instead of reading
// through a null pointer.
Grid CellOf(int definition)
{
  const auto info = Find(definition);
  return info ? info->startGrid : Grid::Zero();
}

class BuilderStory : public testing::Test {
 protected:
  // Drags something from the build shop to a cell. After most things the shop is still open.
  static Player::Result Build(const std::string& tab, const std::string& small, int definition,
                              const Grid& cell)
  {
    if (!KelEngine::UI::UIModule::Instance()->IsOpen("ThingFactoryUI")) {
      if (const auto result = Game::Tap("UI Root/GameMainUI/BottomLeftAnchor/Build"); !result) return result;
    }
    Ref<Object> opener;
    for (const auto& one : Scene::FindComponents<VerticalToggle>()) {
      if (one->weight == tab) opener = one->object();
    }
    if (const auto result = Game::Tap(opener); !result) return result;
    if (!small.empty()) {
      if (const auto result = Game::Tap(content + tab + "/Top/" + small); !result) return result;
    }
    Scene::FindComponents<ThingFactoryUI>().front()->Locating(definition);  // the list may have to scroll
    // The path has a tabs level if there is a class. The bench lies under decorations +
    // "/tabs/2_fs_button_class_wood/Grid/", the bakery under workshops + "/Grid/".
    const std::string list = content + tab + (small.empty() ? "" : "/tabs/" + small) + "/Grid/";
    const std::string icon = list + std::to_string(definition) + "/Icon";
    // Holds the finger while the camera may move to the flower shop.
    return Game::Drag({icon, cell, cell, cell, cell}, 0);
  }
  // The tap brings up the building's countdown. The first one that isn't free is paid, and with
  // none the result is a failure.
  static Player::Result Hurry(int definition)
  {
    if (const auto result = Game::Tap(definition); !result) return result;
    for (const auto& countdown : Scene::FindComponents<SpeedUpUI>()) {
      if (!countdown->isFree()) return Game::Pay(countdown->m_BtnSpeedUp);
    }
    return testing::AssertionFailure() << "no time is shown";
  }
  static Player::Result OpenLand()
  {
    const Grid middle = BlockProxy::Instance()->GetBlocksAreasCenters(forSale)[0];
    if (const auto result = Game::Tap(middle); !result) return result;
    if (const auto result = Game::Sees("LevelUnlockUI"); !result) return result;
    return Game::Pay(land + "Open");
  }

  // Must stay above the server, which keeps its towns in it: members are destroyed in reverse
  // order, so the folder goes last.
  const TestFolder folder;
  Server server{folder / "towns"};
};

TEST_F(BuilderStory, BuildsATown)
{
  std::map<std::string, std::string> plan;
  {
    Game game(server, folder / "robin");
    ASSERT_TRUE(game.LogIn("Robin", town));
    game.Rest(3);
    ASSERT_TRUE(Build(workshops, "", bakery, {65, 65}));
    ASSERT_TRUE(Find(bakery));
    // The two rests show two stages. After 5 the bakery is still a site, after 5 + 17 = 22 it is
    // finished but keeps its ribbon until the tap.
    game.Rest(5);
    EXPECT_TRUE(game.TakePicture("builder-site"));
    game.Rest(17);
    EXPECT_TRUE(game.TakePicture("builder-ribbon"));
    EXPECT_FALSE(Find(bakery)->building->cutRibbon);
    ASSERT_TRUE(game.Tap(bakery));
    game.Rest(4);
    EXPECT_TRUE(Find(bakery)->building->cutRibbon);

    // The cell under the finger isn't the start cell. A drop at (69, 65) has to give (68, 64), one
    // less on both axes.
    ASSERT_TRUE(game.Drag({bakery, Grid(69, 65)}, 0.7));
    const Grid place = CellOf(bakery);
    EXPECT_EQ(place, Grid(68, 64));
    // The bakery may not stand on any of these, so after each drop it must be back on its cell.
    for (const Target& taken :
         {Target(cafe), Target(Grid(71, 58)), Target(Grid(52, 68)), Target(Grid(75, 50))}) {
      ASSERT_TRUE(game.Drag({bakery, taken}, 0.7)) << taken.name;
      game.Rest(0.5);
      EXPECT_EQ(CellOf(bakery), place) << taken.name;
    }

    ASSERT_TRUE(Build(workshops, "", teaHouse, {65, 65}));
    game.Rest(2);
    const int before = Sight::Gems();
    ASSERT_TRUE(game.Tap(teaHouse));
    game.Rest(0.5);
    EXPECT_TRUE(game.TakePicture("builder-price"));
    ASSERT_TRUE(Hurry(teaHouse));
    game.Rest(2);
    EXPECT_LT(Sight::Gems(), before);
    ASSERT_TRUE(game.Tap(teaHouse));
    game.Rest(4);
    EXPECT_TRUE(Find(teaHouse)->building->cutRibbon);

    ASSERT_TRUE(game.Hold(swing, 0.7));
    ASSERT_TRUE(game.Tap(bar + "Turn"));
    // The cell and the count are taken before the bench goes into store. Storing takes one away
    // and Build puts one down, so the count must end where it began, with nothing left on layer 3
    // of the old cell.
    const Grid old = CellOf(bench);
    const size_t benches = BuildingProxy::Instance()->GetBuildingListByBuildingDefId(bench).size();
    ASSERT_TRUE(game.Hold(bench, 0.7));
    ASSERT_TRUE(game.Tap(bar + "Store"));
    game.Rest(1);
    // Coins are read between storing and placing. If they don't change, Build has used the stored
    // bench and hasn't bought a new one.
    const int money = Sight::Coins();
    ASSERT_TRUE(Build(decorations, "2_fs_button_class_wood", bench, {80, 64}));
    game.Rest(1);
    EXPECT_EQ(BuildingProxy::Instance()->GetBuildingListByBuildingDefId(bench).size(), benches);
    EXPECT_FALSE(BuildingProxy::Instance()->GetBuidlingByGrid(old, 3));
    EXPECT_EQ(Sight::Coins(), money);

    ASSERT_TRUE(OpenLand());
    game.Rest(2);
    EXPECT_TRUE(BlockProxy::Instance()->GetBlockById(forSale)->bUnlock);

    ASSERT_TRUE(Build(inside, "3_fs_button_class_furniture", bookshelf, {51, 67}));
    game.Rest(2);
    EXPECT_TRUE(game.TakePicture("builder-done"));
    plan = Plan();
  }
  // With the first game gone and the server restarted, the second login has to show what was
  // stored.
  server.Restart();
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Plan(), plan);
}

TEST_F(BuilderStory, MendsAnOldHouse)
{
  constexpr int house = 28990002;
  const std::string list = "UI Root/BuySplitMaterialUI/Frame/";
  Game game(server, folder / "robin");
  // This stock doesn't cover the repair, so gems must be spent on the rest before Confirm. All 3
  // wood must then be gone.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{gems, 100}, {wood, 3}, {nails, 1}, {brick, 3}}}));
  game.Rest(3);
  ASSERT_TRUE(game.Tap(ruin));
  ASSERT_TRUE(game.Sees("BuySplitMaterialUI"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("builder-materials"));
  for (const auto& button : Scene::Find(list + "Items")->GetInChildren<CustomButton>(false)) {
    if (button->object()->activeInScene()) {
      ASSERT_TRUE(game.Pay(button));
    }
  }
  EXPECT_LT(Sight::Gems(), 100);
  ASSERT_TRUE(game.Tap(list + "Confirm"));
  game.Rest(2);
  ASSERT_TRUE(Find(house));
  EXPECT_EQ(Supplies::Owned(wood), 0);
  ASSERT_TRUE(Hurry(house));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("builder-mended"));
  ASSERT_TRUE(game.Tap(house));
  game.Rest(4);
  EXPECT_TRUE(Find(house)->building->cutRibbon);
  EXPECT_TRUE(game.TakePicture("builder-opened"));
}

// The game must go on even if answers are late or lost.
TEST_F(BuilderStory, BuildsOnABadLine)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", town));
  game.Rest(3);
  // The answer to the first put comes 4 late, so the drag moves a tea house that the server hasn't
  // confirmed yet. The rest of 8 then outlasts the delay.
  server.Delay(4, {.call = "building.put", .times = 1});
  ASSERT_TRUE(Build(workshops, "", teaHouse, {65, 65}));
  ASSERT_TRUE(game.Drag({teaHouse, Grid(69, 65)}, 0.7));
  game.Rest(8);
  server.Delay(4, {.call = "building.payForSpeedUp", .times = 1});
  ASSERT_TRUE(Hurry(teaHouse));
  // After a rest of 1 the answer to the payment, delayed by 4, is still out. The tap cuts the
  // ribbon in this gap, and the answer to that call is lost.
  game.Rest(1);
  server.Lose({.call = "building.cutRibbon", .times = 1});
  ASSERT_TRUE(game.Tap(teaHouse));
  game.Rest(12);
  server.Lose({.call = "building.put", .times = 1});
  ASSERT_TRUE(Build(decorations, "2_fs_button_class_wood", bench, {80, 64}));
  game.Rest(10);
  // Nothing rests between the land and the shelf, so the shelf is placed while the answer about
  // the land is late, and its own answer is lost.
  server.Delay(4, {.call = "ground.townExtend", .times = 1});
  ASSERT_TRUE(OpenLand());
  server.Lose({.call = "building.put", .times = 1});
  ASSERT_TRUE(Build(inside, "3_fs_button_class_furniture", bookshelf, {51, 67}));
  game.Rest(12);
  const auto plan = Plan();
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Plan(), plan);
  // Two plans that both lack a change would be equal too, so the results are also checked one by
  // one.
  EXPECT_EQ(CellOf(teaHouse), Grid(68, 64));
  EXPECT_TRUE(Find(teaHouse)->building->cutRibbon);
  EXPECT_TRUE(BlockProxy::Instance()->GetBlockById(forSale)->bUnlock);
}

// Places, moves and turns a thing, takes it back and places it again, all before the first answer.
TEST_F(BuilderStory, ChangesItsMindBeforeTheServerAnswers)
{
  const Grid place(80, 64), aside(80, 62);
  Start rich = town;
  rich.items[tulip] = 9;
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", rich));
  game.Rest(3);
  const size_t swings = BuildingProxy::Instance()->GetBuildingListByBuildingDefId(swing).size();
  server.Delay(5);
  ASSERT_TRUE(Build(decorations, "2_fs_button_class_wood", swing, place));
  // Drags from the cell and not by definition, because the town already has a swing at (62, 64).
  ASSERT_TRUE(game.Drag({place, aside}, 0.7));
  ASSERT_TRUE(game.Tap(bar + "Turn"));
  ASSERT_TRUE(game.Tap(bar + "Store"));
  // Placed and stored again, the new swing must leave the count unchanged. The second Build then
  // makes it swings + 1.
  EXPECT_EQ(BuildingProxy::Instance()->GetBuildingListByBuildingDefId(swing).size(), swings);
  ASSERT_TRUE(Build(decorations, "2_fs_button_class_wood", swing, place));
  ASSERT_TRUE(Build("1_fs_tab_icon_field", "", bed, {65, 65}));
  // The first rest lets slow answers come in, the second runs with the delay gone, so that the
  // plan is taken from a settled town.
  game.Rest(15);
  server.Behave();
  game.Rest(15);
  const auto plan = Plan();
  EXPECT_EQ(BuildingProxy::Instance()->GetBuildingListByBuildingDefId(swing).size(), swings + 1);
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Plan(), plan);
}

// The player must be told when the server refuses something. After the next login the town is as before.
TEST_F(BuilderStory, LeavesTheLastWordToTheServer)
{
  const auto refuse = [&](const std::string& call) { server.Refuse(20001, {.call = call, .times = 1}); };
  const std::string confirm = "UI Root/GlobalBubble/Dialog/Box/Confirm";
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", town));
  game.Rest(3);
  ASSERT_TRUE(Build(workshops, "", teaHouse, {65, 65}));
  game.Rest(3);
  // This is the town the last login must bring back: the tea house is placed, and the changes
  // tried after this are refused.
  const auto plan = Plan();
  const int coinsBefore = Sight::Coins(), gemsBefore = Sight::Gems();

  refuse("building.takeback");
  ASSERT_TRUE(game.Hold(swing, 0.7));
  ASSERT_TRUE(game.Tap(bar + "Store"));
  ASSERT_TRUE(game.Until([] { return GlobalBubble::I->Dialog->object()->activeInScene(); }));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("builder-refused"));
  ASSERT_TRUE(game.Tap(confirm));
  // Both refusals wait for their own call. Hurry meets the first and the tap on the tea house the
  // second, and each brings a message to confirm.
  refuse("building.payForSpeedUp");
  refuse("building.cutRibbon");
  ASSERT_TRUE(Hurry(teaHouse));
  ASSERT_TRUE(game.Tap(confirm));
  ASSERT_TRUE(game.Tap(teaHouse));
  ASSERT_TRUE(game.Tap(confirm));
  refuse("ground.townExtend");
  ASSERT_TRUE(OpenLand());
  ASSERT_TRUE(game.Tap(confirm));
  EXPECT_NE(GlobalBubble::I->MsgLabel->text(), TextOf("extensions_succeed"));
  refuse("building.put");
  ASSERT_TRUE(Build(inside, "3_fs_button_class_furniture", bookshelf, {51, 67}));
  ASSERT_TRUE(game.Tap(confirm));
  game.Rest(3);

  game.exceptions = {""};
  ASSERT_TRUE(game.Leave());
  game.exceptions = {};
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Plan(), plan);
  EXPECT_FALSE(BlockProxy::Instance()->GetBlockById(forSale)->bUnlock);
  EXPECT_EQ(Supplies::Owned(swing), 0);
  EXPECT_EQ(Sight::Gems(), gemsBefore);
  // The shelf is bought and is now in the stock of the build shop.
  EXPECT_EQ(Supplies::Owned(bookshelf), 1);
  // The shelf costs 320 coins. The refused land must not have cost any.
  EXPECT_EQ(Sight::Coins(), coinsBefore - 320);
  game.Rest(3);
  // Hurry needs a countdown that isn't free, so this also shows that the refused payment hasn't
  // finished the tea house.
  ASSERT_TRUE(Hurry(teaHouse));
  game.Rest(1);
}

}  // namespace
