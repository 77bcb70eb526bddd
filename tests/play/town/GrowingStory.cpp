// Sowing, waiting and cutting.

#include <gtest/gtest.h>

#include <algorithm>

#include "core/grid/MapMath.h"
#include "core/time/ServerTime.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/JumpCenter.h"
#include "engine/windows/UIModule.h"
#include "farm/FlowerCtrller.h"
#include "farm/LandCtrller.h"
#include "gallery/Finger.h"
#include "items/goods/ID.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/input/TouchCamera.h"
#include "platform/scene/Camera.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Ui.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"
#include "tests/play/game/Sight.h"

namespace {

using namespace Ids;
constexpr int neighbour = 1001;
const std::string seeds = "UI Root/PlantUI/Menu/Frame/List", scissors = "UI Root/PlantUI/Scissors/Scissor",
                  hurry = "UI Root/PlantUI/Progress/Frame/Hurry";
// The beds of a new town, in the order of one swipe. The first row has ripe tulips.
const std::vector<Grid> beds = {{48, 54}, {50, 54}, {52, 54}, {52, 56}, {50, 56}, {48, 56}};

const Json noPlants = Json::Parse(R"({"plantList": []})").value();

// The widget of this seed in the open menu.
std::string Seed(int flower)
{
  const Ref<Object> picture = Sight::Picture(seeds, flower);
  return picture ? picture->parent()->path() : "no seed " + std::to_string(flower);
}

Target Middle(const Grid& bed)
{
  return bed + Grid(1, 1);
}

class GrowingStory : public Play {
 protected:
  static size_t Growing() { return PlantProxy::Instance()->All().size(); }
  static Vec2 PointOf(const std::string& widget)
  {
    return Ui::camera()->WorldToScreen(Scene::Find(widget)->position()).xy();
  }
  static std::vector<Target> Over(const std::string& tool)
  {
    std::vector<Target> way{tool};
    for (const Grid& bed : beds) way.push_back(Middle(bed));
    return way;
  }
  Player::Result Open(const Grid& bed)
  {
    const Ref<FlowerCtrller> crop = FlowerCtrller::At(bed);
    const Ref<LandCtrller> land = LandCtrller::At(bed);
    const auto result = crop ? game.Tap(crop) : game.Tap(land);
    return result ? game.Sees("PlantUI") : result;
  }
  Player::Result Cut()
  {
    if (const auto result = Open(beds[0]); !result) return result;
    game.Rest(1);
    return game.Swipe(Over(scissors));
  }
  Player::Result Sow(int flower)
  {
    JumpCenter::Instance()->seedID = flower;  // the menu opens where it shows this one
    if (const auto result = Open(beds[0]); !result) return result;
    game.Rest(1);
    return game.Swipe(Over(Seed(flower)));
  }
  // What the open window asks for a bed, in gems.
  static int Price() { return std::stoi(Game::Read(hurry)); }
  // The player can pay gems so that they ripen at once.
  void SowSunflowers()
  {
    ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{sunflower, 6}, {gems, 60}}}));
    ASSERT_TRUE(Cut());
    game.Rest(1);
    ASSERT_TRUE(Sow(sunflower));
  }
};

