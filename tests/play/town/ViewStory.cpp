// Windows move the camera only as far as needed, and then it stays. After scenes and visits the player's own
// view comes back.

#include <gtest/gtest.h>

#include "core/grid/MapMath.h"
#include "engine/windows/UIModule.h"
#include "farm/LandCtrller.h"
#include "farm/PlantProxy.h"
#include "gallery/Finger.h"
#include "items/goods/ItemProxy.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/PlayerView.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/widgets/Ui.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;
using KelEngine::UI::UIModule;

const std::string firstSeed = "UI Root/PlantUI/Menu/Frame/List/Seed1";
const Grid bed(50, 56), nextBed(52, 56);

class ViewStory : public Play {
 protected:
  void SetUp() override
  {
    ASSERT_TRUE(game.LogIn("Robin", {.level = 2, .items = {{tulip, 12}}}));
    game.Rest(1);
  }

  static Vec2 Middle() { return Focus::I->object()->position().xy(); }
  static float Zoom() { return Focus::I->CurrentCameraZoom(); }
  void OpenMenu(const Grid& of)
  {
    LandCtrller::At(of)->ForceClick(false);
    game.Rest(1);
    ASSERT_TRUE(game.Sees("PlantUI"));
  }
  // Moves the camera until a cell is at this part of the screen's height.
  void PutAt(const Grid& cell, float height)
  {
    const Vec2 wanted(static_cast<float>(Screen::width) / 2, height * static_cast<float>(Screen::height));
    const Vec2 way = cell.Position() - MapMath::ScreenToWorldPoint(wanted);
    Focus::I->SetPosition(Vec3(Middle() + way));
    game.Rest(0.1);
  }
  // As when a new level opens land far away. The tap comes before the player can see it.
  void WatchScene()
  {
    PlayerView::BeginScene();
    Focus::I->ShowAll({{Grid(30, 30), Grid(60, 60)}});
    game.Rest(0.2);
    Finger::Tap(Ui::FromReference({100, 360}));
    game.Rest(0.8);
    ASSERT_LT(Zoom(), TouchCamera::defaultZoom);
  }
  void DragMap()
  {
    const Vec2 start(static_cast<float>(Screen::width) * 0.8f, static_cast<float>(Screen::height) * 0.6f);
    for (int i = 0; i <= 8; i++) {
      Input::Put(1, start + Vec2(static_cast<float>(-i * Screen::width) / 40, 0));
      Scene::Step();
    }
    game.Rest(0.5);  // the map doesn't glide on
    Input::Put(1, {});
    game.Rest(0.2);
  }
};

TEST_F(ViewStory, StaysPutWhileThePlayerWorks)
{
  PutAt(bed, 0.7f);
  const Vec2 home = Middle();
  OpenMenu(bed);
  ASSERT_TRUE(game.Press(firstSeed));
  for (const Grid& cell : {bed, nextBed}) ASSERT_TRUE(game.MoveTo(cell + Grid(1, 1)));
  game.Lift();
  game.Rest(4);
  EXPECT_TRUE(PlantProxy::Instance()->GetPlant(bed) && PlantProxy::Instance()->GetPlant(nextBed));
  ASSERT_TRUE(game.Tap(bed + Grid(1, 1)));  // it grows
  game.Rest(1);
  game.TakePicture("view-growing");
  EXPECT_LT((Middle() - home).length(), 0.01f);
}

// The menu would cover the bed, and the window the table.
TEST_F(ViewStory, MovesOnlyAsFarAsNeeded)
{
  PutAt(bed, 0.2f);
  Vec2 before = Middle();
  OpenMenu(bed);
  game.TakePicture("view-menu");
  const Vec2 above = Middle();
  EXPECT_LT(above.y, before.y);
  const float height = MapMath::Grid2ScreenPosition(bed).y * Ui::pixelSize();
  EXPECT_GT(height, 290);
  UIModule::Instance()->CloseWindow("PlantUI");
  game.Rest(4);
  EXPECT_EQ(Middle(), above) << "the player already reaches for the next bed";
  OpenMenu(nextBed);
  EXPECT_EQ(Middle(), above);
  UIModule::Instance()->CloseWindow("PlantUI");

  const auto table = MapCtrller::I->GetThingOnMap([](const auto& one) { return one.DefID == bouquetTable; });
  PutAt(table->Start, 0.2f);
  before = Middle();
  ASSERT_TRUE(game.Tap(bouquetTable));
  ASSERT_TRUE(game.Sees("FlowerMakeTablePanel"));
  game.Rest(1);
  game.TakePicture("view-table");
  const Vec2 beside = Middle();
  EXPECT_LT(beside.y, before.y);
  UIModule::Instance()->CloseWindow("FlowerMakeTablePanel");
  game.Rest(4);
  EXPECT_EQ(Middle(), beside);
  ASSERT_TRUE(game.Tap(bouquetTable));
  game.Rest(1);
  EXPECT_EQ(Middle(), beside);
}

