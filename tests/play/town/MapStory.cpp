/*
 * Checks what a finger on the town map reaches, and where the camera goes. The fixture logs a
 * player in, finds the café and counts its presses and clicks as well as clicks on the ground, so
 * a test can tell who got a touch. Show brings a place of the map under a chosen point of the
 * screen, Tap or Input touches that point, and the test then looks at the counts, the windows or
 * the camera. Some tests log in again with another town and look up their own tree there.
 */
#include <gtest/gtest.h>

#include "building/DecorationCtrllers.h"
#include "config/ConfigManagerExt.h"
#include "core/news/Messenger.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIModule.h"
#include "farm/FlowerCtrller.h"
#include "farm/LandCtrller.h"
#include "farm/TreeCtrller.h"
#include "gallery/Finger.h"
#include "hud/GameMainUI.h"
#include "items/goods/ID.h"
#include "items/town/BlockProxy.h"
#include "items/town/GuideAnswers.h"
#include "map/ground/Focus.h"
#include "map/ground/LevelUnlockTip.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/MapStatus.h"
#include "map/ground/ScaledPad.h"
#include "map/things/ThingCtrller.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Label.h"
#include "session/DataManager.h"
#include "shop/FlowerShopCtrller.h"
#include "tests/play/game/Play.h"
#include "ui/drag/tk2dUIItemWrapper.h"

namespace {

using namespace Ids;

// A town in which the test listens to taps on the café, on a bed behind it, and on the ground.
class MapStory : public Play {
 protected:
  void SetUp() override
  {
    ASSERT_TRUE(game.LogIn("Robin", {.things = {{bed, {63, 64}}}}));
    const auto record =
        MapCtrller::I->GetThingOnMap([](const ThingOnMap& thing) { return thing.DefID == cafe; });
    ASSERT_TRUE(record && record->Trans);
    // The café is found by its ID among the things on the map, and its controller is kept for the
    // tests. The counting handlers are attached to its uiItem, where clicks and presses arrive
    // separately.
    thing = record->Trans->Get<ThingCtrller>();
    ASSERT_TRUE(thing && thing->uiItem);
    tk2dUIItemWrapper::AddClick(thing->uiItem->object(), [this] { taps++; });
    tk2dUIItemWrapper::AddDown(thing->uiItem->object(), [this] { presses++; });
    Messenger::AddListener(MapEvent::MAP_CLICK, onGroundTap);
  }
  // The delegate refers to the fixture, so the Messenger must let go of it before the fixture is
  // destroyed. It is a member so that adding and removing name the same one.
  void TearDown() override { Messenger::RemoveListener(MapEvent::MAP_CLICK, onGroundTap); }

  // Moves the camera until this place of the map is at a point of the screen.
  void Show(Vec2 place, Vec2 point)
  {
    // The camera has to stand as far from the place as the middle of the screen is from the point.
    // If the middle shows (50, 40) and the point shows (45, 38), it goes to place + (5, 2), and
    // the place appears to the left of the middle and below it, at the point.
    const Vec2 middle(static_cast<float>(Screen::width) / 2, static_cast<float>(Screen::height) / 2);
    const MapCtrller& map = *MapCtrller::I;
    Focus::I->StopFocus();  // it may still be moving
    Focus::I->SetPosition(Vec3(place + map.ScreenToWorldPoint(middle) - map.ScreenToWorldPoint(point)));
    game.Rest(0.5);
  }
  void Tap(Vec2 point)
  {
    // An empty position lifts the finger. Both changes come before the next frame, and the rest
    // gives the game its frames to deal with them.
    Input::Put(1, point);
    Input::Put(1, {});
    game.Rest(1);
  }
  // Whether this answers a press that is too long for a tap.
  testing::AssertionResult Explains(const Target& pressed, const std::string& answer)
  {
    // The finger stays down for 0.6 seconds. A press of 0.4 seconds still opens a bed in another
    // test, so the limit for a tap lies between them.
    if (const auto press = game.Press(pressed); !press) return press;
    game.Rest(0.6);
    game.TakePicture("map-press " + answer);
    game.Lift();
    game.TakePicture("map-pressed " + answer);
    // The answer's text is looked up once and then compared with every label in the scene,
    // whichever window shows it.
    const auto says = [text = ConfigManagerExt::GetTextByConfigId(answer)] {
      const auto words = Scene::FindComponents<Label>();
      return std::any_of(words.begin(), words.end(),
                         [&](const auto& label) { return label->text() == text; });
    };
    if (!game.Until(says)) return testing::AssertionFailure() << "no answer";
    game.Rest(2);
    // An explanation isn't enough: the window for moving things must not have opened.
    return game.Misses("ManipulateUI");
  }
  // Calculated anew at each call, because the camera may have moved since the last one. Middle is
  // a point on the screen, and Place is the same point on the map.
  Vec2 Middle() const { return thing->GetCenterScreenPosByGrid().xy(); }
  Vec2 Place() const { return MapCtrller::I->ScreenToWorldPoint(Middle()); }