TEST_F(GrowingStory, CutsAndSowsTheWholeFieldInOneSwipeEach)
{
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{tulip, 8}}}));
  const int experience = UserDataManager::Instance()->UserExp();
  // This also works with a tap on the soil between the flowers.
  LandCtrller::At(beds[0])->ForceClick(false);
  ASSERT_TRUE(game.Sees("PlantUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("scissors"));
  ASSERT_TRUE(game.Swipe(Over(scissors)));
  EXPECT_EQ(Growing(), 0u);
  EXPECT_EQ(Owned(tulip), 8 + 3 * 3);
  EXPECT_GT(UserDataManager::Instance()->UserExp(), experience);
  EXPECT_TRUE(game.Misses("PlantUI"));
  // The flowers that were cut fly to their depot.
  EXPECT_TRUE(game.TakePicture("cut-flies"));
  game.Rest(3);
  EXPECT_TRUE(game.TakePicture("cut-landed"));
  const auto count = Scene::Find("UI Root/GameMainUI/TopLeftAnchor/Depots/Depot1/Root/Bar/Text");
  EXPECT_TRUE(count->activeInScene());
  EXPECT_EQ(count->Get<Label>()->text().substr(0, 3), "23/");
  game.Rest(5);

  ASSERT_TRUE(Open(beds[0]));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("seeds"));
  ASSERT_TRUE(game.Swipe(Over(Seed(tulip))));
  EXPECT_TRUE(game.TakePicture("sown"));
  EXPECT_EQ(Growing(), beds.size());
  EXPECT_EQ(Owned(tulip), 17 - 6);

  ASSERT_TRUE(Open(beds[1]));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("growing"));
  game.Pass(60);
  ASSERT_TRUE(Cut());
  EXPECT_TRUE(game.TakePicture("cut"));
  EXPECT_EQ(Growing(), 0u);
  EXPECT_EQ(Owned(tulip), 11 + 6 * 3);
  game.Rest(5);
}

// A crop notices only within a second that it has got ripe. The player may be quicker.
TEST_F(GrowingStory, ShowsTheScissorsAboveACropThatHasJustGotRipe)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  game.Rest(2);  // until the crop doesn't look any more
  const Ref<FlowerCtrller> crop = FlowerCtrller::At(beds[0]);
  crop->status = FlowerCtrller::Status::Seedling;
  ASSERT_TRUE(Open(beds[0]));
  game.Rest(1);
  const auto tool = Scene::Find("UI Root/PlantUI/Scissors");
  ASSERT_TRUE(tool->activeInScene());
  const auto above = [&] {
    return Ui::camera()->WorldToScreen(tool->position()).xy() - crop->GetCenterScreenPosByGrid().xy();
  };
  const Vec2 way = above();
  EXPECT_GT(way.y, 0);
  const Vec2 pointer = std::exchange(Input::mousePosition, {100.0f, 60.0f});
  Input::TurnWheel(-3);
  game.Rest(0.2);
  Input::mousePosition = pointer;
  EXPECT_LT((above() - way).length(), 2) << "they stay there when the town is zoomed";
}

// Late answers and a visit to another town must not change what the player has seen.
TEST_F(GrowingStory, GoesOnWithoutWaitingForTheServer)
{
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{tulip, 12}}}));
  server.Delay(4);
  ASSERT_TRUE(Cut());
  ASSERT_TRUE(Sow(tulip));
  EXPECT_EQ(Growing(), beds.size());
  game.Rest(25);
  ASSERT_TRUE(Cut());
  EXPECT_EQ(Growing(), 0u);
  ASSERT_TRUE(Sow(tulip));
  DataManager::Instance()->EnterVisit(neighbour, 0);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  server.Behave();
  game.Rest(10);
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Self; }));
  game.Rest(10);
  EXPECT_EQ(Growing(), beds.size());
}

// The computer sleeps while some calls wait for the answer to an earlier one.
TEST_F(GrowingStory, GrowsWhileTheComputerSleeps)
{
  constexpr int lavender = 40010004, hour = 3600;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 6, .items = {{lavender, 6}}, .records = noPlants}));
  server.Delay(6);
  for (const size_t place : {0, 1, 2}) {
    ASSERT_TRUE(Open(beds[place]));
    game.Rest(0.5);
    ASSERT_TRUE(game.Drag({Seed(lavender), Middle(beds[place])}));
  }
  game.Rest(1);
  server.Pass(hour);
  server.Behave();
  game.Rest(10);
  ASSERT_TRUE(Cut());
  EXPECT_EQ(Growing(), 0u);
  EXPECT_EQ(Owned(lavender), 3 + 3 * 3);
  EXPECT_TRUE(game.Leave());  // compares the data, so the server has accepted the harvest
}

