#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <optional>
#include <tuple>

#include "catalogue/FactoryThingItem.h"
#include "catalogue/GameDragDropThing.h"
#include "catalogue/HintManager.h"
#include "catalogue/UnpaidThing.h"
#include "catalogue/VerticalToggle.h"
#include "config/ConfigManager.h"
#include "customers/NPCCtrller2.h"
#include "customers/NPCManager2.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/LevelUnlockTip.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ConstructionManager.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Ui.h"
#include "session/DataManager.h"
#include "shop/FlowerShopCtrller.h"
#include "tests/play/game/Play.h"
#include "ui/tips/ItemInfoTipUI.h"

namespace {

using namespace Ids;
using KelEngine::UI::UIModule;
constexpr int tiles = 20020002, linden = 22020003;
const std::string shop = "UI Root/ThingFactoryUI/Content/", bar = "UI Root/ManipulateUI/";
const Target buildButton = "UI Root/GameMainUI/BottomLeftAnchor/Build";
const std::string inside = shop + "4_fs_tab_icon_flowerShop/";
const std::string paint = "1_fs_button_class_floor", planters = "2_fs_button_class_planter",
                  furniture = "3_fs_button_class_furniture";
const std::string oven = shop + "2_fs_tab_icon_workshop/Grid/25010001/Icon";
const std::string fences = shop + "6_fs_tab_icon_decoration/tabs/1_fs_button_class_wattle/Grid/";

Target Tab(const std::string& key)
{
  for (const auto& tab : Scene::FindComponents<VerticalToggle>()) {
    if (tab->weight == key) return tab;
  }
  return Ref<Object>();
}

size_t Count(int definition)
{
  return BuildingProxy::Instance()->GetBuildingListByBuildingDefId(definition).size();
}

bool HasBakeryAt(const Grid& cell)
{
  const auto built = BuildingProxy::Instance()->GetBuildingListByBuildingDefId(bakery);
  return built.size() == 1 && built[0]->startGrid == cell;
}

// A player who uses the build shop.
class BuildShopStory : public Play {
 protected:
  // Opens a list on the tab of the flower shop.
  Player::Result OpenList(const std::string& name)
  {
    if (const auto result = game.Tap(buildButton); !result) return result;
    if (const auto result = game.Sees("ThingFactoryUI"); !result) return result;
    if (const auto result = game.Tap(Tab("4_fs_tab_icon_flowerShop")); !result) return result;
    return game.Tap(inside + "Top/" + name);
  }
  // Taps a linden, so that it waits in the town for a yes.
  Player::Result TapLinden()
  {
    const std::string wood = "2_fs_button_class_wood", list = shop + "6_fs_tab_icon_decoration/";
    if (const auto result = OpenFences(); !result) return result;
    if (const auto result = game.Tap(list + "Top/" + wood); !result) return result;
    if (const auto result = game.Tap(list + "tabs/" + wood + "/Grid/" + std::to_string(linden) + "/Icon");
        !result)
      return result;
    game.Rest(1);
    return game.Sees("ManipulateUI");
  }
  // Opens the list of fences and paths.
  Player::Result OpenFences()
  {
    if (const auto result = game.Tap(buildButton); !result) return result;
    const auto result = game.Tap(Tab("6_fs_tab_icon_decoration"));
    game.Rest(0.5);
    return result;
  }
  // Paints the first cell with a new floor.
  Player::Result Paint(const Grid& cell)
  {
    if (const auto result = OpenList(paint); !result) return result;
    game.Drag({Vec2(220, 120), Vec2(220, 560)}, 0);  // scrolls the list down
    // Drag to the side first, as a movement up or down would scroll the list. Then hold the finger while the
    // camera moves.
    const Vec2 beside(700, 360);
    const auto result =
        game.Drag({inside + "tabs/" + paint + "/Grid/20020002/Icon", beside, cell, cell, cell, cell}, 0);
    if (!result) return result;
    return game.Sees("ManipulateUI");
  }
};

TEST_F(BuildShopStory, BuildsABakery)
{
  const Grid place(64, 64);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  game.Rest(1);
  game.TakePicture("build-beds");
  ASSERT_TRUE(game.Press("UI Root/ThingFactoryUI/LeftAnchor/Frame/Guild/Count"));
  // The cells of lists keep their hidden tips.
  const auto isShown = [](const auto& tip) { return tip->object()->activeInScene(); };
  EXPECT_TRUE(
      game.Until([&] { return std::ranges::any_of(Scene::FindComponents<ItemInfoTipUI>(), isShown); }));
  game.Rest(0.3);
  game.TakePicture("build-currency");
  game.Lift();
  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  game.Rest(0.5);
  game.TakePicture("build-workshops");
  ASSERT_TRUE(game.Drag({oven, place}, 0));
  game.Rest(0.15);
  game.TakePicture("build-landing");
  EXPECT_EQ(Count(bakery), 1u);
  EXPECT_LT(Coins(), 1000);
  game.Rest(3);
  game.TakePicture("build-site");

  ASSERT_TRUE(game.Leave());
  server.Restart();
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Count(bakery), 1u);
}

// Also not when the player switches to another program, or when a window opens over the town. The same for a
// thing that the player has let go of in a wrong place and drags on.
TEST_F(BuildShopStory, BuildsNothingAfterEscape)
{
  const Grid place(64, 64), taken(62, 68);
  const std::pair<const char*, std::function<void()>> ends[] = {
      {"the player presses Escape", [] { Input::PressKey("Escape"); }},
      {"the player switches to another program", [] { Scene::Focus(false); }},
      {"a window opens", [] { UIModule::Instance()->GetWindow("OrderPanel")->Open(); }},
      {"a question comes", [] { Tell::Dialog("The server is busy."); }}};
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  for (const auto& [name, end] : ends) {
    for (const bool isBesideShop : {false, true}) {
      SCOPED_TRACE(name);
      Focus::I->SetPosition(Vec3(place.Position()));
      ASSERT_TRUE(game.Tap(buildButton));
      ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
      if (isBesideShop) {
        ASSERT_TRUE(game.Drag({oven, taken}, 0));
        game.Rest(1);
      }
      ASSERT_TRUE(game.Press(isBesideShop ? Target(taken) : Target(oven)));
      for (const Target& way : {Target(Vec2(800, 300)), Target(place)}) ASSERT_TRUE(game.MoveTo(way));
      end();
      game.Rest(0.5);
      game.Lift();
      game.Rest(0.5);
      EXPECT_EQ(Coins(), 1000) << isBesideShop;
      Tell::EndDialog("The server is busy.");
      UIModule::Instance()->CloseAllWindows(false);
      game.Rest(0.5);
    }
  }
}