  Ref<ThingCtrller> thing;
  int taps = 0, presses = 0, groundTaps = 0;
  const CallbackDelegate onGroundTap = [this](const std::string&, const Args&) { groundTaps++; };
};

TEST_F(MapStory, TellsBuildingsFromGround)
{
  // A tap on a thing at the edge moves the camera to it.
  Show(Place(), {10, 90});
  Tap(Middle());
  EXPECT_EQ(taps, 1);
  EXPECT_EQ(groundTaps, 0);
  // The café was put at x = 10, so a value above 15 means that the camera has brought it further
  // in.
  EXPECT_GT(Middle().x, 15);

  const auto locked = BlockProxy::Instance()->GetAll([](const BlockInfo& block) { return !block.bUnlock; });
  ASSERT_FALSE(locked.empty());
  const int block = locked[0]->blockConfig->blockId;
  const Vec2 point(160, 90);
  // The middle of a block that isn't unlocked belongs to no building. The tap there must count for
  // the ground and leave the café's count at 1.
  Show(BlockProxy::Instance()->GetBlocksAreasCenters(block)[0].Position(), point);
  Tap(point);
  EXPECT_EQ(taps, 1);
  EXPECT_EQ(groundTaps, 1);
}

// A house reacts only to taps on its visible pixels.
TEST_F(MapStory, ReachesTheBedBehindAHouse)
{
  // This point is inside the café's collider, but its picture is transparent there. The assertion
  // keeps the test honest: outside the collider the bed would get the tap even without a look at
  // the pixels.
  const Vec2 corner = Vec3(thing->object()->position()).xy() + Vec2(-3.6f, 3.9f);
  ASSERT_TRUE(thing->m_Collider->Contains(Vec3(corner))) << "where the house would get it";
  const Vec2 point(160, 90);
  Show(corner, point);
  game.TakePicture("map-bed-behind");
  Tap(point);
  EXPECT_EQ(taps, 0);
  EXPECT_TRUE(game.Sees("PlantUI"));
}

TEST_F(MapStory, MarksTheBedThatTheMenuIsFor)
{
  // The mark must hang on the bed and have its full width. A mark that is still growing or has
  // shrunk doesn't count.
  const auto marked = [](const Ref<ThingCtrller>& bed) {
    return ScaledPad::I && ScaledPad::I->object()->parent() == bed->object() &&
           ScaledPad::I->object()->scale().x == 1;
  };
  // The flower and one of the beds share the cell (48, 54). A tap on the flower must mark the bed
  // below it, because that is what the menu is for.
  const Ref<ThingCtrller> ripe = FlowerCtrller::At({48, 54}), below = LandCtrller::At({48, 54}),
                          empty = LandCtrller::At({52, 56});
  ASSERT_TRUE(game.Tap(empty));
  ASSERT_TRUE(game.Sees("PlantUI"));
  game.Rest(1);
  EXPECT_TRUE(marked(empty));
  EXPECT_TRUE(game.TakePicture("map-bed-marked"));
  ASSERT_TRUE(game.Tap(ripe));
  ASSERT_TRUE(game.Sees("PlantUI"));
  game.Rest(1);
  EXPECT_TRUE(marked(below));
  EXPECT_TRUE(game.TakePicture("map-crop-marked"));
  KelEngine::UI::UIModule::Instance()->CloseWindow("PlantUI");
  game.Rest(0.5);
  EXPECT_FALSE(marked(below));
}

// The camera may move to what is tapped next, and the scissors would hang over it.
TEST_F(MapStory, PutsTheScissorsAwayWhenAnotherThingIsTapped)
{
  const Grid shopFloor(52, 66);
  // The menu is opened again for each target, once for a building and once for the floor of the
  // shop, as the two take their taps in different ways.
  for (const Target& next : {Target(thing), Target(shopFloor)}) {
    ASSERT_TRUE(game.Tap(FlowerCtrller::At({48, 54})));
    ASSERT_TRUE(game.Sees("PlantUI"));
    game.Rest(1);
    ASSERT_TRUE(game.Tap(next));
    EXPECT_TRUE(game.Misses("PlantUI"));
  }
}

// At level 1 nobody has paid yet.
TEST_F(MapStory, TellsWhatTheThingsInTheShopAre)
{
  constexpr int bookshelf = 23030002, counter = 23030003;
  for (const int id : {bookshelf, counter, cashRegister}) {
    ASSERT_TRUE(game.Tap(id));
    game.Rest(0.2);
    EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), ID::ItemDescription(id));
  }
}