// A tap between two beds counts for the nearer one.
TEST_F(GrowingStory, FeelsATapBetweenTwoBeds)
{
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{tulip, 8}}}));
  const Vec2 seam = Grid(50, 57).Position();
  for (const Vec2 aside : {Vec2(0.01f, 0), Vec2(-0.01f, 0)}) {
    Target between(Grid(50, 57));
    between.place = [=] { return seam + aside; };
    ASSERT_TRUE(game.Tap(between));
    ASSERT_TRUE(game.Sees("PlantUI"));
    game.TakePicture("between-beds");
    ASSERT_TRUE(game.Tap(Vec2(1200, 400)));
    ASSERT_TRUE(game.Misses("PlantUI"));
  }
}

TEST_F(GrowingStory, SowsNoMoreThanThereIs)
{
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{tulip, 2}}}));
  ASSERT_TRUE(game.Swipe({Middle(beds[3]), Middle(beds[4])}));  // dragging over the map does nothing
  ASSERT_TRUE(Open(beds[3]));
  game.Rest(1);
  const size_t before = Growing();
  ASSERT_TRUE(game.Swipe(Over(Seed(tulip))));
  EXPECT_EQ(Growing(), before + 2);
  EXPECT_EQ(Owned(tulip), 0);
}

// What shows of a ripe plant belongs to its bed, also where another bed lies behind it.
TEST_F(GrowingStory, FeelsAFingerOnTheFlowers)
{
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{tulip, 8}}}));
  const auto flowersOf = [](const Grid& bed) {
    Target flowers(bed);
    flowers.place = [bed] { return bed.Position() + Vec2(0, 2.9f); };
    return flowers;
  };
  const auto offersScissors = [] { return Scene::Find("UI Root/PlantUI/Scissors")->activeSelf(); };
  ASSERT_TRUE(game.Tap(flowersOf(beds[1])));
  ASSERT_TRUE(game.Sees("PlantUI"));
  game.Rest(1);
  game.TakePicture("flowers-tapped");
  EXPECT_TRUE(offersScissors());
  ASSERT_TRUE(game.Swipe({scissors, flowersOf(beds[0]), flowersOf(beds[2])}));
  EXPECT_EQ(Growing(), 0u);
  game.Rest(1);

  // Sowing goes by the ground, also behind ripe plants.
  ASSERT_TRUE(Sow(tulip));
  game.Pass(60);
  ASSERT_TRUE(Open(beds[3]));
  game.Rest(1);
  ASSERT_TRUE(game.Swipe({scissors, flowersOf(beds[5]), flowersOf(beds[3])}));
  EXPECT_EQ(Growing(), 3u);
  game.Rest(1);
  ASSERT_TRUE(Open(beds[3]));
  EXPECT_FALSE(offersScissors());
  game.Rest(1);
  ASSERT_TRUE(game.Swipe({Seed(tulip), beds[3], beds[5]}));
  EXPECT_EQ(Growing(), 6u);
}

// The finger touches the scissors or a seed, passes the bed and is lifted, all between two frames.
TEST_F(GrowingStory, CutsAndSowsWithAFlick)
{
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{tulip, 8}}}));
  const size_t before = Growing();
  for (const auto& [tool, growing] : {std::pair(scissors, before - 1), std::pair(seeds + "/Seed1", before)}) {
    SCOPED_TRACE(tool);
    ASSERT_TRUE(Open(beds[1]));
    game.Rest(1);
    const auto from = Finger::Find(*Scene::Find(tool)).point;
    ASSERT_TRUE(from);
    const Vec2 bed = MapMath::MapCamera()->WorldToScreen(Vec3((beds[1] + Grid(1, 1)).Position())).xy();
    Input::Put(1, *from);
    Input::Put(1, bed + (bed - *from) * 0.5f);
    Input::Put(1, {});
    game.Rest(1);
    EXPECT_EQ(Growing(), growing);
  }
}