// A bed was paid but couldn't be placed, so the next one is free. Each kind of tree shows its own number.
TEST_F(BuildShopStory, TellsWhatThePlayerHas)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{bed, 1}}, .rows = "tree\t26010001\t64\t66\n"}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  ASSERT_TRUE(game.Tap(Tab("1_fs_tab_icon_field")));
  game.Rest(0.5);
  const std::string beds = shop + "1_fs_tab_icon_field/Grid/21010001/";
  EXPECT_EQ(game.Read(beds + "Stock"), "In stock: 1");
  EXPECT_FALSE(Scene::Find(beds + "Price")->activeSelf());
  game.TakePicture("build-in-stock");
  ASSERT_TRUE(game.Tap(Tab("3_fs_tab_icon_trees")));
  game.Rest(0.5);
  const std::string trees = shop + "3_fs_tab_icon_trees/Grid/";
  EXPECT_EQ(game.Read(trees + "26010001/Count"), "1");
  EXPECT_EQ(game.Read(trees + "26010002/Count"), "0");
  game.TakePicture("build-trees");
}

// After each tree the shop opens again. The planted tree isn't in stock any more.
TEST_F(BuildShopStory, ShowsThePriceOfTheNextTree)
{
  const std::string tree = shop + "3_fs_tab_icon_trees/Grid/26010001/";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  ASSERT_TRUE(game.Tap(Tab("3_fs_tab_icon_trees")));
  ASSERT_TRUE(game.Drag({tree + "Icon", Grid(64, 66)}, 0));
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  game.Rest(1);
  EXPECT_EQ(Count(26010001), 1u);
  EXPECT_FALSE(Scene::Find(tree + "Stock")->activeSelf());
  EXPECT_TRUE(Scene::Find(tree + "Price")->activeSelf());
}

TEST_F(BuildShopStory, RefusesALockedThingOnlyWhenItIsPulledOut)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 3}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  game.Rest(0.5);
  const auto isRefused = [] {
    const auto labels = Scene::FindComponents<Label>();
    return std::ranges::any_of(labels, [](const auto& label) {
      return label->object()->activeInScene() && label->text() == "Your level is too low.";
    });
  };
  const Vec2 row(220, 200);
  ASSERT_TRUE(game.Drag({row, row + Vec2(0, 100)}, 0));
  game.Rest(0.2);
  EXPECT_FALSE(isRefused()) << "the list only scrolls";
  ASSERT_TRUE(game.Drag({row, row + Vec2(200, 0)}, 0));
  game.Rest(0.2);
  EXPECT_TRUE(isRefused());
}

TEST_F(BuildShopStory, ShowsEveryTab)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{bench, 2}}}));
  ASSERT_TRUE(game.Tap(buildButton));
  for (const char* tab : {"3_fs_tab_icon_trees", "4_fs_tab_icon_flowerShop", "6_fs_tab_icon_decoration"}) {
    game.Tap(Tab(tab));
    game.Rest(0.5);
    game.TakePicture(std::string("build-") + tab);
  }
}

// A thing that is tapped is shown on a free place and waits for the player's yes.
TEST_F(BuildShopStory, BuysWhatIsTapped)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  ASSERT_TRUE(game.Tap(oven));
  game.Rest(1);
  game.TakePicture("build-asked");
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/No"));
  EXPECT_EQ(Count(bakery), 0u);
  EXPECT_EQ(Coins(), 1000);
  Input::TurnWheel(-3);
  game.Rest(0.5);
  const float zoom = Focus::I->CurrentCameraZoom();
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Tap(oven));
  game.Rest(1);
  EXPECT_EQ(Focus::I->CurrentCameraZoom(), zoom);
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  game.Rest(1);
  UIModule::Instance()->CloseAllWindows(false);
  game.Rest(2.5);
  EXPECT_NEAR(Focus::I->CurrentCameraZoom(), zoom, 0.01f);
  game.TakePicture("build-bought");
  EXPECT_EQ(Count(bakery), 1u);
  EXPECT_LT(Coins(), 1000);
}

// The next player doesn't get the list where the last one has left it.
TEST_F(BuildShopStory, BeginsAtTheTopForEachPlayer)
{
  const auto top = [] { return Scene::Find(shop + "2_fs_tab_icon_workshop")->localPosition.y; };
  const auto open = [&](const char* player) {
    return game.LogIn(player, {.level = 12}) && game.Tap(buildButton) && game.Sees("ThingFactoryUI");
  };
  ASSERT_TRUE(open("Robin"));
  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  game.Rest(0.5);
  const float start = top();
  ASSERT_TRUE(game.Drag({Vec2(220, 200), Vec2(220, 500)}, 0.5));
  game.Rest(2);
  EXPECT_GT(top(), start + 100);
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(open("Ben"));
  EXPECT_FALSE(Scene::Find(shop + "2_fs_tab_icon_workshop")->activeInScene());
  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  game.Rest(0.5);
  EXPECT_EQ(top(), start);
}

TEST_F(BuildShopStory, TellsWhatNeedsOtherLand)
{
  constexpr const char* waterBed = "21020001/Icon";
  const std::string beds = "1_fs_tab_icon_field";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Tap(Tab(beds)));
  ASSERT_TRUE(game.Tap(shop + beds + "/Grid/" + waterBed));
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(),
            "It needs this land: Lily lake\nOpen this first: Clover field, Mill meadow");
}