// The first tap moves the camera, so the second one hits another bed.
TEST_F(MapStory, TakesADoubleTapForOneTap)
{
  // The bed is found from the mark, by going up through its parents. Without a mark, or with a
  // mark elsewhere, the result is an empty Grid, which differs from the beds used here.
  const auto chosen = [] {
    const auto bed = ScaledPad::I ? ScaledPad::I->object()->GetInParents<LandCtrller>() : Ref<LandCtrller>();
    return bed ? bed->Item()->startGrid() : Grid();
  };
  // Each tap lasts one frame and is followed by the given number of frames without a finger. With
  // 2 frames the second press comes three frames after the first.
  const auto tapAgain = [&](Vec2 first, Vec2 second, int framesBetween) {
    for (const Vec2 point : {first, second}) {
      Input::Put(1, point);
      Scene::Step();
      Input::Put(1, {});
      for (int i = 0; i < framesBetween; i++) Scene::Step();
    }
    game.Rest(1);
  };
  const Grid bed(52, 56);
  for (const Vec2 side : {Vec2(38, 90), Vec2(272, 99)}) {
    for (const int frames : {1, 2, 3}) {
      // The cell (52, 56) is the start of the bed, and (53, 57) gives a point within it. It is
      // shown near the left or the right edge, where the first tap sets the camera in motion.
      Show((bed + Grid(1, 1)).Position(), side);
      tapAgain(side, side, frames);
      EXPECT_TRUE(game.Sees("PlantUI"));
      EXPECT_EQ(chosen(), bed) << side.x << " after " << frames << " frames";
      KelEngine::UI::UIModule::Instance()->CloseWindow("PlantUI");
      game.Rest(0.5);
    }
  }
  const auto shelves = MapCtrller::I->GetThingOnMap([](const ThingOnMap& one) { return one.DefID == stand; });
  const Vec2 edge(38, 90);
  // The end is a cell that still belongs to the stand, so one is added to reach its far corner.
  // Half the sum of both corners is the middle.
  Show((shelves->Start.Position() + (shelves->End + Grid(1, 1)).Position()) / 2, edge);
  tapAgain(edge, edge, 3);
  EXPECT_TRUE(game.Sees("FlowerStandSellUI"));
  KelEngine::UI::UIModule::Instance()->CloseWindow("FlowerStandSellUI");
  game.Rest(0.5);
  // The earlier taps may have counted for the ground, and just those on the café matter now. One
  // or two clicks on it are both right, but none may fall through to the ground.
  groundTaps = 0;
  Show(Place(), edge);
  tapAgain(edge, edge, 3);
  EXPECT_GT(taps, 0);
  EXPECT_EQ(groundTaps, 0) << "the house has moved away";
  // Both taps count if the player follows the bed, or taps two beds.
  const auto pointOf = [](const Grid& start) {
    return MapMath::MapCamera()->WorldToScreen(Vec3((start + Grid(1, 1)).Position())).xy();
  };
  Show((bed + Grid(1, 1)).Position(), {160, 90});
  for (int i = 0; i < 2; i++) {
    // The point is calculated again for the second round, as the camera may have moved after the
    // first tap. That is how a player follows the bed.
    Tap(pointOf(bed));
    EXPECT_TRUE(game.Sees("PlantUI"));
    EXPECT_EQ(chosen(), bed);
  }
  // Both points are calculated before the first tap. The beds are different, so the second tap
  // isn't swallowed, and the menu ends at (48, 56).
  tapAgain(pointOf(bed), pointOf({48, 56}), 2);
  EXPECT_TRUE(game.Sees("PlantUI"));
  EXPECT_EQ(chosen(), Grid(48, 56));
}