// The hand that holds the tablet rests with its thumb on the screen, and never quite still.
TEST_F(GrowingStory, CutsAndSowsWhileAThumbRests)
{
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{tulip, 8}}}));
  for (const auto& [place, way] : {std::pair(Vec2(20, 300), 0.0f), std::pair(Vec2(1260, 500), 15.0f)}) {
    SCOPED_TRACE(place.x);
    constexpr int thumb = 2;
    Input::Put(thumb, Ui::FromReference(place));
    Scene::Step();
    Input::Put(thumb, Ui::FromReference(place + Vec2(0, way)));
    ASSERT_TRUE(Cut());
    EXPECT_EQ(Growing(), 0u);
    game.Rest(1);
    ASSERT_TRUE(Sow(tulip));
    EXPECT_EQ(Growing(), beds.size());
    Input::Put(thumb, {});
    game.Pass(60);
  }
}

// The menu stays, and so do the main buttons.
TEST_F(GrowingStory, KeepsTheMenuWhenALockedSeedIsDragged)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(Open(beds[3]));
  game.Rest(1);
  ASSERT_TRUE(game.Swipe(Over(Seed(sunflower))));
  game.Rest(1);
  EXPECT_TRUE(Scene::Find("UI Root/PlantUI/Menu")->activeInScene());
  EXPECT_TRUE(game.TakePicture("locked-seed-dragged"));
}

// Beds behind the menu can't be seen until the finger has left it.
TEST_F(GrowingStory, SowsNothingBehindTheMenu)
{
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{tulip, 8}}}));
  const size_t before = Growing();
  ASSERT_TRUE(Open(beds[4]));
  game.Rest(1);
  const auto seed = Finger::Find(*Scene::Find(Seed(tulip))).point;
  ASSERT_TRUE(seed);
  const Vec2 way = (beds[4] + Grid(1, 1)).Position() - MapMath::ScreenToWorldPoint(*seed);
  Focus::I->SetPosition(MapMath::MapCamera()->object()->position() + Vec3(way));
  Scene::Step();
  for (int i = 0; i <= 20; i++) {
    Input::Put(1, *seed + Vec2(0, static_cast<float>(i * Screen::height) / 40));
    Scene::Step();
  }
  Input::Put(1, {});
  game.Rest(1);
  EXPECT_EQ(Growing(), before);
}

// Each row hides a part of the next one.
TEST_F(GrowingStory, CutsEveryRowInBothDirections)
{
  std::string crops;
  for (const char* const cell : {"48\t56", "50\t56", "52\t56"})
    crops += "crop\t" + std::to_string(tulip) + "\t" + cell + "\t\tripe\n";
  for (const float zoom : {0.25f, 0.5f, 1.0f}) {
    for (const bool isBack : {false, true}) {
      SCOPED_TRACE(testing::Message() << "zoom " << zoom << (isBack ? ", from the last row" : ""));
      ASSERT_TRUE(game.LogIn("Robin", {.rows = crops}));
      ASSERT_EQ(Growing(), beds.size());
      TouchCamera::main()->SetZoom(zoom);
      std::vector<Target> way = Over(scissors);
      if (isBack) std::reverse(way.begin() + 1, way.end());
      ASSERT_TRUE(Open(beds[0]));
      game.Rest(1);
      ASSERT_TRUE(game.Swipe(way));
      EXPECT_EQ(Growing(), 0u);
      ASSERT_TRUE(game.Leave());
    }
  }
}