// After a piece of a path, the next one waits beside it for a yes.
TEST_F(BuildShopStory, LaysAPath)
{
  constexpr int path = 22010003;
  const Grid start(64, 64);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  const size_t before = Count(path);
  ASSERT_TRUE(OpenFences());
  ASSERT_TRUE(game.Drag({fences + std::to_string(path) + "/Icon", start}, 0));
  for (size_t pieces = 1; pieces <= 3; pieces++) {
    ASSERT_TRUE(game.Sees("ManipulateUI"));
    game.Rest(1);
    EXPECT_EQ(Count(path), before + pieces);
    ASSERT_TRUE(game.Tap(bar + (pieces < 3 ? "BuyItem/Box/Yes" : "BuyItem/Box/No")));
  }
  game.Rest(1);
  EXPECT_EQ(Count(path), before + 3);
  EXPECT_TRUE(game.Misses("ManipulateUI"));
}

// After a drag the shop is open for the next one. After a tap the next tree is offered as far away as the
// player has put the one before it, until the coins are gone.
TEST_F(BuildShopStory, PlantsTreesInARow)
{
  const std::vector<Grid> cells{{70, 66}, {67, 66}, {64, 66}, {61, 66}};
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 190}}}));
  const size_t before = Count(linden);
  ASSERT_TRUE(OpenFences());
  const std::string wood = "2_fs_button_class_wood", list = shop + "6_fs_tab_icon_decoration/",
                    tree = list + "tabs/" + wood + "/Grid/22020003/Icon";
  ASSERT_TRUE(game.Tap(list + "Top/" + wood));
  for (int i = 0; i < 2; i++) {
    ASSERT_TRUE(game.Drag({tree, cells[i]}, 0));
    const Vec3 view = Focus::I->object()->position();
    ASSERT_TRUE(game.Sees("ThingFactoryUI"));
    game.Rest(1);
    EXPECT_EQ(Focus::I->object()->position(), view);
  }
  ASSERT_TRUE(game.Tap(tree));
  for (int i = 0; i < 2; i++) {
    game.Rest(1);
    game.TakePicture("build-row-" + std::to_string(i));
    ASSERT_TRUE(game.Pay(bar + "BuyItem/Box/Yes"));
  }
  game.Rest(1);
  EXPECT_TRUE(game.Misses("ManipulateUI"));
  EXPECT_EQ(Count(linden), before + cells.size());
  const auto built = BuildingProxy::Instance()->GetBuildingListByBuildingDefId(linden);
  for (const Grid& cell : cells)
    EXPECT_EQ(std::ranges::count(built, cell, [](const auto& tree) { return tree->startGrid; }), 1)
        << cell.X();
}

// Whoever drags one thing out reaches into the shop for the next one. If it had closed, the finger would move
// the map. Only after a house that can't be built twice it is closed.
TEST_F(BuildShopStory, StaysOpenForTheNextThing)
{
  constexpr int fairFlags = 22050002;
  const std::string inShop = "4_fs_tab_icon_flowerShop", decorations = "6_fs_tab_icon_decoration";
  const struct {
    std::string tab, smallTab;
    int thing;
    Grid cell;
  } cases[] = {{"1_fs_tab_icon_field", "", bed, {66, 64}},
               {"3_fs_tab_icon_trees", "", 26010001, {68, 66}},
               {inShop, planters, stand, {51, 68}},
               {inShop, furniture, 23040001, {52, 64}},
               {decorations, "2_fs_button_class_wood", bench, {66, 67}},
               {decorations, "3_fs_button_class_statue", 22030001, {68, 64}},
               {decorations, "4_fs_button_class_water", 22040001, {66, 63}},
               {decorations, "5_fs_button_class_activity", fairFlags, {62, 67}},
               {"2_fs_tab_icon_workshop", "", bakery, {62, 63}}};
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 5000}, {fairFlags, 1}}}));
  ASSERT_TRUE(game.Tap(buildButton));
  for (const auto& one : cases) {
    SCOPED_TRACE(one.thing);
    ASSERT_TRUE(game.Sees("ThingFactoryUI"));
    const size_t before = Count(one.thing);
    std::string list = shop + one.tab;
    ASSERT_TRUE(game.Tap(Tab(one.tab)));
    if (!one.smallTab.empty()) {
      ASSERT_TRUE(game.Tap(list + "/Top/" + one.smallTab));
      list += "/tabs/" + one.smallTab;
    }
    ASSERT_TRUE(game.Drag(
        {list + "/Grid/" + std::to_string(one.thing) + "/Icon", Vec2(700, 360), one.cell, one.cell, one.cell},
        0));
    game.Rest(1);
    game.TakePicture("build-next-" + std::to_string(one.thing));
    EXPECT_EQ(Count(one.thing), before + 1);
  }
  EXPECT_TRUE(game.Misses("ThingFactoryUI"));
}

// The player has taken a tree back and planted it at the same place. The next one still gets some room.
TEST_F(BuildShopStory, GivesTreesRoomAlsoAfterOneWasPlantedAgain)
{
  const Grid cell(70, 66);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(OpenFences());
  const std::string wood = "2_fs_button_class_wood", list = shop + "6_fs_tab_icon_decoration/",
                    tree = list + "tabs/" + wood + "/Grid/22020003/Icon";
  ASSERT_TRUE(game.Tap(list + "Top/" + wood));
  for (const bool isAgain : {false, true}) {
    ASSERT_TRUE(game.Drag({tree, cell}, 0));
    ASSERT_TRUE(game.Sees("ThingFactoryUI"));
    game.Rest(1);
    if (isAgain) break;
    ASSERT_TRUE(game.Tap("UI Root/ThingFactoryUI/LeftAnchor/Frame/Close"));
    ASSERT_TRUE(game.Misses("ThingFactoryUI"));
    const auto planted = MapCtrller::I->GetThingOnMap(
        [&](const ThingOnMap& thing) { return thing.DefID == linden && thing.Start == cell; });
    ASSERT_TRUE(planted);
    ASSERT_TRUE(game.Hold(planted->Trans, 0.7));
    ASSERT_TRUE(game.Tap(bar + "ToolBox/Box/Store"));
    game.Rest(1);
    ASSERT_TRUE(OpenFences());
    ASSERT_TRUE(game.Tap(list + "Top/" + wood));
  }
  ASSERT_TRUE(game.Tap(tree));
  game.Rest(1);
  ASSERT_TRUE(game.Pay(bar + "BuyItem/Box/Yes"));
  game.Rest(1);
  EXPECT_TRUE(BuildingProxy::Instance()->GetBuildingByBuildingDefId(linden, cell + Grid(0, -2)));
}

