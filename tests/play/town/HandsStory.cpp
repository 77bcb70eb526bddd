#include <gtest/gtest.h>

#include "engine/windows/UIModule.h"
#include "items/goods/ID.h"
#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "map/ground/Focus.h"
#include "map/ground/LandBorder.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/MapStatus.h"
#include "map/things/ThingCtrller.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"
#include "tests/play/game/Ids.h"
#include "tests/play/players/Supplies.h"
#include "ui/tips/UITipHelper.h"

namespace {

using namespace Ids;
constexpr int window = 23020001;
const std::string bar = "UI Root/ManipulateUI/ToolBox/Box/";
const Start town{.level = 8, .things = {{swing, {62, 64}}, {bakery, {68, 64}}}};

std::vector<Grid> CellsOf(int definition)
{
  std::vector<Grid> cells;
  for (const auto& info : BuildingProxy::Instance()->GetBuildingListByBuildingDefId(definition))
    cells.push_back(info->startGrid);
  return cells;
}

PutItemOrient FacingOf(int definition)
{
  const auto info = BuildingProxy::Instance()->GetBuildingByBuildingDefId(definition);
  return static_cast<PutItemOrient>(info ? info->building->orient : 0);
}

// A finger that stays on the screen while this object exists.
class Hand {
 public:
  explicit Hand(Vec2 place) : point_(OnScreen(place)) { Input::Put(1, point_); }
  ~Hand() { Input::Put(1, {}); }

  void Over(Vec2 place, int frames = 8)
  {
    const Vec2 from = point_;
    point_ = OnScreen(place);
    for (int i = 1; i <= frames; i++) {
      Input::Put(1, from + (point_ - from) * (static_cast<float>(i) / static_cast<float>(frames)));
      Scene::Step();
    }
    Player::Rest(0.4);
  }

 private:
  static Vec2 OnScreen(Vec2 place) { return MapMath::MapCamera()->WorldToScreen(Vec3(place)).xy(); }
  Vec2 point_;
};

ThingOnMapPtr ThingAt(int definition, const Grid& cell)
{
  return MapCtrller::I->GetThingOnMap(
      [&](const ThingOnMap& thing) { return thing.DefID == definition && thing.Start == cell; });
}

Vec2 MiddleOfPicture(const ThingOnMap& thing)
{
  return thing.Trans->GetInChildren<Renderer>(false).front()->bounds().center().xy();
}

// Whether a long press at this point lifts the thing.
bool Lifts(Vec2 point, const ThingOnMap& thing)
{
  Focus::I->SetPosition(Vec3(point));
  Scene::Step();
  const Hand hand(point);
  Player::Rest(1);
  return thing.Trans->Get<ThingCtrller>()->isUnderManipulate;
}

Vec2 MiddleOf(const Grid& cell)
{
  return (cell.Position() + (cell + Grid(1, 1)).Position()) / 2;
}

// The nearest land that fits, from the swing on.
Grid Nearest(const std::function<bool(const BlockInfoPtr&)>& isMeant)
{
  const Grid from(62, 64);
  for (int way = 1; way < 100; way++) {
    for (int x = -way; x <= way; x++) {
      for (const int y : {-way, way}) {
        for (const Grid& cell : {from + Grid(x, y), from + Grid(y, x)}) {
          if (isMeant(BlockProxy::Instance()->GetBlockByGrid(cell))) return cell;
        }
      }
    }
  }
  return from;
}

// A player who moves things in the town.
class HandsStory : public testing::Test {
 protected:
  const TestFolder folder;
  Server server{folder / "towns"};
};

TEST_F(HandsStory, LooksAsItFeels)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", town));
  const int width = Screen::width, height = Screen::height;
  // Otherwise each picture would change the screen's size and make the finger jump.
  Screen::SetResolution(1280, 720);
  game.Rest(3);  // the camera shows new land first
  Focus::I->SetPosition(Vec3(MiddleOf({66, 63})));
  Scene::Step();
  {
    Hand hand(MiddleOf({69, 65}));
    game.Rest(0.35);
    game.TakePicture("hands-ring");
    game.Rest(0.5);
    game.TakePicture("hands-held");
    EXPECT_EQ(Scene::FindComponents<LandBorder>().size(), 1u);
    hand.Over(MiddleOf({66, 66}));
    game.TakePicture("hands-free");
    hand.Over(MiddleOf({62, 63}));
    game.TakePicture("hands-taken");
  }
  Scene::Step();
  game.Rest(0.3);
  game.TakePicture("hands-refused");
  EXPECT_TRUE(Scene::FindComponents<LandBorder>().empty());
  Screen::SetResolution(width, height);
  EXPECT_EQ(CellsOf(bakery), std::vector{Grid(68, 64)});
}