TEST_F(MapStory, ExplainsWhatCannotBeLifted)
{
  const std::pair<Ref<ThingCtrller>, std::string> cases[] = {
      {thing, "thing_hint_stays"}, {FlowerCtrller::At({48, 54}), "thing_hint_harvest"}};
  // The café may not be moved at all, and a ripe flower has to be harvested first. Both get a
  // reason instead of being lifted.
  for (const auto& [pressed, answer] : cases) EXPECT_TRUE(Explains(pressed, answer)) << answer;
}

TEST_F(MapStory, OpensABedAfterACalmTap)
{
  ASSERT_TRUE(game.Press(LandCtrller::At({48, 56})));
  game.Rest(0.4);
  game.Lift();
  EXPECT_TRUE(game.Sees("PlantUI"));
}

// A longer press on them is a tap.
TEST_F(MapStory, TakesItsTimeWithWhatCannotBeLifted)
{
  int heard = 0;
  // The pressed target and the listener are given separately, since a finger may press a sign
  // while its uiItem hears the click. The count must grow by exactly one, so a click that comes
  // twice fails too.
  const auto hears = [&](const Target& pressed, const Ref<Object>& listener) {
    tk2dUIItemWrapper::AddClick(listener, [&heard] { heard++; });
    const int before = heard;
    if (const auto press = game.Press(pressed); !press) return press;
    game.Rest(0.5);
    game.Lift();
    game.Rest(1);
    return heard == before + 1 ? testing::AssertionSuccess() : testing::AssertionFailure() << "no tap";
  };
  const auto sign = Scene::FindComponents<LevelUnlockTip>().at(0);
  EXPECT_TRUE(hears(sign, sign->uiItem->object()));
  // But not when another finger zooms meanwhile.
  Input::Put(2, Vec2(40, 40));
  // Finger 2 is down already when the sign is pressed. It then moves from x = 40 to 70 in three
  // steps, which makes the gesture a zoom, and the count stays at 1.
  ASSERT_TRUE(game.Press(sign));
  for (const float way : {10.0f, 20.0f, 30.0f}) {
    Input::Put(2, Vec2(40 + way, 40));
    game.Rest(0.1);
  }
  game.Lift();
  Input::Put(2, {});
  game.Rest(1);
  EXPECT_EQ(heard, 1);
  ASSERT_TRUE(game.Press(sign));
  // Three seconds are far more than the half second that still counted as a tap.
  game.Rest(3);
  game.Lift();
  EXPECT_EQ(heard, 1) << "a thumb that held the tablet";

  constexpr int tick = 1001;
  DataManager::Instance()->EnterVisit(tick, 0);
  // In the town of somebody else the tests need its things, so they wait for the mode and then a
  // while for the scene.
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  game.Rest(5);
  const auto fountain = Scene::FindComponents<OutdoorDecrorationCtrller>().at(0);
  EXPECT_TRUE(hears(fountain, fountain->uiItem->object()));
  const auto trees = Scene::FindComponents<TreeCtrller>();
  ASSERT_FALSE(trees.empty());
  EXPECT_TRUE(hears(trees[0], trees[0]->uiItem->object()));
  // The mark above a tree listens for itself, so it is both the pressed target and the listener.
  // It has to be a tree whose mark is shown.
  const auto thirsty =
      std::ranges::find_if(trees, [](const auto& tree) { return tree->AssistantMark->activeSelf(); });
  ASSERT_NE(thirsty, trees.end());
  EXPECT_TRUE(hears((*thirsty)->AssistantMark, (*thirsty)->AssistantMark));
}