// The finger passes the same beds several times, and each request arrives twice.
TEST_F(GrowingStory, TakesEachBedOnce)
{
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{tulip, 12}}}));
  server.Double();
  const auto twice = [](const std::string& tool) {
    std::vector<Target> way = Over(tool);
    for (size_t i = beds.size(); i-- > 0;) way.push_back(Middle(beds[i]));
    return way;
  };
  ASSERT_TRUE(Open(beds[0]));
  game.Rest(1);
  ASSERT_TRUE(game.Swipe(twice(scissors)));
  EXPECT_EQ(Owned(tulip), 12 + 3 * 3);
  game.Rest(1);
  ASSERT_TRUE(Open(beds[0]));
  game.Rest(1);
  ASSERT_TRUE(game.Swipe(twice(Seed(tulip))));
  EXPECT_EQ(Growing(), beds.size());
  EXPECT_EQ(Owned(tulip), 21 - 6);
  game.Rest(5);
}

// After one crop was finished for gems, the game shows the next one beside it.
TEST_F(GrowingStory, HurriesTheWholeField)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{rose, 6}, {gems, 60}}}));
  ASSERT_TRUE(Cut());
  game.Rest(1);
  ASSERT_TRUE(Sow(rose));
  ASSERT_TRUE(Open(beds[0]));
  const int price = Price();
  for (size_t i = 0; i < beds.size(); i++) {
    game.Rest(1);
    ASSERT_TRUE(game.Pay(hurry)) << i;
  }
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("growing-hurried"));
  EXPECT_EQ(Gems(), 60 - 6 * price);
  ASSERT_TRUE(game.Swipe(Over(scissors)));
  EXPECT_EQ(Growing(), 0u);
  game.Rest(5);
}

// After the first bed its neighbour gets the same button. The second half of a double tap must not pay for
// it.
TEST_F(GrowingStory, HurriesOneBedForADoubleTap)
{
  SowSunflowers();
  ASSERT_TRUE(Open(beds[0]));
  game.Rest(1);
  const int price = Price();
  ASSERT_TRUE(game.Tap(hurry));
  Finger::Tap(PointOf(hurry));
  game.Rest(1);
  EXPECT_EQ(Gems(), 60 - price);
  ASSERT_TRUE(game.Tap(hurry));
  EXPECT_EQ(Gems(), 60 - 2 * price);
}

// After each crop the next one beside it gets the button. Somebody who taps on and on pays for the whole row.
// If the taps are quick, each may be half of a double click, so only every second one pays.
TEST_F(GrowingStory, HurriesARowWithOneTapAfterTheOther)
{
  SowSunflowers();
  game.Rest(1);
  ASSERT_TRUE(Open(beds[0]));
  game.Rest(1.5);
  const Vec2 button = PointOf(hurry);
  const int price = Price();
  for (const auto& [pause, paid] :
       {std::pair(0.75, 1), {0.75, 2}, {0.45, 3}, {0.45, 3}, {0.45, 4}, {0.45, 4}}) {
    Finger::Tap(button);
    game.Rest(pause);
    EXPECT_EQ(Gems(), 60 - paid * price);
  }
}

// The button stays under the finger, so the town moves instead: the player must see what they pay for.
TEST_F(GrowingStory, ShowsEachBedThatIsHurried)
{
  SowSunflowers();
  game.Rest(1);
  Focus::I->SetCurrentCameraZoom(TouchCamera::main()->maxZoom);
  const Rect view = MapMath::MapCamera()->view();
  Focus::I->SetPosition(Vec3(beds[0].Position() - Vec2(0.35f * view.width, 0)));
  game.Rest(0.1);
  ASSERT_TRUE(Open(beds[0]));
  game.Rest(1.5);
  const Vec2 button = PointOf(hurry);
  const int price = Price();
  for (const Grid& next : {beds[1], beds[2]}) {
    Finger::Tap(button);
    game.Rest(0.9);
    EXPECT_TRUE(MapMath::MapCamera()->view().Contains((next + Grid(1, 1)).Position())) << next.ToString();
    EXPECT_LT((PointOf(hurry) - button).length(), 1);
  }
  EXPECT_EQ(Gems(), 60 - 2 * price);
}