// A finger may scroll the town from any place, also from a thing that can be moved.
TEST_F(HandsStory, LiftsNothingWhileScrolling)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", town));
  const int width = Screen::width, height = Screen::height;
  Screen::SetResolution(1280, 720);  // how far a finger may tremble is counted in pixels
  game.Rest(3);
  ASSERT_TRUE(game.Press(swing));
  const auto thing = MapCtrller::I->GetThingOnMap([](const ThingOnMap& one) { return one.DefID == swing; });
  const Vec2 start = Input::AveragePosition();
  bool isLifted = false;
  for (int frame = 1; frame < 20; frame++) {
    Input::Put(1, start + Vec2(8, 0) * static_cast<float>(frame));
    Scene::Step();
    isLifted |= thing->Trans->Get<ThingCtrller>()->isUnderManipulate;
  }
  game.Lift();
  Screen::SetResolution(width, height);
  EXPECT_FALSE(isLifted);
}

// Two thumbs tap one after the other. The second one comes a little before or after the first has left a
// thing that can be moved. Or both rest there before they zoom.
TEST_F(HandsStory, LiftsNothingWithTwoThumbs)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", town));
  game.Rest(3);
  const auto thing = ThingAt(bakery, {68, 64});
  ASSERT_TRUE(thing);
  for (const int frames : {0, 1, 2, 20}) {
    SCOPED_TRACE(frames);
    Focus::I->SetPosition(Vec3(MiddleOf({69, 65})));
    Scene::Step();
    {
      const Hand first(MiddleOf({69, 65}));
      Scene::Step();
      Scene::Step();
      Input::Put(2, Ui::FromReference({900, 560}));
      for (int i = 0; i < frames; i++) Scene::Step();
      EXPECT_FALSE(thing->Trans->Get<ThingCtrller>()->isUnderManipulate);
    }
    Scene::Step();
    Input::Put(2, {});
    game.Rest(2);
    EXPECT_FALSE(thing->Trans->Get<ThingCtrller>()->isUnderManipulate);
    EXPECT_FALSE(MapStatus::Instance()->IsDraging());
    KelEngine::UI::UIModule::Instance()->CloseAllWindows(false);
    game.Rest(1);
  }
  Input::Put(2, Ui::FromReference({15, 360}));
  game.Rest(1);
  EXPECT_TRUE(Lifts(MiddleOf({69, 65}), *thing)) << "while the other thumb holds the tablet";
}

// A held thing stays at its place until the finger moves, also when the finger isn't on its middle. It
// returns there with the finger.
TEST_F(HandsStory, MovesNothingWhileTheFingerRests)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", town));
  game.Rest(3);
  Focus::I->SetPosition(Vec3(MiddleOf({69, 65})));
  Scene::Step();
  {
    Hand hand(MiddleOf({68, 64}));
    game.Rest(1);
    EXPECT_TRUE(MapStatus::Instance()->IsDraging());
  }
  game.Rest(0.5);
  EXPECT_EQ(CellsOf(bakery), std::vector{Grid(68, 64)});
  {
    Hand hand(MiddleOf({68, 64}));
    game.Rest(1);
    hand.Over(MiddleOf({66, 66}));
    hand.Over(MiddleOf({68, 64}));
  }
  game.Rest(0.5);
  EXPECT_EQ(CellsOf(bakery), std::vector{Grid(68, 64)});
}