// Paths lie around two free cells. The first piece leads to the second, and there the row ends.
TEST_F(BuildShopStory, TellsWhyAPathEnds)
{
  constexpr int path = 22010003;
  Start start{.level = 8, .items = {{coins, 1000}}};
  for (const Grid cell : {Grid(63, 64), Grid(64, 63), Grid(64, 65), Grid(65, 63), Grid(65, 65), Grid(66, 64)})
    start.things.push_back({path, cell});
  ASSERT_TRUE(game.LogIn("Robin", start));
  ASSERT_TRUE(OpenFences());
  ASSERT_TRUE(game.Drag({fences + std::to_string(path) + "/Icon", Grid(64, 64)}, 0));
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  game.Rest(0.5);
  game.TakePicture("path-ends");
  EXPECT_TRUE(game.Misses("ManipulateUI"));
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), "In the way: Cobble path");
}

// The next piece is offered also when the coins are gone. Whoever goes on tapping only reads what is missing.
// In the store these taps would pay gems.
TEST_F(BuildShopStory, TellsWhenThereIsNoMoneyForTheNextPiece)
{
  constexpr int fence = 22010002;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 25}, {gems, 500}}}));
  const size_t before = Count(fence);
  ASSERT_TRUE(OpenFences());
  ASSERT_TRUE(game.Tap(fences + std::to_string(fence) + "/Icon"));
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  game.Rest(1);
  const auto yes = Finger::Find(*Scene::Find(bar + "BuyItem/Box/Yes")).point;
  ASSERT_TRUE(yes);
  for (int i = 0; i < 8; i++) {
    Finger::Tap(*yes);
    game.Rest(0.8);
  }
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), "Not enough coins.");
  game.TakePicture("build-no-money");
  EXPECT_EQ(Count(fence), before + 2);
  EXPECT_EQ(Gems(), 500);
  EXPECT_EQ(Scene::FindComponents<UnpaidThing>().size(), 1u);
  EXPECT_TRUE(game.Tap(bar + "BuyItem/Box/No"));
}

// Each tap buys a piece, but a double tap buys only one.
TEST_F(BuildShopStory, LaysAPathQuickly)
{
  constexpr int path = 22010003;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(OpenFences());
  ASSERT_TRUE(game.Tap(fences + std::to_string(path) + "/Icon"));
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  game.Rest(1);
  const auto yes = Finger::Find(*Scene::Find(bar + "BuyItem/Box/Yes")).point;
  ASSERT_TRUE(yes);
  // After a double tap the player puts the next piece elsewhere.
  const Vec2 elsewhere = MapCtrller::I->tkCam->WorldToScreen(Vec3(Grid(56, 52).Position())).xy();
  const size_t none = Count(path);
  for (const auto& [point, frames] : {std::pair(*yes, 3), {*yes, 3}, {elsewhere, 3}, {*yes, 16}}) {
    Finger::Tap(point);
    for (int frame = 0; frame < frames; frame++) Scene::Step();
  }
  EXPECT_EQ(Count(path), none + 2);

  const auto tap = [&](const std::vector<int>& framesBetween) {
    const size_t before = Count(path);
    for (const int frames : framesBetween) {
      Finger::Tap(*yes);
      for (int frame = 0; frame < frames; frame++) Scene::Step();
    }
    game.Rest(1);
    return Count(path) - before;
  };
  for (const int frames : {5, 6, 9}) EXPECT_EQ(tap(std::vector(5, frames)), 5u) << frames;
  for (const int frames : {2, 4}) EXPECT_EQ(tap({frames, 16}), 1u) << frames;
}

// After a tree the same button offers the next one, which costs more.
TEST_F(BuildShopStory, PlantsOneTreeForASlowDoubleClick)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  const size_t before = Count(linden);
  ASSERT_TRUE(TapLinden());
  const auto yes = Finger::Find(*Scene::Find(bar + "BuyItem/Box/Yes")).point;
  ASSERT_TRUE(yes);
  for (const auto& [pause, planted] : {std::pair(0.5, 1), {1.0, 1}, {1.0, 2}}) {
    Finger::Tap(*yes);
    game.Rest(pause);
    EXPECT_EQ(Count(linden), before + planted);
  }
}

// The next tree isn't in the way when the player goes on with something else, and isn't bought by that.
TEST_F(BuildShopStory, OffersTheNextTreeOnlyUntilThePlayerTapsSomethingElse)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  const auto signs = Scene::FindComponents<LevelUnlockTip>();
  const auto sign = std::ranges::find_if(signs, [](const auto& one) {
    return BlockProxy::Instance()->GetBlockById(one->BlockId())->isReachLevel();
  });
  ASSERT_NE(sign, signs.end());
  const ThingOnMapPtr bush = MapCtrller::I->GetThingOnMap([&](const ThingOnMap& one) {
    const auto land = BlockProxy::Instance()->GetBlockByGrid(one.Start);
    return one.Type == ThingType::OutdoorDecorations && land &&
           land->blockConfig->blockId == (*sign)->BlockId();
  });
  ASSERT_TRUE(bush);
  const std::pair<Target, const char*> others[] = {{bouquetTable, "FlowerMakeTablePanel"},
                                                   {*sign, "LevelUnlockUI"},
                                                   {bush->Start, "LevelUnlockUI"},
                                                   {Grid(52, 56), "PlantUI"}};
  for (const auto& [other, window] : others) {
    ASSERT_TRUE(TapLinden());
    ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
    game.Rest(1);
    const size_t before = Count(linden);
    GlobalBubble::I->MsgLabel->SetText("");
    EXPECT_EQ(Scene::FindComponents<UnpaidThing>().size(), 1u);
    ASSERT_TRUE(game.Tap(other));
    EXPECT_TRUE(game.Sees(window));
    EXPECT_TRUE(Scene::FindComponents<UnpaidThing>().empty());
    EXPECT_EQ(Count(linden), before);
    EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), "") << "the player has asked for no other tree";
    UIModule::Instance()->CloseWindow(window);
    game.Rest(1);
  }
}