// The window of one bed can cover another one, which the player is just going to tap.
TEST_F(GrowingStory, HurriesNoBedThatHasJustBeenTapped)
{
  SowSunflowers();
  for (const auto& [bed, pause] : {std::pair(beds[0], 0.25), {beds[2], 0.25}, {beds[0], 0.7}}) {
    game.Rest(1);
    ASSERT_TRUE(Open(bed));
    game.Rest(pause);
    Finger::Tap(PointOf(hurry));
    game.Rest(1);
    EXPECT_EQ(Gems(), 60);
  }
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), "Tap again to pay.");
  const int price = Price();
  Finger::Tap(PointOf(hurry));
  game.Rest(1);
  EXPECT_EQ(Gems(), 60 - price);
}

// The window has opened over a house. Somebody who quickly taps the house, to take its goods, pays nothing.
// But "Tap again to pay" comes true for a tap every half second.
TEST_F(GrowingStory, HurriesNothingForTapsThatGoOn)
{
  const std::string hurry = "UI Root/PlantUI/Progress/Frame/Hurry";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{sunflower, 6}, {gems, 60}}}));
  ASSERT_TRUE(Cut());
  game.Rest(1);
  ASSERT_TRUE(Sow(sunflower));
  game.Rest(1);
  ASSERT_TRUE(Open(beds[0]));
  game.Rest(0.6);
  const auto tap = [&](int times, double pause) {
    for (int i = 0; i < times; i++) {
      Finger::Tap(PointOf(hurry));
      game.Rest(pause);
    }
  };
  tap(8, 0.25);
  EXPECT_EQ(Gems(), 60);
  tap(3, 0.5);
  EXPECT_LT(Gems(), 60);
}

// A missing seed can be bought for gems, for the bed under the finger.
TEST_F(GrowingStory, BuysTheSeedThatIsMissing)
{
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{daisy, 0}, {gems, 60}}}));
  ASSERT_TRUE(Open(beds[3]));
  game.Rest(1);
  const size_t before = Growing();
  ASSERT_TRUE(game.Swipe({Seed(daisy), Middle(beds[3]), Middle(beds[4])}));
  ASSERT_TRUE(game.Sees("BuyMaterialPanel"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("seed-missing"));
  ASSERT_TRUE(game.Pay("UI Root/BuyMaterialPanel/Frame/Buy"));
  game.Rest(2);
  EXPECT_TRUE(game.Misses("PlantUI"));
  EXPECT_EQ(Growing(), before + 1);
  EXPECT_EQ(Owned(daisy), 0);
  EXPECT_LT(Gems(), 60);
}

// The last flower that could be sown stays in the cellar. A player who has lost it all the same gets new
// ones.
TEST_F(GrowingStory, NeverEndsForWantOfSeeds)
{
  const Start start{.items = {{tulip, 1}, {daisy, 0}}, .records = noPlants};
  ASSERT_TRUE(game.LogIn("Robin", start));
  const std::string offer = "UI Root/FlowerStandSellUI/Frame/";
  for (const Target& target : {Target(stand), Target(offer + "Flowers/List/View/Grid/0")}) {
    ASSERT_TRUE(game.Tap(target));
    game.Rest(0.5);
  }
  ASSERT_TRUE(game.Tap(offer + "Choice/Place"));
  game.Rest(0.3);
  EXPECT_TRUE(game.TakePicture("seeds-last"));
  EXPECT_EQ(Owned(tulip), 1);
  EXPECT_TRUE(game.Sees("FlowerStandSellUI"));

  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Ben", {.level = 2, .items = {{tulip, 0}, {daisy, 0}}, .records = noPlants}));
  ASSERT_TRUE(game.Until([] { return Owned(tulip) == 3; }));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("seeds-gift"));
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  ASSERT_TRUE(Sow(tulip));
  EXPECT_EQ(Growing(), 3u);
}

