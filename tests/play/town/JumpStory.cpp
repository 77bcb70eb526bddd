// "Go" leads a player to the place where something is made.

#include <gtest/gtest.h>

#include "engine/messages/GlobalBubble.h"
#include "engine/windows/JumpCenter.h"
#include "engine/windows/UIModule.h"
#include "farm/ScissorUIItem.h"
#include "items/goods/ID.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"
#include "tests/play/game/Play.h"
#include "tests/play/game/Sight.h"
#include "ui/dialogs/BuyMaterial.h"
#include "ui/tips/ItemInfoGoTipUI.h"

namespace {

using namespace Ids;
constexpr int toBeds = 1, toBakery = 11, bread = 42010002;
constexpr int lavender = 40010004, secondFruit = 40040002, thirdFruit = 40040003;
const Json noPlants = Json::Parse(R"({"plantList": []})").value();

class JumpStory : public Play {
 protected:
  // The player asks while looking at the farthest corner of the town.
  void GoFor(int item, int jump)
  {
    Focus::I->SetPosition(Focus::I->RectifyTargetPos(Vec3(100, 100)));
    game.Rest(0.5);
    JumpCenter::Instance()->GoGoGo(jump, item);
    game.Rest(2);
  }
  static bool IsInView(Vec2 point)
  {
    const Vec2 place = MapMath::MapCamera()->WorldToViewport(Vec3(point)).xy();
    return Rect{0.05f, 0.05f, 0.9f, 0.9f}.Contains(place);
  }
};

TEST_F(JumpStory, ShowsTheBedWithItsShears)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4}));
  GoFor(tulip, toBeds);
  ASSERT_TRUE(game.Sees("PlantUI"));
  const auto shears = Scene::Find("UI Root/PlantUI/Scissors");
  ASSERT_TRUE(shears->activeInScene());
  const Vec2 place = Ui::camera()->WorldToViewport(shears->position()).xy();
  EXPECT_TRUE((Rect{0.1f, 0.2f, 0.8f, 0.7f}.Contains(place))) << place.x << ", " << place.y;
  const int before = Owned(tulip);
  ASSERT_TRUE(game.Swipe({"UI Root/PlantUI/Scissors/Scissor", Grid(49, 55)}));
  game.Rest(2);
  EXPECT_GT(Owned(tulip), before);
}

// The seed is on another tab than the one that was used last.
TEST_F(JumpStory, ShowsTheWantedSeed)
{
  const std::string menu = "UI Root/PlantUI/Menu/Frame/";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{tulip, 3}, {lavender, 2}}, .records = noPlants}));
  ASSERT_TRUE(game.Tap(bed));
  ASSERT_TRUE(game.Sees("PlantUI"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(menu + "Tab1"));
  GoFor(lavender, toBeds);
  ASSERT_TRUE(game.Sees("PlantUI"));
  EXPECT_TRUE(game.TakePicture("jump-seed"));
  EXPECT_EQ(game.Read(menu + "Tip"), ID::ItemName(lavender));
  ASSERT_TRUE(game.Tap(menu + "Tab1"));
  EXPECT_FALSE(Scene::Find(menu + "Tip")->activeSelf()) << "lavender isn't on this tab";
}

// "Go" leads the player to ripe tulips first. After cutting them, the player can sow new ones at once.
TEST_F(JumpStory, ShowsTheWantedSeedAlsoAfterTheHarvest)
{
  const Grid first(49, 55), second(51, 55);
  const std::string menu = "UI Root/PlantUI/Menu/Frame/", shears = "UI Root/PlantUI/Scissors/Scissor";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4}));
  ASSERT_TRUE(game.Tap(second));
  ASSERT_TRUE(game.Swipe({shears, second}));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(second));
  ASSERT_TRUE(game.Tap(menu + "Tab2"));
  ASSERT_FALSE(Sight::Picture(menu + "List", tulip));
  GoFor(tulip, toBeds);
  ASSERT_TRUE(game.Swipe({shears, first}));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(first));
  ASSERT_TRUE(game.Sees("PlantUI"));
  EXPECT_TRUE(Sight::Picture(menu + "List", tulip));
}