// Wherever a thing is held, it goes as far as the finger, also by only one cell.
TEST_F(HandsStory, MovesThingsWithTheFinger)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .things = {{bakery, {84, 63}}, {bed, {88, 63}}}}));
  game.Rest(3);
  for (const auto& thing : {ThingAt(bakery, {84, 63}), ThingAt(bed, {88, 63})}) {
    ASSERT_TRUE(thing);
    const auto controller = thing->Trans->Get<ThingCtrller>();
    const auto place = [&] {
      return MapCtrller::I->ScreenToWorldPoint(controller->GetCenterScreenPosByGrid().xy());
    };
    const Grid start = thing->Start;
    for (const Vec2 held : {MiddleOf(start), MiddleOfPicture(*thing)}) {
      Focus::I->SetPosition(Vec3(held));
      Scene::Step();
      const Vec2 before = place();
      Hand hand(held);
      game.Rest(1);
      ASSERT_TRUE(controller->isUnderManipulate);
      for (int i = 0; i < 9; i++) {
        const Grid way(i % 3 - 1, i / 3 - 1);
        SCOPED_TRACE(ID::ItemName(thing->DefID) + " by " + way.ToString());
        hand.Over(held + way.Position());
        EXPECT_LT((place() - before - way.Position()).length(), 0.1f);
      }
      hand.Over(held);
    }
    game.Rest(0.5);
    EXPECT_EQ(thing->Start, start);
  }
}

// Furniture, plants, windows and carpets can be lifted where they show, not only by the floor below them.
TEST_F(HandsStory, LiftsFurnitureWhereItShows)
{
  constexpr int fern = 23030001, shelf = 23030002, rug = 23040001;
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", town));
  game.Rest(3);
  for (const int definition : {fern, shelf, window, rug}) {
    SCOPED_TRACE(definition);
    const auto thing =
        MapCtrller::I->GetThingOnMap([=](const ThingOnMap& one) { return one.DefID == definition; });
    ASSERT_TRUE(thing);
    EXPECT_TRUE(Lifts(MiddleOfPicture(*thing), *thing));
  }
}

// A stand and the cash register can be touched beside their pictures too, but not where another thing shows.
TEST_F(HandsStory, LiftsWindowsBehindAStand)
{
  struct Case {
    Grid window;
    int before;
    Grid cell;
    Vec2 beside;  // from the first corner of the thing before the window
  };
  const Case cases[] = {{{53, 72}, stand, {52, 71}, {0.7f, 3.4f}},
                        {{55, 66}, cashRegister, {54, 66}, {-2.4f, 2.4f}}};
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .things = {{window, {53, 72}}, {window, {55, 66}, 1}}}));
  game.Rest(3);
  for (const Case& one : cases) {
    SCOPED_TRACE(one.before);
    const auto behind = ThingAt(window, one.window), before = ThingAt(one.before, one.cell);
    ASSERT_TRUE(behind && before);
    const Vec2 glass = MiddleOfPicture(*behind) + Vec2(0, 0.3f),
               beside = before->Trans->position().xy() + one.beside;
    const auto area = before->Trans->Get<Collider>();
    ASSERT_TRUE(area->Contains(Vec3(glass)) && area->Contains(Vec3(beside)));
    EXPECT_TRUE(Lifts(glass, *behind));
    Scene::Step();
    EXPECT_TRUE(Lifts(beside, *before));
    Scene::Step();
  }
}

// A window always faces the room, also when it comes to the other wall while it still changes its size.
TEST_F(HandsStory, TurnsWindowsToTheRoom)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", town));
  game.Rest(3);
  const Grid right(55, 64), left(47, 72);
  for (const auto& [from, to, side] : {std::tuple(right, left, 1), std::tuple(left, right, -1)}) {
    SCOPED_TRACE(to.ToString());
    const auto thing = ThingAt(window, from);
    ASSERT_TRUE(thing);
    Focus::I->SetPosition(Vec3(MiddleOf({51, 68})));
    Scene::Step();
    {
      Hand hand(MiddleOfPicture(*thing));
      game.Rest(1);
      hand.Over(MiddleOf(to), 1);
    }
    game.Rest(1);
    game.TakePicture("hands-window-" + to.ToServerGridId());
    EXPECT_EQ(thing->Start, to);
    EXPECT_EQ(thing->Trans->localScale.x, static_cast<float>(side));
  }
}