TEST_F(MapStory, LeavesTheCounterInPlaceForTheFirstSale)
{
  const auto counters = Scene::FindComponents<SpecialIndoorDecrorationCtrller>();
  ASSERT_EQ(counters.size(), 1u);
  EXPECT_TRUE(counters[0]->CanMove());
  // The answer is exchanged for one that says the guide isn't over, and the old one is put back at
  // the end, because later tests in the same process use it too. The check in between is an
  // EXPECT, so a failure doesn't skip this.
  const auto isOver = std::exchange(GuideAnswers::IsFlowerSellRelatedGuideFinished, [] { return false; });
  EXPECT_FALSE(counters[0]->CanMove() || counters[0]->CanRotate() || counters[0]->CanRecycle());
  GuideAnswers::IsFlowerSellRelatedGuideFinished = isOver;
}

// The camera follows a thing that is dragged to the edge of the screen.
TEST_F(MapStory, ShowsNothingBeyondTheTownDuringADrag)
{
  const Ref<ThingCtrller> empty = LandCtrller::At({52, 56});
  ASSERT_TRUE(game.Press(empty));
  // The finger must not move before the bed is lifted, or it would drag the map instead of the
  // bed.
  ASSERT_TRUE(game.Until([&] { return empty->isUnderManipulate; }));
  const Vec3 start = Focus::I->object()->position();
  Input::Put(1, Vec2(2, static_cast<float>(Screen::height) / 2));
  // Long enough for the camera to arrive at the border of the town. It must have gone to the left,
  // but not beyond the smallest x that is allowed.
  game.Rest(12);
  const float x = Focus::I->object()->position().x;
  EXPECT_LT(x, start.x);
  EXPECT_GE(x, TouchCamera::main()->boundsMin().x);
  game.TakePicture("map-drag-edge");
  game.Lift();
}

TEST_F(MapStory, FeelsAFingerOnACrown)
{
  constexpr int linden = 22020003;
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin", {.things = {{linden, {54, 50}}}}));
  const auto tree = MapCtrller::I->GetThingOnMap(
      [](const ThingOnMap& other) { return other.DefID == linden && other.Start == Grid(54, 50); });
  ASSERT_TRUE(tree && tree->Trans);
  const Vec2 point(160, 90);
  // Three units above the foot of the tree, where the finger meets leaves and not the trunk.
  Show(Vec3(tree->Trans->position()).xy() + Vec2(0, 3), point);
  game.TakePicture("map-crown");
  Input::Put(1, point);
  // One frame is enough for the tree to feel the finger. The finger is still down here, so the
  // check is about the press and not about a tap.
  Scene::Step();
  EXPECT_TRUE(TouchItems::pressed && TouchItems::pressed->object() == tree->Trans);
  Input::Put(1, {});
  game.Rest(0.5);
}