// The window covers the house, but there is room at its side. So the rest of the town stays in sight.
TEST_F(ViewStory, MovesAsideForAWorkshop)
{
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .things = {{bakery, {41, 54}}}, .blocks = {13, 14, 15, 16}}));
  game.Rest(1);
  const Vec2 before = Middle();
  ASSERT_TRUE(game.Tap(Vec2(330, 50)));
  ASSERT_TRUE(game.Sees("BuildingWorkmenPanel"));
  game.Rest(1);
  game.TakePicture("view-workshop");
  const Vec2 way = Middle() - before;
  EXPECT_GT(way.x, 3);
  EXPECT_LT(way.length(), 8);
  UIModule::Instance()->CloseWindow("BuildingWorkmenPanel");

  // The window of the flower table is wider.
  const auto table = MapCtrller::I->GetThingOnMap([](const auto& one) { return one.DefID == bouquetTable; });
  PutAt(table->Start, 0.2f);
  const Vec2 atItsRight = Middle() + Vec2(16, 0);
  Focus::I->SetPosition(Vec3(atItsRight));
  ASSERT_TRUE(game.Tap(bouquetTable));
  ASSERT_TRUE(game.Sees("FlowerMakeTablePanel"));
  game.Rest(1);
  game.TakePicture("view-table-aside");
  EXPECT_LT(Middle().y, atItsRight.y - 5);
}

TEST_F(ViewStory, ComesBackAfterAScene)
{
  Input::TurnWheel(3);
  game.Rest(0.2);
  const float zoom = Zoom();
  ASSERT_GT(zoom, TouchCamera::defaultZoom);
  const Vec2 home = Middle();
  WatchScene();
  EXPECT_EQ(PlayerView::Zoom(), zoom);
  PlayerView::EndScene();
  game.Rest(0.3);
  // Nobody knows what is under the finger now.
  Finger::Tap(Vec2(static_cast<float>(Screen::width), static_cast<float>(Screen::height)) / 2);
  game.Rest(1);
  EXPECT_FALSE(KelEngine::UI::UIModule::Instance()->IsOpen("PlantUI"));
  EXPECT_LT((Middle() - home).length(), 0.02f);
  EXPECT_NEAR(Zoom(), zoom, 0.001f);

  // The player has dragged the map to see something.
  WatchScene();
  DragMap();
  const Vec2 there = Middle();
  PlayerView::EndScene();
  game.Rest(1);
  EXPECT_LT((Middle() - there).length(), 0.02f);
  EXPECT_NEAR(Zoom(), zoom, 0.001f);
}

// The next town begins with its own view, but with the player's zoom.
TEST_F(ViewStory, ForgetsTheTownThatThePlayerLeaves)
{
  constexpr int neighbour = 1001;
  const float zoom = Zoom();
  WatchScene();
  DataManager::Instance()->EnterVisit(neighbour, 0);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  game.Rest(2);
  const Vec2 there = Middle();
  game.Rest(4);
  EXPECT_EQ(Middle(), there);
  EXPECT_NEAR(Zoom(), zoom, 0.01f);
}

// After a visit the player finds the same place again, and after another login the usual one.
TEST_F(ViewStory, ComesHomeToTheSamePlace)
{
  constexpr int neighbour = 1001;
  const Vec2 usual = Middle();
  DragMap();
  const Vec2 there = Middle();
  ASSERT_GT((there - usual).length(), 1);
  DataManager::Instance()->EnterVisit(neighbour, 0);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  game.Rest(5);
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Self; }));
  game.Rest(5);
  EXPECT_LT((Middle() - there).length(), 0.02f);
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  game.Rest(1);
  EXPECT_LT((Middle() - usual).length(), 0.02f);
}

}  // namespace