// The cell that the player wants may lie behind a tree.
TEST_F(BuildShopStory, PutsTheNextTreeBehindAnother)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(TapLinden());
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  game.Rest(1);
  const auto next = Scene::FindComponent<UnpaidThing>();
  ASSERT_TRUE(next);
  const Vec3 before = next->object()->position();
  ASSERT_TRUE(game.Tap(linden));
  ASSERT_TRUE(next);
  EXPECT_NE(next->object()->position(), before);
}

// The player taps beside the button, and at once again on it. That isn't a double tap. And a tap that bought
// nothing doesn't buy later, when the player has begun another path.
TEST_F(BuildShopStory, BuysAPieceAfterATapBesideTheButton)
{
  constexpr int path = 22010003;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  for (int i = 0; i < 2; i++) {
    ASSERT_TRUE(OpenFences());
    ASSERT_TRUE(game.Tap(fences + std::to_string(path) + "/Icon"));
    ASSERT_TRUE(game.Sees("ManipulateUI"));
    game.Rest(3);
    const auto yes = Finger::Find(*Scene::Find(bar + "BuyItem/Box/Yes")).point;
    ASSERT_TRUE(yes);
    const Vec2 beside = *yes - Vec2(38 / Ui::pixelSize(), 0);
    const size_t before = Count(path);
    for (const auto& [point, seconds, bought] : {std::tuple(beside, 0.25, 0u),
                                                 {*yes, 1.0, 1u},
                                                 {beside, 0.25, 1u},
                                                 {*yes, 0.25, 2u},
                                                 {*yes, 1.0, 2u}}) {
      Finger::Tap(point);
      game.Rest(seconds);
      EXPECT_EQ(Count(path), before + bought);
    }
    ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/No"));
  }
}

// A piece of a fence turns when the player puts it round a corner.
TEST_F(BuildShopStory, TurnsAFenceWithItsRow)
{
  constexpr int fence = 22010001;
  const Grid start(64, 64), corner(64, 65);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(OpenFences());
  ASSERT_TRUE(game.Drag({fences + std::to_string(fence) + "/Icon", start}, 0));
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(corner));
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/No"));
  const auto facingAt = [](const Grid& cell) {
    const auto piece = MapCtrller::I->GetThingOnMap(
        [&](const ThingOnMap& thing) { return thing.DefID == fence && thing.Start == cell; });
    return piece ? std::optional(piece->Orient) : std::nullopt;
  };
  EXPECT_EQ(facingAt(start), PutItemOrient::West);
  EXPECT_EQ(facingAt(corner), PutItemOrient::East);
}

// While it waits, the player may move the map, tap another place for it, or drag it.
TEST_F(BuildShopStory, PutsWhatIsTappedWherePlayersWant)
{
  const Grid free(64, 64), taken(55, 69);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  ASSERT_TRUE(game.Tap(oven));
  game.Rest(1);
  ASSERT_TRUE(game.Drag({Vec2(900, 200), Vec2(500, 260)}, 0));
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  ASSERT_TRUE(game.Tap(taken));
  game.Rest(0.5);
  game.TakePicture("build-taken");
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  EXPECT_EQ(Count(bakery), 0u);
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  ASSERT_TRUE(game.Tap(free + Grid(4, 0)));
  Focus::I->SetPosition(Vec3(Grid(90, 40).Position()));
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  game.Rest(1);
  EXPECT_EQ(Count(bakery), 0u) << "the player didn't see it";
  ASSERT_TRUE(game.Drag({free + Grid(4, 0), free}, 0));
  game.Rest(0.5);
  game.TakePicture("build-moved");
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  game.Rest(1);
  EXPECT_TRUE(HasBakeryAt(free));
}

// A thing that is released where it doesn't fit stays there, beside the shop. When the player drags it on,
// letting go of it buys it, as with a thing from the shop.
TEST_F(BuildShopStory, KeepsWhatIsLetGoInAWrongPlace)
{
  const Grid free(64, 64), taken(62, 68), alsoTaken(60, 66);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  GlobalBubble::I->MsgLabel->SetText("");
  ASSERT_TRUE(game.Drag({oven, taken}, 0));
  game.TakePicture("build-refused");
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), "") << "the reason is already written over it";
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  game.Rest(1);
  game.TakePicture("build-waits");
  const Vec3 view = Focus::I->object()->position();
  ASSERT_TRUE(game.Tap(taken));
  game.Rest(0.5);
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  ASSERT_TRUE(game.Drag({taken, alsoTaken}, 0));
  game.Rest(1);
  game.TakePicture("build-waits-again");
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  EXPECT_EQ(Focus::I->object()->position(), view) << "both places are in view beside the shop";
  EXPECT_EQ(Coins(), 1000);
  ASSERT_TRUE(game.Drag({alsoTaken, free}, 0));
  game.Rest(1);
  game.TakePicture("build-dragged-on");
  EXPECT_TRUE(HasBakeryAt(free));
  EXPECT_EQ(Coins(), 850);
  EXPECT_TRUE(game.Misses("ManipulateUI"));
}

// A stand doesn't leave the flower shop, which stays in view. So nobody buys one whose finger lets go of it
// far outside.
TEST_F(BuildShopStory, AsksWhoLetsGoBesideTheShop)
{
  const Grid outside(44, 74);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{coins, 1000}}}));
  ASSERT_TRUE(OpenList(planters));
  const Grid taken = BuildingProxy::Instance()->GetBuildingListByBuildingDefId(stand)[0]->startGrid;
  const std::string icon = inside + "tabs/" + planters + "/Grid/" + std::to_string(stand) + "/Icon";
  ASSERT_TRUE(game.Drag({icon, Vec2(700, 400), taken, taken, taken, taken}));
  game.Rest(1);
  ASSERT_TRUE(game.Drag({Scene::FindComponent<UnpaidThing>(), outside, outside, outside}));
  game.Rest(1);
  game.TakePicture("build-beside-shop");
  EXPECT_EQ(Coins(), 1000);
  EXPECT_TRUE(game.Tap(bar + "BuyItem/Box/No"));
}