// Only few pixels of a withered tree are visible, so its whole crown can be touched.
TEST_F(MapStory, FeelsAFingerBetweenBareBranches)
{
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .rows = "tree\t26010001\t64\t66\t\tthirsty\n"}));
  const Vec2 point(160, 90);
  Show(Vec3(TreeCtrller::At({64, 66})->object()->position()).xy() + Vec2(0.1f, 3.6f), point);
  Tap(point);
  EXPECT_TRUE(game.Sees("TreeUI"));
}

TEST_F(MapStory, BringsTheFlowerShopIntoView)
{
  const auto shop = MapCtrller::I->GetFlowerShopOnMap();
  ASSERT_TRUE(shop);
  const Vec2 middle(static_cast<float>(Screen::width) / 2, static_cast<float>(Screen::height) / 2);
  // The floor and the view are both upright rectangles, so two opposite corners inside mean that
  // the whole floor is inside.
  const auto isInView = [&] {
    const Rect view = MapMath::MapCamera()->view();
    const Bounds floor = shop->Area();
    return view.Contains(floor.min.xy()) && view.Contains(floor.max.xy());
  };
  ASSERT_TRUE(game.Tap(Grid(53, 66))) << "bare floor";
  game.Rest(1);
  EXPECT_TRUE(isInView());
  Show(Place(), middle);
  // Makes sure that the shop has really left the view, as the last check would otherwise prove
  // nothing. ForceClick then has to bring it back without a finger.
  EXPECT_FALSE(isInView());
  shop->ForceClick(false);
  game.Rest(1);
  EXPECT_TRUE(isInView());
}

TEST_F(MapStory, KeepsThePointUnderFingerAndPointer)
{
  const auto camera = TouchCamera::main();
  const Vec2 start(70, 90), end(10, 100);
  Show(Place(), start);
  // Eleven positions, a tenth of the way apart: for i = 5 the finger is at (40, 95). The first one
  // is the press, and each gets a frame of its own.
  for (int i = 0; i <= 10; i++) {
    Input::Put(1, start + (end - start) * (static_cast<float>(i) / 10));
    Scene::Step();
  }
  game.Rest(0.5);  // without a speed at the end, the map doesn't glide
  Input::Put(1, {});
  game.Rest(1);
  // The first few pixels of the movement don't move the map. Also, a fast movement isn't a tap.
  EXPECT_LT((Middle() - end).length(), 10);

  const float zoom = camera->zoom();
  // The wheel zooms around the pointer, so the pointer is put there first. The point of the map
  // below it may shift by less than 0.01 while the zoom grows.
  Input::mousePosition = end;
  const Vec3 under = camera->PlanePoint(end);
  Input::TurnWheel(2);
  game.Rest(0.2);
  EXPECT_GT(camera->zoom(), zoom);
  EXPECT_LT((camera->PlanePoint(end) - under).length(), 0.01f);

  // Also over a counter that was clicked.
  const auto coins = Finger::Find(*Scene::Find("UI Root/GameMainUI/TopLeftAnchor/Coins/Back")).point;
  ASSERT_TRUE(coins);
  Tap(*coins);
  Input::mousePosition = *coins;
  const float closer = camera->zoom();
  Input::TurnWheel(-1);
  game.Rest(0.2);
  EXPECT_LT(camera->zoom(), closer);
}

TEST_F(MapStory, HearsNothingOfButtons)
{
  const auto button = GameMainUI::self->PlayerIconBtn;
  const auto clicks = std::make_shared<int>(0);  // the button lives longer than this test
  button->onClick += Delegate<void(Object*)>([clicks](Object*) { ++*clicks; });
  const Vec2 point = Camera::For(*button->object())->WorldToScreen(button->object()->position()).xy();
  // The café is brought right behind the button, so a tap that went through would be counted. The
  // assertion after it checks that they overlap within 3 pixels.
  Show(Place(), point);
  ASSERT_LT((Middle() - point).length(), 3);
  Tap(point);
  EXPECT_EQ(*clicks, 1);
  // None of the counts can be negative, so a sum of 0 means that each of them is 0.
  EXPECT_EQ(presses + taps + groundTaps, 0);
}

}  // namespace