TEST_F(HandsStory, MovesTurnsAndTakesBack)
{
  {
    Game game(server, folder / "robin");
    ASSERT_TRUE(game.LogIn("Robin", town));
    ASSERT_TRUE(game.Drag({swing, Grid(64, 66)}, 0.7));
    ASSERT_TRUE(game.Sees("ManipulateUI"));
    EXPECT_EQ(CellsOf(swing), std::vector{Grid(64, 66)});
    game.Rest(0.2);
    game.TakePicture("hands-landed");
    ASSERT_TRUE(game.Tap(bar + "Turn"));
    game.Rest(1);
    game.TakePicture("hands-turned");
    EXPECT_EQ(FacingOf(swing), PutItemOrient::East);

    const size_t benches = CellsOf(bench).size();
    ASSERT_TRUE(game.Hold(bench, 0.7));
    ASSERT_TRUE(game.Tap(bar + "Store"));
    EXPECT_TRUE(game.Misses("ManipulateUI"));
    EXPECT_EQ(CellsOf(bench).size(), benches - 1);
    EXPECT_EQ(Supplies::Owned(bench), 1);
  }
  server.Restart();
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(CellsOf(swing), std::vector{Grid(64, 66)});
  EXPECT_EQ(FacingOf(swing), PutItemOrient::East);
  EXPECT_EQ(Supplies::Owned(bench), 1);
}

// The bar must stay on the screen with every zoom, and while the zoom changes.
TEST_F(HandsStory, KeepsTheBarOnTheScreen)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", town));
  game.Rest(3);
  ASSERT_TRUE(game.Hold(swing, 0.7));
  ASSERT_TRUE(game.Sees("ManipulateUI"));
  const Ref<Object> box = Scene::Find("UI Root/ManipulateUI/ToolBox/Box");
  game.Rest(0.4);
  const float height = box->localPosition.y;
  game.Rest(0.4);
  EXPECT_EQ(box->localPosition.y, height);  // the dust of the landing doesn't lift it
  std::vector<float> heights;
  for (const float zoom : {0.25f, 0.5f, 1.0f}) {
    Focus::I->SetCurrentCameraZoom(zoom);
    game.Rest(0.2);
    EXPECT_TRUE(UITipHelper::BoundsInScreen(box, Ui::WidgetBounds(*box, *box))) << zoom;
    heights.push_back(box->localPosition.y);
  }
  EXPECT_LT(heights[0], heights[2]);  // the bar stays with the thing
  game.TakePicture("hands-near");
}

TEST_F(HandsStory, PutsBackWhatDoesntFit)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", town));
  const std::pair<const char*, Target> places[] = {
      {"a house", cafe},
      {"a tree", Grid(71, 64)},
      {"the flower shop", Grid(52, 68)},
      {"locked land", Nearest([](const BlockInfoPtr& block) { return block && !block->bUnlock; })},
      {"no land at all", Nearest([](const BlockInfoPtr& block) { return !block; })}};
  for (const auto& [name, place] : places) {
    SCOPED_TRACE(name);
    ASSERT_TRUE(game.Drag({swing, place}, 0.7));
    game.Rest(0.5);
    EXPECT_EQ(CellsOf(swing), std::vector{Grid(62, 64)});
    const auto thing = MapCtrller::I->GetThingOnMap([](const ThingOnMap& one) { return one.DefID == swing; });
    EXPECT_LT((thing->Trans->position().xy() - Grid(62, 64).Position()).length(), 0.01f);
  }
}

// The game must go on. Changes that the server refused are gone after the next login.
TEST_F(HandsStory, BearsTroubleOnTheLine)
{
  Game game(server, folder / "robin");
  ASSERT_TRUE(game.LogIn("Robin", town));
  const CallFilter once{.call = "building.move", .times = 1};
  server.Lose(once);
  ASSERT_TRUE(game.Drag({swing, Grid(64, 66)}, 0.7));
  game.Rest(5);
  server.Delay(4, once);
  ASSERT_TRUE(game.Drag({swing, Grid(62, 64)}, 0.7));
  ASSERT_TRUE(game.Drag({swing, Grid(63, 66)}, 0.7));
  game.Rest(8);
  EXPECT_EQ(CellsOf(swing), std::vector{Grid(63, 66)});
}

}  // namespace