// A seed that the player doesn't have can be bought by dragging it onto an empty bed. So "Go" leads to the
// bed.
TEST_F(JumpStory, ShowsWhereToBuyAFlowerThatIsGone)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{tulip, 3}, {lavender, 0}}}));
  ASSERT_TRUE(ItemInfoGoTipUI::Go(lavender));
  ASSERT_TRUE(game.Sees("PlantUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("jump-none-left"));
  EXPECT_TRUE(Sight::Picture("UI Root/PlantUI/Menu/Frame/List", lavender));
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(),
            ID::ItemName(lavender) + ": none left.\nTo buy one with gems, sow it on an empty bed.");
}

// The window of a tulip would tell the player nothing about lavender.
TEST_F(JumpStory, TellsWhereToBuyAFlowerWhenAllBedsAreFull)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{tulip, 9}, {lavender, 0}}, .records = noPlants}));
  ASSERT_TRUE(game.Tap(Grid(48, 54)));
  ASSERT_TRUE(game.Drag({"UI Root/PlantUI/Menu/Frame/List/Seed1/Icon", Grid(48, 54), Grid(52, 54),
                         Grid(52, 56), Grid(48, 56)}));
  ASSERT_TRUE(ItemInfoGoTipUI::Go(lavender));
  game.Rest(2);
  EXPECT_TRUE(game.Misses("PlantUI"));
  EXPECT_EQ(game.Read("UI Root/GlobalBubble"),
            ID::ItemName(lavender) + ": none left.\nTo buy one with gems, sow it on an empty bed.");
}

// Water lilies only grow in a pond bed, and that only on the lake. The player must buy both first.
TEST_F(JumpStory, SellsThePondForAMissingWaterLily)
{
  constexpr int waterLily = 40020001, lake = 19;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12}));
  ASSERT_TRUE(ItemInfoGoTipUI::Go(waterLily));
  EXPECT_TRUE(game.Misses("ThingFactoryUI"));
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(),
            "It needs this land: Lily lake\nOpen this first: Clover field, Mill meadow");
  game.TakePicture("jump-lake");
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .blocks = {lake}}));
  ASSERT_TRUE(ItemInfoGoTipUI::Go(waterLily));
  EXPECT_TRUE(game.Sees("ThingFactoryUI"));
}

// The player has sown the last lavender and drags one more onto an empty bed. "Go" shows the one that grows,
// and no message covers it.
TEST_F(JumpStory, ShowsTheGrowingFlowerWhenAnotherIsMissing)
{
  const Grid first(48, 54), second(52, 54);
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{lavender, 1}}, .records = noPlants}));
  for (const Grid& place : {first, second}) {
    ASSERT_TRUE(game.Tap(place));
    ASSERT_TRUE(game.Sees("PlantUI"));
    game.Rest(1);
    const Ref<Object> seed = Sight::Picture("UI Root/PlantUI/Menu/Frame/List", lavender);
    ASSERT_TRUE(seed);
    ASSERT_TRUE(game.Swipe({seed, place}));
  }
  ASSERT_TRUE(game.Sees("BuyMaterialPanel"));
  GlobalBubble::I->MsgLabel->SetText("");
  ASSERT_TRUE(ItemInfoGoTipUI::Go(lavender));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("jump-growing"));
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), "");
  const auto growing = [] { return Scene::Find("UI Root/PlantUI/Progress"); };
  EXPECT_TRUE(growing() && growing()->activeInScene());
}

// In the window for missing things the player sees the price in gems, so the answer names other places.
TEST_F(JumpStory, SaysWhereElseAFlowerMayBe)
{
  const struct {
    int level;
    std::string answer;
  } cases[] = {{4, ": none left.\nFrom level 6 on"}, {8, ": none left.\nThe market or"}};
  for (const auto& [level, answer] : cases) {
    ASSERT_TRUE(game.LogIn("Robin", {.level = level, .items = {{tulip, 3}, {lavender, 0}}}));
    BuyMaterial().OpenBuyMaterialWindow({lavender, 1}, 0);
    ASSERT_TRUE(game.Sees("BuyMaterialPanel"));
    ASSERT_TRUE(ItemInfoGoTipUI::Go(lavender));
    game.Rest(1);
    EXPECT_TRUE(game.TakePicture("jump-missing-" + std::to_string(level)));
    EXPECT_TRUE(game.Answer(ID::ItemName(lavender) + answer));
    ASSERT_TRUE(game.Leave());
  }
}

