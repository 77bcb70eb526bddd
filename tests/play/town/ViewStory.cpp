// The camera moves for the seed menu and other windows, and back when they have closed and the player rests.

#include <gtest/gtest.h>

#include "engine/windows/UIModule.h"
#include "farm/LandCtrller.h"
#include "farm/PlantProxy.h"
#include "items/goods/ItemProxy.h"
#include "map/ground/Focus.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/widgets/Ui.h"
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
  bool ComesHome()
  {
    game.Rest(2.5);
    return IsHome();
  }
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
  EXPECT_TRUE(ComesHome());
  game.TakePicture("view-home");
  EXPECT_TRUE(PlantProxy::Instance()->GetPlant(bedAtHome) && PlantProxy::Instance()->GetPlant(nextBed));
}

// The menu of the next bed opens instead of the first menu, soon after it, or while the view is on its way
// back.
TEST_F(ViewStory, RemembersTheFirstPlaceFromBedToBed)
{
  for (const float pause : {0.0f, 1.3f, 1.9f}) {
    SCOPED_TRACE(pause);
    OpenMenu(bedAtHome);
    const Vec2 there = Middle();
    if (pause > 0) CloseMenu();
    game.Rest(pause);
    EXPECT_EQ(Middle() == there, pause < 1.5f) << "the next thing must be where he sees it";
    OpenMenu(nextBed);
    CloseMenu();
    EXPECT_TRUE(ComesHome());
  }
}

TEST_F(ViewStory, WaitsUnderAFinger)
{
  OpenMenu(bedAtHome);
  CloseMenu();
  game.Rest(1.9);
  Input::Put(1, Vec2(100, 360));
  game.Rest(0.2);
  const Vec2 there = Middle();
  EXPECT_FALSE(IsHome());
  game.Rest(2);
  EXPECT_EQ(Middle(), there);
  Input::Put(1, {});
  EXPECT_TRUE(ComesHome());
}

// He has come closer before. A scene shows the whole town, and he drags the map there.
TEST_F(ViewStory, GivesHisZoomBackWhereHeGoes)
{
  Input::TurnWheel(3);
  game.Rest(0.2);
  const float zoom = Focus::I->CurrentCameraZoom();
  ASSERT_GT(zoom, TouchCamera::defaultZoom);
  Focus::I->ShowAll({{Grid(30, 30), Grid(70, 70)}});
  game.Rest(0.8);
  EXPECT_LT(Focus::I->CurrentCameraZoom(), TouchCamera::defaultZoom);
  DragMap();
  const Vec2 there = Middle();
  game.Rest(5);
  EXPECT_NEAR(Focus::I->CurrentCameraZoom(), zoom, 0.01f);
  EXPECT_LT((Middle() - there).length(), 0.1f);
}

// One thumb holds the tablet all the time, and the other hand moves the map.
TEST_F(ViewStory, GivesHisZoomBackWhileAThumbRests)
{
  const float zoom = Focus::I->CurrentCameraZoom();
  Input::Put(2, Ui::FromReference({15, 180}));
  game.Rest(1);
  DragMap();
  Focus::I->ShowAll({{Grid(30, 30), Grid(70, 70)}});
  game.Rest(0.8);
  EXPECT_LT(Focus::I->CurrentCameraZoom(), zoom);
  game.Rest(5);
  EXPECT_NEAR(Focus::I->CurrentCameraZoom(), zoom, 0.01f);
  EXPECT_EQ(Input::touches.size(), 1u);
  Input::Put(2, {});
}

// He has come as near as possible. In a narrower window of the game the camera can't come as near.
TEST_F(ViewStory, RestsAfterTheScreenHasChanged)
{
  const int width = Screen::width, height = Screen::height;
  Input::TurnWheel(30);
  game.Rest(1);
  Screen::SetResolution(height * 4 / 3, height);
  game.Rest(1);
  Focus::I->ShowAll({{Grid(30, 30), Grid(70, 70)}});
  game.Rest(6);
  const int moves = Focus::I->moves();
  game.Rest(6);
  EXPECT_EQ(Focus::I->moves(), moves);
  Screen::SetResolution(width, height);
}

TEST_F(ViewStory, ComesBackFromAHouse)
{
  for (const bool hasSown : {false, true}) {
    if (hasSown) OpenMenu(bedAtHome);
    ASSERT_TRUE(game.Tap(bouquetTable));
    game.Rest(1);
    EXPECT_FALSE(IsHome());
    UIModule::Instance()->CloseWindow("FlowerMakeTablePanel");
    EXPECT_TRUE(ComesHome()) << hasSown;
  }
}

TEST_F(ViewStory, StaysWhereThePlayerGoes)
{
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"he drags the map, which closes the menu", [this] { DragMap(); }},
      {"he drags the map while the view is on its way back",
       [this] {
         CloseMenu();
         game.Rest(1.9);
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
    game.Rest(4);
    EXPECT_FALSE(IsHome());
    EXPECT_LT((Middle() - there).length(), 0.1f);
    game.TakePicture(std::string("view ") + name);
    UIModule::Instance()->CloseAllWindows(false);
    game.Rest(0.5);
  }
}

// The next town begins with its own view, but with the player's zoom. He leaves during a scene.
TEST_F(ViewStory, ForgetsTheTownThatThePlayerLeaves)
{
  constexpr int neighbour = 1001;
  const float zoom = Focus::I->CurrentCameraZoom();
  OpenMenu(bedAtHome);
  Focus::I->ShowAll({{Grid(30, 30), Grid(70, 70)}});
  game.Rest(0.3);
  DataManager::Instance()->EnterVisit(neighbour, 0);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  game.Rest(2);
  const Vec2 there = Middle();
  game.Rest(4);
  EXPECT_EQ(Middle(), there);
  EXPECT_NEAR(Focus::I->CurrentCameraZoom(), zoom, 0.01f);
}

// After a visit he finds his own place again, and after another login the usual one.
TEST_F(ViewStory, ComesHomeToTheSamePlace)
{
  constexpr int neighbour = 1001;
  DragMap();
  game.Rest(4);
  const Vec2 there = Middle();
  ASSERT_FALSE(IsHome());
  DataManager::Instance()->EnterVisit(neighbour, 0);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  game.Rest(5);
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Self; }));
  game.Rest(5);
  EXPECT_LT((Middle() - there).length(), 0.02f);
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("June"));
  game.Rest(1);
  EXPECT_TRUE(IsHome());
}

}  // namespace
