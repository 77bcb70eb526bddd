// The camera moves for the seed menu and other windows, and back when they close.

#include <gtest/gtest.h>

#include "engine/windows/UIModule.h"
#include "farm/LandCtrller.h"
#include "farm/PlantProxy.h"
#include "items/goods/ItemProxy.h"
#include "map/ground/Focus.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;
using KelEngine::UI::UIModule;

const std::string firstSeed = "UI Root/PlantUI/Menu/Frame/List/Seed1";
const Grid bedAtHome(50, 56), nextBed(52, 56);

class ViewStory : public Play {
 protected:
  void SetUp() override
  {
    ASSERT_TRUE(game.LogIn("June", {.level = 2, .items = {{tulip, 12}}}));
    game.Rest(1);
    home = Middle();
  }

  static Vec2 Middle() { return Focus::I->object()->position().xy(); }
  bool IsHome() const { return (Middle() - home).length() < 0.02f; }
  // Taps this empty bed. The camera moves to it.
  void OpenMenu(const Grid& bed)
  {
    LandCtrller::At(bed)->ForceClick(false);
    game.Rest(1);
    ASSERT_TRUE(game.Sees("PlantUI"));
    ASSERT_FALSE(IsHome());
  }
  static void CloseMenu() { UIModule::Instance()->CloseWindow("PlantUI"); }
  void DragMap()
  {
    const Vec2 start(static_cast<float>(Screen::width) * 0.8f, static_cast<float>(Screen::height) * 0.6f);
    for (int i = 0; i <= 8; i++) {
      Input::Put(1, start + Vec2(static_cast<float>(-i * Screen::width) / 40, 0));
      Scene::Step();
    }
    game.Rest(0.5);  // the map doesn't glide on
    Input::Put(1, {});
  }

  Vec2 home;
};

TEST_F(ViewStory, ComesBackAfterSowing)
{
  OpenMenu(bedAtHome);
  game.TakePicture("view-menu");
  ASSERT_TRUE(game.Press(firstSeed));
  for (const Grid& bed : {bedAtHome, nextBed}) {
    ASSERT_TRUE(game.MoveTo(bed + Grid(1, 1)));
    game.Rest(1);
    EXPECT_FALSE(IsHome()) << "it waits for the end of the sweep";
  }
  game.Lift();
  game.Rest(1);
  EXPECT_TRUE(IsHome());
  game.TakePicture("view-home");
  EXPECT_TRUE(PlantProxy::Instance()->GetPlant(bedAtHome) && PlantProxy::Instance()->GetPlant(nextBed));
}

// The menu of the next bed opens while the view is still on its way back, or instead of the first menu.
TEST_F(ViewStory, RemembersTheFirstPlaceFromBedToBed)
{
  for (const bool closes : {false, true}) {
    OpenMenu(bedAtHome);
    if (closes) CloseMenu();
    game.Rest(0.2);
    OpenMenu(nextBed);
    CloseMenu();
    game.Rest(1);
    EXPECT_TRUE(IsHome()) << closes;
  }
}

TEST_F(ViewStory, ComesBackFromAHouse)
{
  for (const bool hasSown : {false, true}) {
    if (hasSown) OpenMenu(bedAtHome);
    ASSERT_TRUE(game.Tap(bouquetTable));
    game.Rest(1);
    EXPECT_FALSE(IsHome());
    UIModule::Instance()->CloseWindow("FlowerMakeTablePanel");
    game.Rest(1);
    EXPECT_TRUE(IsHome()) << hasSown;
  }
}

TEST_F(ViewStory, StaysWhereThePlayerGoes)
{
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"he drags the map, which closes the menu", [this] { DragMap(); }},
      {"he drags the map while the view is on its way back",
       [this] {
         CloseMenu();
         game.Rest(0.2);
         DragMap();
       }},
      {"he zooms",
       [this] {
         Input::TurnWheel(2);
         game.Rest(0.2);
         CloseMenu();
       }},
      {"he lifts a bed", [this] { ASSERT_TRUE(game.Hold(nextBed + Grid(1, 1), 1.5)); }},
      {"he opens another house",
       [this] {
         ASSERT_TRUE(game.Tap(bouquetTable));
         ASSERT_TRUE(game.Misses("PlantUI"));
         game.Rest(1);  // the camera brings it beside its window
       }},
  };
  for (const auto& [name, go] : ways) {
    SCOPED_TRACE(name);
    Focus::I->SetPosition(Vec3(home));
    Focus::I->SetCurrentCameraZoom(TouchCamera::defaultZoom);
    OpenMenu(bedAtHome);
    go();
    const Vec2 there = Middle();
    game.Rest(1);
    EXPECT_FALSE(IsHome());
    EXPECT_LT((Middle() - there).length(), 0.1f);
    game.TakePicture(std::string("view ") + name);
    UIModule::Instance()->CloseAllWindows(false);
    game.Rest(0.5);
  }
}

// The next town begins with its own view.
TEST_F(ViewStory, ForgetsTheTownThatThePlayerLeaves)
{
  constexpr int neighbour = 1001;
  OpenMenu(bedAtHome);
  DataManager::Instance()->EnterVisit(neighbour, 0);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  game.Rest(2);
  const Vec2 there = Middle();
  game.Rest(2);
  EXPECT_EQ(Middle(), there);
}

}  // namespace