// Each kind of tree bears another fruit. Who has no such tree can buy one.
TEST_F(JumpStory, FindsTheTreeOfAFruit)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12,
                                   .rows = "tree\t26010001\t64\t66\t\tripe\n"
                                           "tree\t26010002\t68\t66\t\tripe\n"}));
  ASSERT_TRUE(ItemInfoGoTipUI::Go(secondFruit));
  game.Rest(2);
  ASSERT_TRUE(game.Sees("PlantUI"));
  EXPECT_TRUE(game.TakePicture("jump-tree"));
  const auto shears = Scene::Find("UI Root/PlantUI/Scissors/Scissor")->Get<ScissorUIItem>();
  EXPECT_EQ(shears->itemType, 26010002);
  EXPECT_EQ(ItemInfoGoTipUI::GetSourceIcon(thirdFruit), "i26010003");
  ASSERT_TRUE(ItemInfoGoTipUI::Go(thirdFruit));
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("jump-tree-to-buy"));
  EXPECT_TRUE(game.Misses("PlantUI"));
}

// A finished biscuit in the bakery doesn't help a player who needs bread.
TEST_F(JumpStory, OpensTheBakeryAlsoWhenSomethingLiesThere)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .items = {{daisy, 20}}, .things = {{bakery, {64, 64}}}}));
  const std::string panel = "UI Root/BuildingWorkmenPanel/CenterAnchor/";
  ASSERT_TRUE(game.Tap(bakery));
  ASSERT_TRUE(game.Drag({panel + "PageGridList/GridList/children_1", panel + "SlotList/children_2"}, 0.1));
  game.Rest(1);
  KelEngine::UI::UIModule::Instance()->CloseAllWindows(false);
  game.Pass(600);
  const int before = Owned(biscuit);
  GoFor(bread, toBakery);
  EXPECT_TRUE(game.Sees("BuildingWorkmenPanel"));
  EXPECT_TRUE(
      IsInView(MapCtrller::I->GetThingOnMap([](const ThingOnMap& thing) { return thing.DefID == bakery; })
                   ->Start.Position()));
  EXPECT_EQ(Owned(biscuit), before);
}

// Who wants to sell comes to a free stand or, if there is none, gets the coins first.
TEST_F(JumpStory, OpensAStandThatCanSell)
{
  constexpr int toStands = 3, iron = 28120002;
  const std::string window = "UI Root/FlowerStandSellUI/Frame/";
  ASSERT_TRUE(game.LogIn(
      "Robin", {.level = 8, .items = {{coins, 0}, {tulip, 40}, {wood, 9}}, .things = {{iron, {52, 65}}}}));
  for (const bool isSecond : {false, true}) {
    SCOPED_TRACE(isSecond);
    GoFor(tulip, toStands);
    ASSERT_TRUE(game.Sees("FlowerStandSellUI"));
    ASSERT_TRUE(game.Tap(window + "Flowers/List/View/Grid/0"));
    ASSERT_TRUE(game.Tap(window + "Choice/Place"));
    ASSERT_TRUE(game.Misses("FlowerStandSellUI"));
  }
  GoFor(tulip, toStands);
  EXPECT_TRUE(game.Sees("SpeedUpWindowUI"));
  game.Pass(3600);
  GoFor(wood, toStands);
  ASSERT_TRUE(game.Sees("FlowerStandSellUI"));
  EXPECT_GT(Coins(), 0);
  ASSERT_TRUE(game.Tap(window + "Choice/Place"));
  EXPECT_EQ(Owned(wood), 9 - 4) << "it is chosen already";
}

}  // namespace