// The button hides the place, so the player may not want to build there.
TEST_F(BuildShopStory, AsksWhoLetsGoOverAButton)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  const auto button = Finger::Find(*Scene::Find("UI Root/GameMainUI/BottomRightAnchor/OrderButton")).point;
  ASSERT_TRUE(button);
  const Vec2 way = Grid(64, 64).Position() + Vec2(0, 0.6f) - MapMath::ScreenToWorldPoint(*button);
  Focus::I->SetPosition(Focus::I->object()->position() + Vec3(way));
  ASSERT_TRUE(game.Press(oven));
  ASSERT_TRUE(game.MoveTo(Vec2(700, 300)));
  const int finger = Input::touches.front().id;
  Input::Put(finger, *button);
  Scene::Step();
  Input::Put(finger, std::nullopt);
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  game.Rest(1);
  game.TakePicture("build-over-button");
  EXPECT_EQ(Coins(), 1000);
  EXPECT_TRUE(game.Tap(bar + "BuyItem/Box/No"));
}

// A customer comes to the place after it was chosen. The thing waits there until the customer has gone.
TEST_F(BuildShopStory, KeepsTheThingWhileACustomerStandsThere)
{
  constexpr int customer = 99010001;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(OpenList(planters));
  const size_t before = Count(stand);
  ASSERT_TRUE(game.Tap(inside + "tabs/" + planters + "/Grid/" + std::to_string(stand) + "/Icon"));
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  game.Rest(1);
  const auto waiting = Scene::FindComponents<UnpaidThing>();
  ASSERT_EQ(waiting.size(), 1u);
  const auto npc = NPCManager2::Instance()->RunNPC(customer);
  npc->StopState();
  npc->Place(MapCtrller::I->WorldPosToGrid(waiting[0]->object()->position()));
  npc->Idle(false);
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  game.Rest(0.5);
  game.TakePicture("build-customer");
  EXPECT_EQ(Scene::FindComponents<UnpaidThing>().size(), 1u);
  EXPECT_EQ(Count(stand), before);
  npc->LeaveTown();
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  game.Rest(1);
  EXPECT_EQ(Count(stand), before + 1);
}

// Red dots mark only what can be built now.
TEST_F(BuildShopStory, CallsOnlyForWhatCanBeBuilt)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{coins, 1000}}}));
  const auto* const hints = HintManager::Instance();
  for (const auto* row : ConfigManager::FindAll<Module_item_storeConfig>()) {
    if (!hints->IsItemHint(*row)) continue;
    EXPECT_EQ(ConstructionManager::Instance()->CanDragAndDrop(row->itemDefId), 0) << row->itemDefId;
    EXPECT_FALSE(ConstructionManager::NeededLand(row->itemDefId)) << row->itemDefId;
  }
}

// It asks when the shop closes, unless the player opens something else.
TEST_F(BuildShopStory, ForgetsWhatNobodyWantsAnyMore)
{
  const Grid taken(62, 68);
  const auto waiting = [] { return Scene::FindComponents<UnpaidThing>().size(); };
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  for (int i = 0; i < 2; i++) {
    ASSERT_TRUE(game.Drag({oven, taken}, 0));
    game.Rest(1);
  }
  EXPECT_EQ(waiting(), 1u);
  ASSERT_TRUE(game.Tap(Grid(64, 64)));
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  game.TakePicture("build-called");
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/No"));
  game.Rest(0.1);
  EXPECT_EQ(waiting(), 0u);

  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Drag({oven, taken}, 0));
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomRightAnchor/OrderButton"));
  ASSERT_TRUE(game.Sees("OrderPanel"));
  game.Rest(0.1);
  EXPECT_EQ(waiting(), 0u);
}

TEST_F(BuildShopStory, SellsNothingToWhoCannotPay)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1}}}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  ASSERT_TRUE(game.Drag({oven, Grid(64, 64)}, 0));
  game.TakePicture("build-poor");
  EXPECT_EQ(Count(bakery), 0u);
  EXPECT_EQ(Coins(), 1);
}

// A price that the player couldn't pay turns green when they get coins while "Build" is open.
TEST_F(BuildShopStory, ShowsWhichPriceCanBePaid)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1}}}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  const auto offer = Scene::Find(oven)->parent()->Get<FactoryThingItem>();
  const std::string red = offer->AffordNum->text();
  UserDataManager::Instance()->AddCurrency(coins, 100000, false);
  EXPECT_NE(offer->AffordNum->text(), red);
  UserDataManager::Instance()->AddCurrency(coins, -100000, false);  // the server doesn't know of them
  EXPECT_EQ(offer->AffordNum->text(), red);
}

// The player leaves the town while their finger still holds a new building.
TEST_F(BuildShopStory, PutsNothingDownAfterThePlayerHasLeft)
{
  const Grid forSale(76, 54), free(68, 64);
  const auto hold = [&](const Grid& cell) {
    Focus::I->SetPosition(Vec3(cell.Position()));
    ASSERT_TRUE(game.Tap(buildButton));
    ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
    ASSERT_TRUE(game.Press(oven));
    ASSERT_TRUE(game.MoveTo(cell));
    ASSERT_TRUE(game.Misses("ThingFactoryUI"));
  };
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_NO_FATAL_FAILURE(hold(forSale));
  DataManager::Instance()->ReturnBackToLogin("", "", false);
  ASSERT_TRUE(game.Until(Game::IsLoginOpen));
  game.Lift();
  game.Rest(1);
  EXPECT_TRUE(Game::IsLoginOpen());

  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_NO_FATAL_FAILURE(hold(free));
  const int before = Coins();
  DataManager::Instance()->EnterVisit(1001, 0);
  game.Rest(0.25);
  game.Lift();  // on the loading picture
  game.Rest(0.25);
  EXPECT_EQ(Coins(), before);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  game.Rest(1);
  EXPECT_TRUE(game.Misses("ThingFactoryUI"));
}