// Seeds and scissors answer a tap too.
TEST_F(GrowingStory, ExplainsWhatATapCantDo)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 2, .items = {{tulip, 2}, {daisy, 0}}}));
  ASSERT_TRUE(Open(beds[0]));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(scissors));
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), "Drag the scissors over what is ripe.");
  game.Rest(0.3);
  EXPECT_TRUE(game.TakePicture("scissors-tapped"));
  ASSERT_TRUE(game.Tap(Vec2(1200, 400)));
  ASSERT_TRUE(Open(beds[3]));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(Seed(tulip)));
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), "Drag it over the beds.");
  ASSERT_TRUE(game.Tap(Seed(daisy)));
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(),
            ID::ItemName(daisy) + ": none left.\nTo buy one with gems, sow it on an empty bed.");
  game.Rest(0.3);
  EXPECT_TRUE(game.TakePicture("seeds-none-left"));
}

// However long the sweep takes, the player learns why they got nothing.
TEST_F(GrowingStory, TellsThatTheCellarIsFull)
{
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{tulip, 500}}}));
  for (const double pause : {0.0, 2.0}) {
    SCOPED_TRACE(pause);
    ASSERT_TRUE(Open(beds[0]));
    game.Rest(1);
    ASSERT_TRUE(game.Press(scissors));
    for (size_t i = 0; i < 3; i++) {
      ASSERT_TRUE(game.MoveTo(Middle(beds[i])));
      game.Rest(pause);
    }
    game.Lift();
    game.Rest(0.5);
    EXPECT_EQ(game.Read("UI Root/ItemInfoTipHelper"), "Flower cellar");
    EXPECT_EQ(Growing(), 3u);
    game.Rest(4);
  }
}

// If requests fail, the field is that of the server after the next login.
TEST_F(GrowingStory, ComesBackToTheFieldOfTheServer)
{
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{tulip, 12}}}));
  server.Refuse(20001, {.call = "plant.harvest", .times = 1});
  ASSERT_TRUE(Cut());
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  game.Rest(3);
  game.exceptions = {""};
  ASSERT_TRUE(game.Leave());
  game.exceptions = {};
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Growing(), 1u);
  EXPECT_EQ(Owned(tulip), 12 + 2 * 3);

  server.Lose({.call = "plant.harvest", .times = 1});
  ASSERT_TRUE(Cut());
  game.Rest(10);
  EXPECT_EQ(Owned(tulip), 12 + 3 * 3);
  server.Fall({.call = "plant.plant", .times = 1});
  ASSERT_TRUE(Sow(tulip));
  game.Rest(20);  // until all tries are used up
  server.Restart();
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Owned(tulip) + static_cast<int>(Growing()), 12 + 3 * 3);
}

// If the device's clock is set back, nothing may be harvested twice or too early.
TEST_F(GrowingStory, GoesByTheClockOfTheServer)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{rose, 6}}}));
  ASSERT_TRUE(Cut());
  game.Rest(1);
  ASSERT_TRUE(Sow(rose));
  ASSERT_EQ(Growing(), beds.size());
  game.Pass(-600);
  ASSERT_TRUE(Open(beds[0]));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("growing-again"));
  EXPECT_FALSE(Scene::Find("UI Root/PlantUI/Scissors")->activeSelf());
  KelEngine::UI::UIModule::Instance()->CloseWindow("PlantUI");
  // The crop looks ripe already, but isn't.
  const int ripe = PlantProxy::Instance()->GetPlant(beds[1])->plant->harvestTime;
  game.Pass(ripe - ServerTime::Now() - 12);
  ASSERT_TRUE(Open(beds[1]));
  game.Rest(1);
  EXPECT_FALSE(Scene::Find("UI Root/PlantUI/Scissors")->activeSelf());
  EXPECT_TRUE(game.TakePicture("growing-almost"));
  KelEngine::UI::UIModule::Instance()->CloseWindow("PlantUI");
  game.Pass(20);
  game.Rest(1);
  ASSERT_TRUE(Cut());
  EXPECT_EQ(Growing(), 0u);
  game.Rest(5);
}

}  // namespace