// Each tap paints one more cell. A single yes pays for all.
TEST_F(BuildShopStory, PaintsTheFlowerShop)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{coins, 1000}}}));
  const size_t before = Count(tiles);
  ASSERT_TRUE(Paint({52, 65}));
  ASSERT_TRUE(game.Tap(Grid(52, 64)));
  game.Rest(0.5);
  game.TakePicture("build-painted");
  EXPECT_EQ(Count(tiles), before);
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box")) << "between its buttons";
  // The same for the player's coins, name and likes, with the floor behind them.
  for (const std::string part : {"Coins/Back", "Face/Name", "Face/Heart", "Face/Likes"}) {
    const Target counter = "UI Root/GameMainUI/TopLeftAnchor/" + part;
    ASSERT_TRUE(game.Drag({Grid(52, 66), counter}, 0));
    ASSERT_TRUE(game.Tap(counter));
  }
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  game.Rest(1);
  EXPECT_EQ(Count(tiles), before + 2);
  EXPECT_LT(Coins(), 1000);
  game.TakePicture("build-painted-next");

  EXPECT_TRUE(game.Sees("ThingFactoryUI")) << "for the next floor";
  ASSERT_TRUE(game.Tap("UI Root/ThingFactoryUI/LeftAnchor/Frame/Close"));
  ASSERT_TRUE(game.Hold(bench, 0.7));
  game.Rest(0.5);
  EXPECT_TRUE(game.Misses("ThingFactoryUI"));
}

// What isn't paid yet stays when the player taps land for sale. It goes when the player opens a window, with
// a word.
TEST_F(BuildShopStory, KeepsWhatWaitsForItsPayment)
{
  const Grid forSale(76, 52);
  const auto message = [] { return GlobalBubble::I->MsgLabel->text(); };
  const Target orders = "UI Root/GameMainUI/BottomRightAnchor/OrderButton";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{coins, 1000}}}));
  ASSERT_TRUE(Paint({52, 65}));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(forSale));
  EXPECT_EQ(message(), "This land isn't yours");
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  ASSERT_TRUE(game.Tap(orders));
  EXPECT_EQ(message(), "Not paid yet, so it's back in the build shop.");

  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  ASSERT_TRUE(game.Tap(oven));
  game.Rest(1);
  GlobalBubble::I->MsgLabel->SetText("");
  ASSERT_TRUE(game.Tap(forSale));
  game.Rest(0.5);
  game.TakePicture("build-on-land-for-sale");
  EXPECT_EQ(Scene::FindComponents<UnpaidThing>().size(), 1u);
  EXPECT_TRUE(game.Misses("LevelUnlockUI"));
  EXPECT_EQ(message(), "") << "the reason is written over it";
  ASSERT_TRUE(game.Tap(orders));
  ASSERT_TRUE(game.Sees("OrderPanel"));
  EXPECT_EQ(message(), "Not paid yet, so it's back in the build shop.");
}

// A word about the thing would cover the name at the login.
TEST_F(BuildShopStory, SaysNothingAboutItsPaymentAfterThePlayerHasLeft)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  ASSERT_TRUE(game.Tap(oven));
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  GlobalBubble::I->MsgLabel->SetText("");
  ASSERT_TRUE(game.Leave());
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), "");
}

// Wallpaper stays on the piece of the wall where it was shown, up to both ends of each wall.
TEST_F(BuildShopStory, HangsWallpaperWhereItWasShown)
{
  constexpr int paper = 20010001;
  const std::string icon = inside + "tabs/" + paint + "/Grid/20010001/Icon";
  const int width = Screen::width, height = Screen::height;
  for (const auto& [w, h] : {std::pair(1280, 720), std::pair(1024, 768)}) {
    Screen::SetResolution(w, h);
    ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{paper, 20}}}));
    ASSERT_TRUE(OpenList(paint));
    const auto room = MapCtrller::I->GetFlowerShopOnMap();
    for (const auto& wall : {room->LeftWallGrids(), room->RightWallGrids()}) {
      for (const Grid& cell : {wall.front(), wall[wall.size() / 2], wall.back()}) {
        SCOPED_TRACE(cell.ToString());
        ASSERT_TRUE(game.Drag({icon, Vec2(700, 360), cell, cell, cell, cell}, 0));
        game.Rest(1);
        EXPECT_TRUE(BuildingProxy::Instance()->GetBuidlingByGrid(cell, 2));
      }
    }
    EXPECT_EQ(Count(paper), 6u);
    game.TakePicture("build-wallpaper-" + std::to_string(w));
    ASSERT_TRUE(game.Leave());
  }
  Screen::SetResolution(width, height);
}

// Behind the top of a wall there may be land that isn't the player's.
TEST_F(BuildShopStory, HangsWallpaperUpToTheTopOfTheWalls)
{
  constexpr int paper = 20010001;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{coins, 1000}}}));
  ASSERT_TRUE(OpenList(paint));
  const auto room = MapCtrller::I->GetFlowerShopOnMap();
  const Grid first = room->LeftWallGrids().front();
  ASSERT_TRUE(game.Drag(
      {inside + "tabs/" + paint + "/Grid/20010001/Icon", Vec2(700, 360), first, first, first, first}, 0));
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  game.Rest(1);
  for (const auto& wall : {room->LeftWallGrids(), room->RightWallGrids()}) {
    const Grid cell = wall[wall.size() / 2];
    Vec2 point = Grid::GetCenterScreenPosition(cell, cell + Grid(1, 1)).xy();
    while (!room->WallAt(point)) point.y++;
    while (room->WallAt(point + Vec2(0, 4))) point.y++;
    Finger::Tap(point);
    game.Rest(0.5);
  }
  game.TakePicture("build-wallpaper-top");
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  game.Rest(1);
  EXPECT_EQ(Count(paper), 3u);
}

// While wallpaper waits for its payment, the player may move the map and tap anywhere.
TEST_F(BuildShopStory, HangsNoWallpaperFarFromTheFinger)
{
  const Grid lawn(64, 64);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{coins, 1000}}}));
  ASSERT_TRUE(OpenList(paint));
  const Grid wall = MapCtrller::I->GetFlowerShopOnMap()->LeftWallGrids().front();
  ASSERT_TRUE(game.Drag(
      {inside + "tabs/" + paint + "/Grid/20010001/Icon", Vec2(700, 360), wall, wall, wall, wall}, 0));
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(lawn));
  game.Rest(0.5);
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  game.Rest(1);
  EXPECT_EQ(Count(20010001), 1u);
}

// On a desktop the pointer can leave the window.
TEST_F(BuildShopStory, PaintsNothingBesideTheWindow)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{coins, 1000}}}));
  ASSERT_TRUE(OpenList(paint));
  game.Rest(1);
  ASSERT_TRUE(game.Press(inside + "tabs/" + paint + "/Grid/20020001/Icon"));
  ASSERT_TRUE(game.MoveTo(Vec2(800, 300)));
  const int finger = Input::touches.front().id;
  Input::Put(finger, Vec2(-900, 300));
  game.Rest(0.2);
  Input::Put(finger, std::nullopt);
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  EXPECT_EQ(Coins(), 1000);
  EXPECT_TRUE(game.Tap(barn));
  EXPECT_TRUE(game.Sees("StoragePanel"));
}

// The same for a thing that waits beside the shop. The town doesn't follow it out of sight.
TEST_F(BuildShopStory, BuildsNothingBesideTheWindow)
{
  const Grid taken(62, 68);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Tap(Tab("2_fs_tab_icon_workshop")));
  for (const bool isBesideShop : {false, true}) {
    if (isBesideShop) {
      ASSERT_TRUE(game.Tap(buildButton));
      ASSERT_TRUE(game.Drag({oven, taken}, 0));
      game.Rest(1);
    }
    ASSERT_TRUE(game.Press(isBesideShop ? Target(taken) : Target(oven)));
    ASSERT_TRUE(game.MoveTo(Vec2(800, 300)));
    const Vec3 view = Focus::I->object()->position();
    const int finger = Input::touches.front().id;
    Input::Put(finger, Vec2(static_cast<float>(Screen::width) * 3, 200));
    Scene::Step();
    Input::Put(finger, std::nullopt);
    game.Rest(1);
    EXPECT_EQ(Coins(), 1000) << isBesideShop;
    EXPECT_LT((Focus::I->object()->position() - view).xy().length(), 5) << isBesideShop;
  }
}

// The player can't pay for all cells together, so none of them stays.
TEST_F(BuildShopStory, PaintsNoMoreThanCanBePaid)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{coins, 40}}}));
  const size_t before = Count(tiles);
  ASSERT_TRUE(Paint({52, 65}));
  ASSERT_TRUE(game.Tap(Grid(52, 64)));
  EXPECT_TRUE(game.Misses("ManipulateUI"));
  EXPECT_TRUE(game.Sees("ThingFactoryUI"));
  game.Rest(0.5);
  game.TakePicture("build-unpainted");
  EXPECT_EQ(Count(tiles), before);
  EXPECT_EQ(Coins(), 40);
}

// A carpet is also seen beside the shop. But when it was on the floor, it stays there, also if the finger
// leaves the shop. Then it isn't bought without a question.
TEST_F(BuildShopStory, KeepsCarpetsOnTheFloorOfTheShop)
{
  const Vec2 besideShop(600, 150);  // on the screen, when the camera shows the shop
  const Grid floor(52, 65);
  const std::string carpet = inside + "tabs/" + furniture + "/Grid/23040001/Icon";
  const auto shown = [] { return Scene::FindComponent<GameDragDropThing>(); };
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{coins, 1000}}}));
  ASSERT_TRUE(OpenList(furniture));
  ASSERT_TRUE(game.Press(carpet));
  ASSERT_TRUE(game.MoveTo(besideShop));
  game.Rest(1);
  ASSERT_TRUE(shown());
  EXPECT_FALSE(shown()->canPut());
  const Vec2 place = MapMath::MapCamera()->WorldToViewport(shown()->object()->position()).xy();
  EXPECT_NEAR(place.x, besideShop.x / 1280, 0.05f);
  EXPECT_NEAR(place.y, besideShop.y / 720, 0.05f);
  game.Lift();
  game.Rest(1);
  game.TakePicture("build-carpet-waits");
  EXPECT_EQ(Scene::FindComponents<UnpaidThing>().size(), 1u);
  EXPECT_EQ(Coins(), 1000);

  ASSERT_TRUE(game.Press(carpet));
  for (const Target& target : {Target(floor), Target(floor), Target(floor), Target(besideShop)})
    ASSERT_TRUE(game.MoveTo(target));
  game.Rest(0.5);
  ASSERT_TRUE(shown());
  EXPECT_TRUE(shown()->canPut());
  game.TakePicture("build-carpet");
  game.Lift();
  game.Rest(1);
  EXPECT_EQ(Coins(), 1000);
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  game.Rest(1);
  EXPECT_LT(Coins(), 1000);
  EXPECT_TRUE(game.Sees("ThingFactoryUI")) << "for the next one";
}

TEST_F(BuildShopStory, HangsIvyRoundTheDoor)
{
  constexpr int ivy = 23010001;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .items = {{coins, 1000}}}));
  ASSERT_TRUE(OpenList(paint));
  ASSERT_TRUE(game.Drag({Vec2(220, 200), Vec2(220, 400)}, 0));
  const Grid place(53, 68);  // any place will do, as there is only one door
  ASSERT_TRUE(
      game.Drag({inside + "tabs/" + paint + "/Grid/23010001/Icon", Vec2(800, 300), place, place, place}, 0));
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  game.Rest(0.5);
  game.TakePicture("build-door");
  ASSERT_TRUE(game.Tap(bar + "BuyItem/Box/Yes"));
  game.Rest(1);
  EXPECT_EQ(Count(ivy), 1u);
  EXPECT_EQ(Coins(), 600);
  const auto* offer = ConfigManager::Find(&Module_item_storeConfig::itemDefId, ivy);
  EXPECT_FALSE(HintManager::Instance()->IsItemHint(*offer)) << "it isn't new any more";
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  game.Rest(2);
  game.TakePicture("build-ivy");
  EXPECT_EQ(Count(ivy), 1u);
}

}  // namespace
