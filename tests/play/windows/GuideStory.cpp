// The beginner's guide with a new player who does what June says.

#include <gtest/gtest.h>

#include <cmath>
#include <set>

#include "catalogue/VerticalToggle.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "engine/windows/JumpCenter.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "farm/PlantRequests.h"
#include "gallery/Finger.h"
#include "guide/BeginnerGuidance.h"
#include "guide/GuidanceTip.h"
#include "guide/InstructorGuidance.h"
#include "items/town/BlockProxy.h"
#include "items/town/TownLook.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ConstructionManager.h"
#include "net/AppData.h"
#include "net/RequestPacker.h"
#include "orders/letters/TrackProxy.h"
#include "platform/base/Clock.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/input/TouchCamera.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Ui.h"
#include "production/making/BuildingWorkmenEvent.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "production/mine/MineProxy.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"
#include "tests/play/players/Florist.h"
#include "tests/play/players/Pupil.h"
#include "ui/drag/UIDragDropRoot.h"
#include "ui/tips/ItemInfoGoTipUI.h"

namespace {

using namespace Ids;
constexpr int neighbour = 1001, lavender = 40010004, pickaxe = MineProxy::pickaxe;
const std::string dialog = "UI Root/Guidance/Dialog/Page", demonstration = "UI Root/Guidance/Animation",
                  scissors = "UI Root/PlantUI/Scissors/Scissor",
                  seeds = "UI Root/PlantUI/Menu/Frame/List/Seed", firstSeed = seeds + "1",
                  shelves = "UI Root/FlowerStandSellUI/Frame/", letters = "UI Root/OrderPanel/CenterAnchor/",
                  workshop = "UI Root/BuildingWorkmenPanel/CenterAnchor/",
                  shopOf = "UI Root/ThingFactoryUI/Content/2_fs_tab_icon_workshop/Grid/",
                  buildButton = "UI Root/GameMainUI/BottomLeftAnchor/Build",
                  closeShop = "UI Root/ThingFactoryUI/LeftAnchor/Frame/Close";

class GuideStory : public Play {
 protected:
  GuideStory() { Game::SetLessons("Robin", true); }

  static std::string Step()
  {
    return BeginnerGuidance::GuideToString(BeginnerGuidance::Instance()->CurrentGuide());
  }
  // Waits until this step begins and is visible.
  Player::Result Reaches(const std::string& step)
  {
    if (!game.Until([&] { return Step() == step; }))
      return testing::AssertionFailure() << "the step is " << Step() << " and not " << step;
    if (!game.Until(Speaks)) return testing::AssertionFailure() << "nobody says what to do in " << step;
    game.Rest(1.5);
    game.TakePicture("guide " + std::string(step).replace(step.find('/'), 1, "-"));
    return PointsWell();
  }

  // After the first lessons June only points at the shop's button. The player opens the shop.
  Player::Result OpensTheShopFor(const std::string& step)
  {
    if (!game.Until([&] { return Step() == step && Speaks(); }))
      return testing::AssertionFailure() << "the step is " << Step() << " and not " << step;
    game.Rest(1);
    game.TakePicture("guide " + std::string(step).replace(step.find('/'), 1, "-") + " button");
    if (!game.Misses("ThingFactoryUI")) return testing::AssertionFailure() << "she opens the shop";
    if (const auto result = game.Tap(buildButton); !result) return result;
    return Reaches(step);
  }

  // Touches a widget that can't be used in this step.
  Player::Result ShakesHerWords(const std::string& widget)
  {
    const Ref<Object> words = Scene::FindComponent<GuidanceTip>()->Speech;
    const Vec2 point = Camera::For(*words)->WorldToScreen(Scene::Find(widget)->position()).xy();
    if (const auto result = game.Press(point); !result) return result;
    float shaken = 0;
    for (int frame = 0; frame < 8; frame++) {
      Scene::Step();
      shaken = std::max(shaken, std::abs(words->localRotation.z));
    }
    game.Lift();
    game.Rest(0.5);
    return Player::Result(shaken > 1) << "nothing answers to " << widget;
  }

  // June talks beside a thing or a widget, or in a dialog, which is a window.
  static bool Speaks()
  {
    const auto guide = BeginnerGuidance::Instance()->CurrentGuide();
    if (!guide) return false;
    if (!guide->tipUiGuide.empty()) {
      const auto tips = Ui::root()->GetInChildren<GuidanceTip>(false);
      return !tips.empty() && tips[0]->Root->activeInScene();
    }
    if (!guide->demonstrateAnimations.empty()) {
      const auto shown = Scene::Find(demonstration);
      return shown && shown->activeInScene();
    }
    if (guide->guideDialogue.empty()) return true;
    const auto junes = Scene::Find("MapRoot")->GetInChildren<InstructorGuidance>(false);
    return !junes.empty() && junes[0]->Box->object()->activeInScene();
  }

  // Checks on screens of different shapes that the marked thing is visible, isn't covered by the dark mask,
  // and isn't covered by the text. Small screens are drawn faster, and the positions don't depend on the
  // size.
  static Player::Result PointsWell()
  {
    const int width = Screen::width, height = Screen::height;
    Player::Result result = testing::AssertionSuccess();
    for (const auto& [w, h] : {std::pair(320, 180), {256, 192}, {400, 180}}) {
      Screen::SetResolution(w, h);
      for (int i = 0; i < 2; i++) Scene::Step();
      result = MarksItsWidget();
      if (result) result = MarksItsThing();
      if (!result) {
        result << " at " << w << " x " << h << " in " << Step();
        break;
      }
    }
    Screen::SetResolution(width, height);
    for (int i = 0; i < 2; i++) Scene::Step();
    return result;
  }
  static Player::Result MarksItsWidget()
  {
    const auto tips = Ui::root()->GetInChildren<GuidanceTip>(false);
    const auto guide = BeginnerGuidance::Instance()->CurrentGuide();
    if (guide->tipUiGuide.empty() || tips.empty()) return testing::AssertionSuccess();
    const Ref<Object> widget = Ui::root()->Find(guide->endTargetDisplay);
    if (!widget) return testing::AssertionFailure() << "there is no " << guide->endTargetDisplay;
    const Rect meant = OnScreen(*widget, widget->Get<Collider>()->localBounds()),
               words = OnScreen(*tips[0]->Bubble->object(), tips[0]->Bubble->localBounds());
    if (meant.Overlaps(words)) return testing::AssertionFailure() << "words lie on the widget";
    if (!IsSeen(words) || !IsSeen(meant))
      return testing::AssertionFailure() << "words or widget can't be seen";
    const Ref<Object> mask = tips[0]->Mask->object();
    if (!mask->activeInScene()) return testing::AssertionSuccess();
    const Rect hole = mask->Get<Collider>()->hole;
    Bounds open;
    open.Add({hole.x, hole.y});
    open.Add({hole.right(), hole.top()});
    const Rect seen = OnScreen(*mask, open);
    const float off = std::max({std::abs(seen.x - meant.x), std::abs(seen.y - meant.y),
                                std::abs(seen.right() - meant.right()), std::abs(seen.top() - meant.top())});
    return Player::Result(off < 1.5f) << "the hole lies " << off << " beside the widget";
  }
  static Player::Result MarksItsThing()
  {
    const auto junes = Scene::Find("MapRoot")->GetInChildren<InstructorGuidance>(false);
    if (junes.empty() || !junes[0]->Light->isOn()) return testing::AssertionSuccess();
    const InstructorGuidance& june = *junes[0];
    const Rect meant = OnScreen(*Scene::Find("MapRoot"), june.Light->bounds());
    if (!IsSeen({meant.center().x, meant.center().y, 1, 1}))
      return testing::AssertionFailure() << "the thing can't be seen";
    for (const Renderer* part :
         {static_cast<Renderer*>(june.Box.get()), june.Player->object()->Get<Renderer>().get()}) {
      const Rect place = OnScreen(*part->object(), part->localBounds());
      if (place.Overlaps(meant)) return testing::AssertionFailure() << "June or her words lie on the thing";
    }
    return testing::AssertionSuccess();
  }
  static Rect OnScreen(const Object& space, const Bounds& bounds)
  {
    const Ref<Camera> camera = Camera::For(space);
    const Vec3 low = camera->WorldToScreen(space.ToWorld(bounds.min)),
               high = camera->WorldToScreen(space.ToWorld(bounds.max));
    return {low.x, low.y, high.x - low.x, high.y - low.y};
  }
  static bool IsSeen(const Rect& place)
  {
    return place.x >= 0 && place.y >= 0 && place.right() <= static_cast<float>(Screen::width) &&
           place.top() <= static_cast<float>(Screen::height);
  }

  // Logs in with this level and a list of finished steps: R"(["4_7"])".
  bool IsBack(int level, const std::string& learned, const std::string& rows = "")
  {
    Json records;
    records["profileInfoList"]["210"]["info"] = learned;
    return game.LogIn("Robin", {.level = level,
                                .items = {{coins, 5000}, {deed, 1}, {lavender, 3}, {pickaxe, 1}},
                                .rows = rows,
                                .records = records});
  }
  // Does the bakery lesson until June asks for a biscuit. One takes two daisies.
  void LearnToBake(int flower, int count)
  {
    Json records;
    records["profileInfoList"]["210"]["info"] = R"(["3_7"])";
    ASSERT_TRUE(
        game.LogIn("Robin", {.level = 3, .items = {{coins, 5000}, {flower, count}}, .records = records}));
    const Pupil pupil(game);
    while (Step() != "4/5") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  }
  // Puts flowers on the stand while June speaks of the beds.
  void FillStandEarly()
  {
    ASSERT_TRUE(Reaches("1/1"));
    ASSERT_TRUE(Listen());
    ASSERT_TRUE(Reaches("1/2"));
    ASSERT_TRUE(game.Tap(stand));
    ASSERT_TRUE(game.Tap(shelves + "Flowers/List/View/Grid/0"));
    ASSERT_TRUE(game.Tap(shelves + "Choice/Place"));
  }
  Player::Result Bake()
  {
    game.Rest(1);
    return game.Drag({workshop + "PageGridList/GridList/children_1", workshop + "SlotList/children_2"}, 0.1);
  }
  // Taps once to show the whole text, if needed, and once more for the next page.
  Player::Result Listen()
  {
    const std::string heard = Step();
    if (const auto result = game.Tap(dialog); !result) return result;
    const bool isOver = Step() != heard || !KelEngine::UI::UIModule::Instance()->IsOpen("Guidance");
    return isOver ? testing::AssertionSuccess() : game.Tap(dialog);
  }
  // Whether the camera moves straight to the place where it rests.
  static bool LooksStraightOn()
  {
    const auto middle = [] { return Focus::I->object()->position().xy(); };
    const Vec2 start = middle();
    Vec2 last = start;
    float way = 0;
    for (const double end = Clock::realTime + 2; Clock::realTime < end;) {
      Scene::Step();
      way += (middle() - last).length();
      last = middle();
    }
    return way > 0 && way < (last - start).length() + 0.1f;
  }
  static Target Truck() { return TrackProxy::Instance()->GetTruck(); }
  static int Level() { return UserDataManager::Instance()->user->level; }
  // Nobody says what to do.
  Player::Result PlaysUntil(int level)
  {
    constexpr double longest = 3600, aMoment = 1;
    Florist florist(game);
    const double end = server.time() + longest;
    while (Level() < level && server.time() < end && !HasFailure()) florist.Play(aMoment);
    if (Level() != level) return testing::AssertionFailure() << "it stays at level " << Level();
    // `florist` may already have closed the celebration.
    const auto celebrates = [] { return PopupProxy::Instance()->IsWaitingOrShown("UserLevelUpRewardUI"); };
    game.Until([&] { return celebrates() || !Step().empty(); });
    return celebrates() ? game.Celebrate() : testing::AssertionSuccess();
  }
  // Leaves no bed empty or ripe.
  Player::Result SowsAllBeds()
  {
    game.Pass(3600);
    for (const std::string& tool : {scissors, firstSeed}) {
      if (const auto result = game.Tap(Grid(48, 54)); !result) return result;
      if (const auto result = game.Drag(OverTheBeds(tool)); !result) return result;
    }
    return testing::AssertionSuccess();
  }
  static std::vector<Target> OverTheBeds(const std::string& tool)
  {
    return {tool, Grid(48, 54), Grid(52, 54), Grid(52, 56), Grid(48, 56)};
  }
};

// Plays from the first tap to level 4 with taps only.
TEST_F(GuideStory, LeadsFromTheFirstFlowerToTheFourthLevel)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(Reaches("1/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("1/2"));
  ASSERT_TRUE(game.Tap(Grid(48, 56)));  // an empty bed, but June asks for ripe tulips
  ASSERT_TRUE(Reaches("1/3"));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(Reaches("1/4"));
  ASSERT_TRUE(game.Tap(bed));
  ASSERT_TRUE(Reaches("1/5"));
  ASSERT_TRUE(ShakesHerWords(seeds + "2"));
  // She stays until all beds are sown.
  ASSERT_TRUE(game.Drag({firstSeed, Grid(48, 54)}));
  EXPECT_TRUE(LooksStraightOn());
  ASSERT_TRUE(Reaches("1/4"));
  ASSERT_TRUE(game.Tap(BeginnerGuidance::FindThingOnMap(bed)->Start));
  ASSERT_TRUE(Reaches("1/5"));
  ASSERT_TRUE(game.Press(firstSeed));
  for (const Grid& sown : {Grid(48, 54), Grid(50, 54)}) ASSERT_TRUE(game.MoveTo(sown));
  game.Rest(0.3);
  game.TakePicture("guide 1-5 sowing");
  const ThingOnMapPtr seedling = MapCtrller::I->GetFlowerByGrid({48, 54});
  ASSERT_TRUE(seedling);
  for (const auto& picture : seedling->Trans->GetInChildren<Renderer>())
    EXPECT_EQ(picture->sortingLayer, "Lit") << "its bed covers it";
  for (const Grid& sown : {Grid(52, 54), Grid(52, 56), Grid(48, 56)}) ASSERT_TRUE(game.MoveTo(sown));
  game.Lift();
  EXPECT_TRUE(LooksStraightOn());
  ASSERT_TRUE(Reaches("2/1"));
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(Reaches("2/2"));
  EXPECT_FALSE(Scene::Find(shelves + "Choice/Place")->Get<EventListener>()->enabled())
      << "the player must choose";
  ASSERT_TRUE(game.Tap(shelves + "Flowers/List/View/Grid/0"));
  ASSERT_TRUE(Reaches("2/3"));
  ASSERT_TRUE(game.Tap(shelves + "Choice/Place"));
  ASSERT_TRUE(Reaches("2/5"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("2/6"));
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/TopLeftAnchor/Level/Star"));
  ASSERT_TRUE(game.Sees("UserLevelUpTipUI"));
  game.Rest(1);
  game.TakePicture("guide 2-6 what comes next");
  ASSERT_TRUE(game.Tap("UI Root/UserLevelUpTipUI/Frame/Close"));
  game.Pass(120);
  ASSERT_TRUE(game.Tap(stand));  // takes the coins

  // The second harvest brings level 2. Otherwise all beds would grow, and the player could only wait.
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(game.Celebrate());
  ASSERT_TRUE(Reaches("3/1"));
  EXPECT_FALSE(TrackProxy::Instance()->IsActive()) << "the truck only drives in after this";
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("3/3"));
  EXPECT_TRUE(game.Sees("GameMainUI"));
  ASSERT_TRUE(game.Tap(Truck()));
  ASSERT_TRUE(Reaches("3/4"));
  ASSERT_TRUE(game.Tap(letters + "CompleteBtn"));
  ASSERT_TRUE(Reaches("3/5"));
  game.Pass(60);
  game.Rest(20);
  ASSERT_TRUE(Reaches("3/6"));
  ASSERT_TRUE(game.Tap(Truck()));
  ASSERT_TRUE(game.Sees("FirstOrderCompletePanel"));
  game.Rest(1);
  game.TakePicture("guide 3-6 paid");
  ASSERT_TRUE(game.Tap("UI Root/FirstOrderCompletePanel/Close"));
  game.Rest(0.2);
  const auto passes = Finger::Find(*BeginnerGuidance::FindThingOnMap(bed)->Trans).point;
  ASSERT_TRUE(passes);
  Finger::Tap(*passes);  // meant for what was there before the camera moved
  game.Rest(0.5);
  EXPECT_TRUE(game.Misses("PlantUI"));
  ASSERT_TRUE(Reaches("3/7"));
  ASSERT_TRUE(game.Tap(bouquetTable));

  ASSERT_TRUE(PlaysUntil(3));
  ASSERT_TRUE(Reaches("4/1"));
  game.Rest(8);
  game.TakePicture("guide 4-1 ok");
  Input::PressKey("Escape");
  ASSERT_TRUE(Reaches("4/2"));
  ASSERT_TRUE(Pupil(game).Obeys());
  ASSERT_TRUE(Reaches("4/3"));
  game.Pass(60);
  ASSERT_TRUE(game.Tap(bakery));  // cuts the ribbon
  ASSERT_TRUE(Reaches("4/4"));
  ASSERT_TRUE(game.Tap(bakery));
  ASSERT_TRUE(Reaches("4/5"));
  ASSERT_TRUE(game.Press(workshop + "PageGridList/GridList/children_1"));
  game.Rest(0.5);
  game.TakePicture("guide 4-5 ingredients");
  EXPECT_FALSE(Speaks()) << "her words cover the ingredients";
  ASSERT_TRUE(game.MoveTo(workshop + "SlotList/children_2"));
  game.Rest(0.1);
  game.Lift();
  ASSERT_TRUE(Reaches("4/6"));
  ASSERT_TRUE(Reaches("4/7"));
  ASSERT_TRUE(Listen());
  game.Rest(5);
  EXPECT_TRUE(game.Misses("ThingFactoryUI")) << "the player doesn't need another bed yet";
  ASSERT_TRUE(SowsAllBeds());
  ASSERT_TRUE(OpensTheShopFor("16/1"));
  const Grid place = Pupil::EndOfHand();
  for (const Grid& missed : {Grid(1, 0), Grid(-1, 0), Grid(0, 1), Grid(0, -1)})
    EXPECT_EQ(ConstructionManager::Instance()->CanPut(bed, place + missed, PutItemOrient::West, {}), 0);
  ASSERT_TRUE(Pupil(game).Obeys());
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));  // it opens again for the next bed
  ASSERT_TRUE(game.Tap("UI Root/ThingFactoryUI/LeftAnchor/Frame/Close"));

  ASSERT_TRUE(PlaysUntil(4));
  // Which one comes first depends on the player's beds.
  const std::set<std::string> lessons{"6/2", "7/1", "8/1", "12/2", "17/1"};
  EXPECT_TRUE(game.Until([&] { return lessons.contains(Step()); })) << "it is " << Step();
  const auto isNear = [] { return Focus::I->CurrentCameraZoom() > TouchCamera::defaultZoom - 0.01f; };
  EXPECT_TRUE(game.Until(isNear)) << "the town stays small";
}

// The first train arrives while June shows the station. The player has zoomed in before.
TEST_F(GuideStory, ShowsTheFirstTrain)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["11_4","12_2","13_1"])";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 7, .almostLevel = 8, .records = records}));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  TouchCamera::main()->SetZoom(1);
  ASSERT_TRUE(game.Celebrate());
  ASSERT_TRUE(Reaches("14/2"));
  EXPECT_TRUE(game.Sees("GameMainUI"));
  ASSERT_TRUE(game.Tap(station));
  ASSERT_TRUE(Reaches("14/3"));
  ASSERT_TRUE(game.Tap("UI Root/TrainStationPanel/CenterAnchor/Normal/TrainOrder/children_1/Open/Sprite"));
  EXPECT_TRUE(game.Until([] { return BeginnerGuidance::Instance()->IsCompleted(14, 3); }));
  // June explains the collection when the player has seen what the wagon wants.
  game.Rest(5);
  EXPECT_TRUE(game.TakePicture("guide 14-3 wagon"));
  EXPECT_NE(Step(), "23/1");
  ASSERT_TRUE(game.Tap("UI Root/TrainStationPanel/CenterAnchor/Close"));
  ASSERT_TRUE(Reaches("23/1"));
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomLeftAnchor/Collector"));
  ASSERT_TRUE(game.Sees("CollectorPanel"));
  EXPECT_TRUE(BeginnerGuidance::Instance()->IsCompleted(23, 1));
}

// The lessons of level 7 wait for the player's finger when level 8 is reached. The first train must not come
// before the player has seen the town open, and it comes only once.
TEST_F(GuideStory, BeginsAfterTheLastOfTwoLevels)
{
  ASSERT_TRUE(IsBack(7, R"(["10_3","11_4","12_2","13_1"])"));
  game.exceptions = {""};  // the server gets the new level in another way
  Input::Put(1, Vec2(100, 360));
  Scene::Step();
  BeginnerGuidance::Instance()->HandleLevelUp();
  Json records;
  records["profile"]["level"] = 8;
  server.Change("Robin", records);
  UserDataManager& user = *UserDataManager::Instance();
  user.AddUserExp(user.GetMaxExp(8) - user.UserExp(), false);
  ASSERT_EQ(Level(), 8);
  game.Rest(1);
  Input::Put(1, {});
  ASSERT_TRUE(game.Sees("UserLevelUpRewardUI"));
  game.Rest(5);
  KelEngine::UI::UIModule::Instance()->CloseWindow("UserLevelUpRewardUI");
  ASSERT_TRUE(game.Sees("TheNewFlowerPanel"));
  KelEngine::UI::UIModule::Instance()->CloseWindow("TheNewFlowerPanel");
  ASSERT_TRUE(game.Until([] { return !TownLook::IsOld() || !Step().empty(); }));
  EXPECT_EQ(Step(), "");
  ASSERT_TRUE(game.Until([] { return Step() == "14/2"; }));
  game.Rest(1);
  EXPECT_EQ(Step(), "14/2");
}

// The player changes the language and back before doing what June shows. Its window is made anew each time.
TEST_F(GuideStory, GoesOnInAnotherLanguage)
{
  struct Lesson {
    int level;
    std::string before, step, window, button;
    double rest = 0;  // meanwhile June points at the button
  };
  const std::string hud = "UI Root/GameMainUI/";
  const auto isShown = [] {
    const auto tip = Scene::FindComponent<GuidanceTip>();
    return tip && tip->Root->activeInScene();
  };
  for (const Lesson& lesson :
       {Lesson{2, R"(["2_6"])", "3/4", "OrderPanel", "BottomRightAnchor/OrderButton"},
        Lesson{3, R"(["3_7"])", "4/2", "ThingFactoryUI", "BottomLeftAnchor/Build"},
        Lesson{3, R"(["3_7"])", "4/2", "ThingFactoryUI", "BottomLeftAnchor/Build", 6}}) {
    ASSERT_TRUE(IsBack(lesson.level, lesson.before));
    const Pupil pupil(game);
    while (Step() != lesson.step) ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
    KelEngine::UI::UIModule::Instance()->CloseWindow(lesson.window);
    for (const std::string arrow : {"Next", "Previous"}) ASSERT_TRUE(game.ChooseLanguage(arrow));
    game.Rest(lesson.rest);
    ASSERT_TRUE(game.Tap(hud + lesson.button));
    EXPECT_TRUE(game.Until(isShown)) << lesson.step;
    EXPECT_TRUE(pupil.Obeys());
    ASSERT_TRUE(game.Leave());
  }
}

// The player has moved the map to the edge of their land. The free places there are so narrow that no finger
// hits them exactly.
TEST_F(GuideStory, DragsToAPlaceWithRoom)
{
  ASSERT_TRUE(IsBack(3, R"(["3_7"])"));
  const Pupil pupil(game);
  while (Step() != "4/2") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  KelEngine::UI::UIModule::Instance()->CloseWindow("ThingFactoryUI");
  game.Rest(1);
  Focus::I->SetPosition(Vec3(Grid(46, 50).Position()));
  ASSERT_TRUE(game.Tap(buildButton));
  game.Rest(2);
  const Grid place = Pupil::EndOfHand();
  for (const Grid& missed : {Grid(1, 0), Grid(-1, 0), Grid(0, 1), Grid(0, -1)})
    EXPECT_EQ(ConstructionManager::Instance()->CanPut(bakery, place + missed, PutItemOrient::West, {}), 0);
  EXPECT_TRUE(pupil.Obeys());
}

// June shows one wagon, one product or one seed, but the player may prefer another.
TEST_F(GuideStory, AcceptsWhatThePlayerChooses)
{
  const auto isDone = [](int group, int step) {
    return BeginnerGuidance::Instance()->IsCompleted(group, step);
  };
  // The station can also be opened with the button of the main screen.
  ASSERT_TRUE(IsBack(8, R"(["11_4","13_1"])"));
  ASSERT_TRUE(Reaches("14/2"));
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomRightAnchor/Grid/TrainButton"));
  ASSERT_TRUE(Reaches("14/3"));
  ASSERT_TRUE(game.Tap("UI Root/TrainStationPanel/CenterAnchor/Normal/TrainOrder/children_2/Open/Sprite"));
  game.Rest(0.5);
  game.TakePicture("guide 14-3 second wagon");
  EXPECT_FALSE(Speaks()) << "her words cover what the wagon wants";
  EXPECT_TRUE(isDone(14, 3));
  ASSERT_TRUE(game.Leave());

  ASSERT_NO_FATAL_FAILURE(LearnToBake(sunflower, 20));
  const std::string bread = workshop + "PageGridList/GridList/children_2";
  ASSERT_TRUE(game.Tap(bread));
  game.Rest(0.5);
  game.TakePicture("guide 4-5 bread");
  EXPECT_FALSE(Speaks()) << "her words cover the ingredients";
  EXPECT_TRUE(game.Until(Speaks));
  ASSERT_TRUE(game.Drag({bread, workshop + "SlotList/children_2"}, 0.1));
  EXPECT_TRUE(Reaches("4/6"));
  ASSERT_TRUE(game.Leave());

  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["5_1"])";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{lavender, 3}}, .records = records}));
  ASSERT_TRUE(Reaches("6/2"));
  ASSERT_TRUE(game.Tap(BeginnerGuidance::FindThingOnMap(bed)->Start));
  ASSERT_TRUE(Reaches("6/3"));
  ASSERT_TRUE(game.Tap("UI Root/PlantUI/Menu/Frame/Tab3"));
  game.Rest(0.5);
  EXPECT_FALSE(Speaks()) << "lavender is at another place there";
  ASSERT_TRUE(game.Tap("UI Root/PlantUI/Menu/Frame/Tab0"));
  EXPECT_TRUE(game.Until(Speaks)) << "it is where she points";
  ASSERT_TRUE(game.Tap("UI Root/PlantUI/Menu/Frame/Tab3"));
  game.Rest(0.5);
  ASSERT_TRUE(game.Drag({firstSeed, Grid(48, 56)}));
  EXPECT_EQ(Owned(lavender), 2);
  EXPECT_TRUE(game.Until([&] { return isDone(6, 3); }));
}

// The player has tried out the stand before June speaks of it. There is no place on it until all is sold.
TEST_F(GuideStory, AcceptsFlowersThatAreOnTheStand)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_NO_FATAL_FAILURE(FillStandEarly());
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(Reaches("1/3"));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(Reaches("1/4"));
  ASSERT_TRUE(game.Tap(bed));
  ASSERT_TRUE(Reaches("1/5"));
  ASSERT_TRUE(game.Drag(OverTheBeds(firstSeed)));
  EXPECT_TRUE(Reaches("2/5"));
}

// The player has put daisies on the stand, and comes back while they are being sold.
TEST_F(GuideStory, SellsWhatIsOnTheStand)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = "[]";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 1, .items = {{tulip, 0}}, .records = records}));
  ASSERT_NO_FATAL_FAILURE(FillStandEarly());
  game.Rest(1);
  ASSERT_TRUE(game.Leave());
  records["profileInfoList"]["210"]["info"] = R"(["1_6"])";
  server.Change("Robin", records);
  game.exceptions = {""};
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(Reaches("2/4"));
  EXPECT_EQ(BeginnerGuidance::SellFlowerDefindId, daisy) << "the first customer carries another flower";
}

// The player has reached levels 4 and 5 in another town. At home the player sees the new flower before June
// speaks.
TEST_F(GuideStory, WaitsForTheCelebrationAtHome)
{
  const auto isIn = [&](GameMode town) {
    return game.Until(
        [=] { return DataManager::Instance()->Mode() == town && RequestPacker::CanSendPacket; });
  };
  const auto reachesElsewhere = [&](int level, int almostLevel, const std::string& learned) {
    Json records;
    records["profileInfoList"]["210"]["info"] = learned;
    const Start start{
        .level = level, .almostLevel = almostLevel, .items = {{coins, 5000}}, .records = records};
    if (!game.LogIn("Robin", start)) return false;
    DataManager::Instance()->EnterVisit(neighbour, 0);
    if (!isIn(GameMode::Other)) return false;
    std::make_shared<PlantHarvestReq>(AppData::USER_ID, Grid(48, 54), ServerTime::Now())->Do();
    game.Rest(1);
    DataManager::Instance()->ExitVisit();
    return isIn(GameMode::Self) && game.Tap("UI Root/UserLevelUpRewardUI/Root/Frame/Ok");
  };
  ASSERT_TRUE(reachesElsewhere(3, 5, R"(["5_1","6_2","12_2","17_1"])"));
  ASSERT_TRUE(game.Sees("TheNewFlowerPanel"));
  game.Rest(2);
  game.TakePicture("guide flowers at home");
  const auto june = Scene::FindComponent<InstructorGuidance>();
  EXPECT_FALSE(june && june->Box->object()->activeInScene()) << "she speaks behind the window";
  ASSERT_TRUE(game.Tap("UI Root/TheNewFlowerPanel/Frame/Ok"));
  EXPECT_TRUE(OpensTheShopFor("10/2"));
  ASSERT_TRUE(game.Leave());

  // The first train arrives when the player can see it.
  ASSERT_TRUE(reachesElsewhere(7, 8, R"(["11_4","12_2","13_1"])"));
  ASSERT_TRUE(game.Sees("TheNewFlowerPanel"));
  game.Rest(2);
  EXPECT_EQ(Step(), "");
  ASSERT_TRUE(game.Tap("UI Root/TheNewFlowerPanel/Frame/Ok"));
  EXPECT_TRUE(Reaches("14/2"));
}

// At some levels June explains something more.
TEST_F(GuideStory, SaysMoreAtHigherLevels)
{
  const std::tuple<int, const char*, std::string> lessons[] = {{4, R"("5_1")", "6/2"},
                                                               {4, R"("5_1","6_2")", "8/1"},
                                                               {4, R"("6_2","8_1")", "12/2"},
                                                               {5, R"("8_1","8_2")", "10/2"},
                                                               {5, R"("8_1","10_3","12_2")", "18/1"},
                                                               {6, R"("8_2")", "9/1"},
                                                               {6, R"("9_1","10_3","11_4","12_2")", "19/1"},
                                                               {8, R"("11_4","14_3")", "23/1"},
                                                               {10, R"("13_1")", "32/1"}};
  // She tells about the bin when the player opens the letters.
  ASSERT_TRUE(IsBack(4, R"(["4_7"])"));
  ASSERT_TRUE(Reaches("6/2"));
  ASSERT_TRUE(game.Tap(board));
  ASSERT_TRUE(Reaches("5/1"));
  ASSERT_TRUE(game.Tap(letters + "Close"));
  EXPECT_TRUE(game.Until([] { return BeginnerGuidance::Instance()->IsCompleted(5, 1); }));
  ASSERT_TRUE(game.Leave());

  for (const auto& [level, done, next] : lessons) {
    ASSERT_TRUE(IsBack(level, "[" + std::string(done) + "]"));
    EXPECT_TRUE(next == "12/2" || next == "10/2" ? OpensTheShopFor(next) : Reaches(next)) << done;
    ASSERT_TRUE(game.Leave());
  }

  // The player has given all lavender away, so it could only be sown for gems. The mine needs a pickaxe.
  for (const int pickaxes : {1, 0}) {
    Json records;
    records["profileInfoList"]["210"]["info"] = R"(["5_1","12_2"])";
    ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{pickaxe, pickaxes}}, .records = records}));
    EXPECT_TRUE(Reaches(pickaxes > 0 ? "8/1" : "17/1"));
    ASSERT_TRUE(game.Leave());
  }
}

// After a new level the player sows at once. June speaks of the bees when the player has finished.
TEST_F(GuideStory, WaitsUntilThePlayerHasSown)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["5_1","6_2","12_2","17_1"])";
  ASSERT_TRUE(
      game.LogIn("Robin", {.level = 4, .almostLevel = 5, .items = {{coins, 5000}}, .records = records}));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(game.Celebrate());
  game.Rest(1);  // the camera shows a house that wakes
  ASSERT_TRUE(game.Tap(bed));
  game.Rest(1);
  const Vec3 before = TouchCamera::main()->object()->position();
  game.Rest(4);
  EXPECT_EQ(TouchCamera::main()->object()->position(), before) << "the beds are out of view";
  ASSERT_TRUE(game.Tap("UI Root/PlantUI/Menu/Frame/Close"));
  EXPECT_TRUE(OpensTheShopFor("10/2"));
}

// June speaks about the fair only after the player has left the café.
TEST_F(GuideStory, LeavesTheCafeInSight)
{
  ASSERT_TRUE(IsBack(6, R"(["9_1","10_3","11_4","12_2"])"));
  ASSERT_TRUE(Reaches("19/1"));
  ASSERT_TRUE(game.Tap(cafe));
  ASSERT_TRUE(game.Sees("ConstructionOrderUI"));
  game.Rest(2);
  EXPECT_TRUE(game.Misses("Guidance"));
  game.TakePicture("guide cafe");
  // A button of the window leads to the player's beds. The player may use them first.
  ASSERT_TRUE(ItemInfoGoTipUI::Go(tulip, false));
  ASSERT_TRUE(game.Misses("ConstructionOrderUI"));
  game.Rest(4);
  EXPECT_TRUE(game.Misses("Guidance"));
  ASSERT_TRUE(game.Tap(Vec2(640, 360)));
  KelEngine::UI::UIModule::Instance()->CloseAllWindows(false);  // the player has put the scissors away
  EXPECT_TRUE(Reaches("22/1"));
}

// June's lesson begins while the other town is being loaded.
TEST_F(GuideStory, TeachesNothingInOtherTowns)
{
  ASSERT_TRUE(IsBack(5, R"(["8_1","10_3","12_2"])"));
  ASSERT_TRUE(Reaches("18/1"));
  DataManager::Instance()->EnterVisit(1001, 0);
  BeginnerGuidance::Instance()->TakeATry(false);
  const auto isThere = [] { return DataManager::Instance()->Mode() == GameMode::Other; };
  ASSERT_TRUE(game.Until(isThere));
  for (int i = 0; i < 60; i++) {
    game.Rest(0.1);
    const auto junes = Scene::Find("MapRoot")->GetInChildren<InstructorGuidance>(false);
    ASSERT_TRUE(junes.empty() || !junes[0]->object()->activeInScene()) << i;
  }
}

// At level 9 June points at the handbook. Other tables may let her open it.
TEST_F(GuideStory, ShowsTheHandbook)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["12_2","14_3","23_1"])";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .almostLevel = 9, .records = records}));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(game.Celebrate());
  ASSERT_TRUE(Reaches("13/1"));
  EXPECT_TRUE(game.Misses("HandbookPanel"));
  const auto step = BeginnerGuidance::Instance()->CurrentGuide();
  const Vd_game_guideConfig written = *step;
  step->guideType = static_cast<int>(GuideType::GUIAndInstructor);
  step->endUIPanel = "HandbookPanel";
  step->endTargetDisplay = "HandbookPanel/closeBtn";
  step->endBehaviour = "$UI.HandbookPanel.Close";
  BeginnerGuidance::Instance()->ShowGuide(BeginnerGuidance::Row(step));
  ASSERT_TRUE(game.Sees("HandbookPanel"));
  ASSERT_TRUE(Reaches("13/1"));
  ASSERT_TRUE(game.Tap(Vec2(20, 700)));  // beside the window, which closes it too
  EXPECT_TRUE(game.Until([] { return BeginnerGuidance::Instance()->IsCompleted(13, 1); }));
  *step = written;
}

// June shows how to sell things on the market and how to advertise them.
TEST_F(GuideStory, SellsOnTheMarket)
{
  constexpr int market = 28150001;
  const std::string shop = "UI Root/TradingSystemUI/m_ShopUI/", sale = "UI Root/TradingSystemSellGoodsUI/";
  ASSERT_TRUE(IsBack(6, R"(["10_3","12_2","19_1","22_1"])"));
  ASSERT_TRUE(Reaches("9/1"));
  server.Refuse(20001, {.call = "Transaction.visitShop", .times = 1});
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("11/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("11/2"));
  ASSERT_TRUE(game.Tap(market));
  ASSERT_TRUE(Reaches("11/3"));
  ASSERT_TRUE(game.Tap("UI Root/TradingSystemUI/Frame/Close"));
  game.Rest(200);
  ASSERT_TRUE(Reaches("11/1")) << "she offers it once more";
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("11/2"));
  ASSERT_TRUE(game.Tap(market));
  ASSERT_TRUE(Reaches("11/3"));
  ASSERT_TRUE(game.Tap(shop + "m_GridSlots/TradingSlotEmpty"));
  ASSERT_TRUE(Reaches("11/4"));
  // The button is gray until something is chosen. The player also closes the window and opens it again.
  const std::string first = sale + "Frame/List/View/Grid/0", confirm = sale + "m_SelectGoodsUI/m_BtnConfirm";
  const std::pair<std::string, std::string> taps[] = {
      {first, first}, {confirm, first}, {first, first}, {confirm, sale + "Frame/Close"}};
  const auto pointsAt = [](const std::string& widget) {
    const auto tip = Scene::FindComponent<GuidanceTip>();
    return tip->Arrow->color.a > 0 &&
           (tip->object()->position() - Scene::Find(widget)->position()).length() < 0.05f;
  };
  for (const auto& [shown, tapped] : taps) {
    game.Rest(1);
    EXPECT_TRUE(pointsAt(shown)) << shown;
    ASSERT_TRUE(game.Tap(tapped));
  }
  ASSERT_TRUE(game.Tap(shop + "m_GridSlots/TradingSlotEmpty"));
  for (const std::string& widget : {first, confirm}) {
    game.Rest(1);
    game.TakePicture("lesson-sells-" + std::string(widget == first ? "first" : "then"));
    EXPECT_TRUE(pointsAt(widget)) << widget;
    ASSERT_TRUE(game.Tap(widget));
  }
  ASSERT_TRUE(Reaches("11/6"));
  ASSERT_TRUE(game.Tap(shop + "m_BtnAd"));
  ASSERT_TRUE(Reaches("11/7"));
  ASSERT_TRUE(Listen());
  EXPECT_TRUE(game.Until([] { return BeginnerGuidance::Instance()->IsCompleted(11, 7); }));
}

// Whoever takes another shelf than the one June shows, or has sold something before, needn't do it again.
TEST_F(GuideStory, AcceptsWhatIsSoldAlready)
{
  constexpr int market = 28150001;
  const std::string shop = "UI Root/TradingSystemUI/m_ShopUI/", sale = "UI Root/TradingSystemSellGoodsUI/";
  ASSERT_TRUE(IsBack(6, R"(["9_1","10_3","12_2"])"));
  ASSERT_TRUE(Reaches("11/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("11/2"));
  ASSERT_TRUE(game.Tap(market));
  ASSERT_TRUE(Reaches("11/3"));
  const auto shelves = Scene::Find(shop + "m_GridSlots");
  ASSERT_TRUE(game.Tap(shelves->child(1)));
  ASSERT_TRUE(Reaches("11/4"));
  ASSERT_TRUE(game.Tap(sale + "Frame/List/View/Grid/0"));
  game.Rest(0.5);
  ASSERT_TRUE(game.Tap(sale + "m_SelectGoodsUI/m_BtnConfirm"));
  ASSERT_TRUE(Reaches("11/6"));
  ASSERT_TRUE(game.Tap("UI Root/TradingSystemUI/Frame/Close"));
  DataManager::Instance()->EnterVisit(neighbour, 0);
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomLeftAnchor/Back"));
  EXPECT_TRUE(Reaches("19/1")) << "the lesson begins again";
}

// The player takes the pay before June has time to speak of it, or with the button of the main screen.
TEST_F(GuideStory, AsksForNoPayThatIsTaken)
{
  const std::string celebration = "UI Root/FirstOrderCompletePanel/Close",
                    orders = "UI Root/GameMainUI/BottomRightAnchor/OrderButton";
  for (const bool isQuick : {true, false}) {
    ASSERT_TRUE(IsBack(2, R"(["2_5"])"));
    ASSERT_TRUE(Reaches("3/1"));
    ASSERT_TRUE(Listen());
    ASSERT_TRUE(Reaches("3/3"));
    // The letters can also be opened with the button of the main screen.
    ASSERT_TRUE(game.Tap(isQuick ? Truck() : orders));
    ASSERT_TRUE(Reaches("3/4"));
    ASSERT_TRUE(game.Tap(letters + "CompleteBtn"));
    ASSERT_TRUE(Reaches("3/5"));
    if (isQuick) {
      ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomLeftAnchor/Build"));
      game.Pass(60);
      game.Rest(2);
      ASSERT_EQ(Step(), "3/5") << "June talks over the open window";
      ASSERT_TRUE(game.Tap("UI Root/ThingFactoryUI/LeftAnchor/Frame/Close"));
      ASSERT_TRUE(game.Tap(Truck()));
    } else {
      game.Pass(60);
      ASSERT_TRUE(Reaches("3/6"));
      // An open window moves the camera, so her hand mustn't point at the truck then.
      const auto hand = Scene::FindComponent<InstructorGuidance>()->Arrow->child(0);
      EXPECT_TRUE(hand->activeInScene());
      ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomLeftAnchor/Build"));
      ASSERT_TRUE(game.Sees("ThingFactoryUI"));
      EXPECT_FALSE(hand->activeInScene());
      ASSERT_TRUE(game.Tap("UI Root/ThingFactoryUI/LeftAnchor/Frame/Close"));
      ASSERT_TRUE(game.Tap(orders));
    }
    ASSERT_TRUE(game.Tap(celebration));
    EXPECT_TRUE(Reaches("3/7"));
    ASSERT_TRUE(game.Leave());
  }
}

// The player goes on working when the truck brings the first pay, and reaches level 3. June doesn't break in,
// and forgets neither the bakery nor the pay.
TEST_F(GuideStory, LetsThePlayerWorkWhenTheTruckIsBack)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["2_6"])";
  ASSERT_TRUE(
      game.LogIn("Robin", {.level = 2, .almostLevel = 3, .items = {{coins, 5000}}, .records = records}));
  const Pupil pupil(game);
  ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  ASSERT_TRUE(Reaches("3/3"));
  const auto works = [&](int taps) {
    for (int i = 0; i < taps; i++) {
      ASSERT_TRUE(game.Tap(Vec2(1100, 360)));
      game.Rest(3);
    }
  };
  works(25);
  ASSERT_TRUE(game.Tap(Truck()));
  ASSERT_TRUE(game.Tap(letters + "CompleteBtn"));
  game.Pass(60);
  works(5);
  ASSERT_EQ(Step(), "3/5") << "she moves the town while the player works";
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(game.Celebrate());
  EXPECT_TRUE(Reaches("4/1"));
  while (!BeginnerGuidance::Instance()->IsCompleted(3, 6))
    ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys()) << Step();
}

// The player works without a rest for more than a minute, reaches a new level and goes on. June waits with
// its lesson.
TEST_F(GuideStory, LetsThePlayerWorkAfterANewLevel)
{
  const auto isTalking = [] { return KelEngine::UI::UIModule::Instance()->IsOpen("Guidance"); };
  const auto works = [&](double seconds) {
    for (const double end = Clock::realTime + seconds; Clock::realTime < end && !isTalking();) {
      Finger::Tap(Ui::FromReference(Vec2(100, 360)));
      game.Rest(1.2);
    }
  };
  for (const auto& [level, learned] :
       {std::pair(1, R"(["2_6"])"), {2, R"(["3_7"])"}, {5, R"(["10_3","12_2","18_1","19_1"])"}}) {
    Json records;
    records["profileInfoList"]["210"]["info"] = learned;
    ASSERT_TRUE(game.LogIn("Robin", {.level = level, .almostLevel = level + 1, .records = records}));
    works(70);
    ASSERT_TRUE(game.Tap(tulip));
    ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
    ASSERT_TRUE(game.Celebrate());
    works(30);
    EXPECT_FALSE(isTalking()) << level;
    EXPECT_TRUE(game.Until(isTalking)) << level;
    ASSERT_TRUE(game.Leave());
  }
}

// The player has bound a posy while June waited for the truck.
TEST_F(GuideStory, AsksForNoPosyThatIsMade)
{
  ASSERT_TRUE(IsBack(2, R"(["2_5"])"));
  ASSERT_TRUE(Reaches("3/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("3/3"));
  ASSERT_TRUE(game.Tap(bouquetTable));
  ASSERT_TRUE(game.Tap("UI Root/FlowerMakeTablePanel/Bottom/CenterAnchor/BtnMake"));
  // The camera has moved to the table, and comes back each time.
  for (int i = 0; i < 3; i++) {
    ASSERT_TRUE(game.Tap("UI Root/FlowerMakeTablePanel/Bottom/Frame/Close"));
    game.Rest(1.5);
    EXPECT_TRUE(PointsWell()) << i;
    ASSERT_TRUE(game.Tap(bouquetTable));
    game.Rest(0.5);
  }
  ASSERT_TRUE(game.Tap("UI Root/FlowerMakeTablePanel/Bottom/Frame/Close"));
  ASSERT_TRUE(game.Tap(Truck()));
  ASSERT_TRUE(Reaches("3/4"));
  ASSERT_TRUE(game.Tap(letters + "CompleteBtn"));
  ASSERT_TRUE(Reaches("3/5"));
  game.Pass(60);
  ASSERT_TRUE(Reaches("3/6"));
  ASSERT_TRUE(game.Tap(Truck()));
  ASSERT_TRUE(game.Tap("UI Root/FirstOrderCompletePanel/Close"));
  game.Rest(2);
  game.TakePicture("guide 3-7 over");
  EXPECT_TRUE(BeginnerGuidance::Instance()->IsCompleted(3, 7));
}

// June explains a new building when it is dragged out of the shop.
TEST_F(GuideStory, TalksOfBeesAndOfFullBeds)
{
  ASSERT_TRUE(IsBack(5, R"(["8_1","8_2"])"));
  ASSERT_TRUE(OpensTheShopFor("10/2"));
  const Vec2 upper(200, 500), lower(200, 200);
  ASSERT_TRUE(game.Swipe({lower, upper}));
  game.Rest(1);
  EXPECT_FALSE(Speaks()) << "the bee garden can't be seen";
  ASSERT_TRUE(game.Swipe({upper, lower}));
  game.Rest(1);
  EXPECT_TRUE(PointsWell());
  ASSERT_TRUE(game.Drag({shopOf + "25020001/Icon", Grid(64, 64)}, 0));
  ASSERT_TRUE(Reaches("10/3"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(game.Leave());

  // The player can't dig in another bed without coins, or has sown the new flower already.
  const std::string learned = R"(["5_1","8_1"])";
  ASSERT_TRUE(IsBack(4, R"(["5_1","6_2","8_1"])"));
  ASSERT_TRUE(SowsAllBeds());
  ASSERT_TRUE(OpensTheShopFor("7/1"));
  ASSERT_TRUE(Pupil(game).Obeys());
  ASSERT_TRUE(game.Tap(closeShop));
  EXPECT_TRUE(OpensTheShopFor("12/2")) << "she says the same again";
  ASSERT_TRUE(game.Leave());
  Json records;
  records["profileInfoList"]["210"]["info"] = learned;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{coins, 0}}, .records = records}));
  ASSERT_TRUE(SowsAllBeds());
  EXPECT_TRUE(Reaches("17/1"));
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(IsBack(4, learned, "crop\t40010004\t48\t56\n"));
  EXPECT_TRUE(OpensTheShopFor("12/2"));
}

// In an old town the last lesson that was learned may not exist any more.
TEST_F(GuideStory, ExplainsWindowsAfterALessonThatIsGone)
{
  for (const std::string last : {"13_1", "15_1"}) {
    ASSERT_TRUE(IsBack(12, "[\"" + last + "\"]"));
    KelEngine::UI::UIModule::Instance()->GetWindow("COCNoCOCUI")->Open();
    EXPECT_TRUE(Reaches("30/1")) << last;
    ASSERT_TRUE(game.Leave());
  }
}

// Two lessons wait when the player has just started the game.
TEST_F(GuideStory, OffersTheSecondLessonAMinuteAfterTheFirst)
{
  ASSERT_TRUE(IsBack(6, R"(["10_3","12_2","19_1","22_1"])"));
  game.Restart();
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(Reaches("9/1"));
  ASSERT_TRUE(Listen());
  game.Rest(75);
  EXPECT_EQ(Step(), "11/1");
}

TEST_F(GuideStory, LeadsToTheFirstNeighbour)
{
  const std::string wayHome = "UI Root/GameMainUI/BottomLeftAnchor/Back";
  ASSERT_TRUE(IsBack(5, R"(["10_3","12_2"])"));
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomRightAnchor/Grid/Friends"));
  ASSERT_TRUE(game.Sees("FriendSysUI"));
  ASSERT_TRUE(Reaches("21/1"));
  // On the other tabs the same cells show other players.
  const std::string tabs = "UI Root/FriendSysUI/Frame/";
  for (const char* const tab : {"Fans", "Follow", "Footsteps", "Search"}) {
    ASSERT_TRUE(game.Tap(tabs + tab));
    game.Rest(0.5);
    game.TakePicture(std::string("guide 21-1 ") + tab);
    EXPECT_FALSE(Speaks()) << tab;
  }
  ASSERT_TRUE(game.Tap(tabs + "Friend"));
  game.Rest(0.5);
  EXPECT_TRUE(Speaks());
  EXPECT_TRUE(PointsWell());
  ASSERT_TRUE(game.Tap("UI Root/" + BeginnerGuidance::Instance()->CurrentGuide()->endTargetDisplay));
  ASSERT_TRUE(Reaches("20/1"));
  const auto june = Scene::Find("UI Root/Guidance/Dialog/Speaker/Place/June"), arrow = Scene::Find(wayHome);
  EXPECT_FALSE(OnScreen(*june, june->Get<Renderer>()->localBounds())
                   .Overlaps(OnScreen(*arrow, arrow->Get<Collider>()->localBounds())))
      << "she covers the arrow of which she speaks";
  ASSERT_TRUE(Listen());
  EXPECT_TRUE(game.Misses("Guidance"));
  // The lessons about the player's own town wait until the player is back.
  game.Rest(3);
  EXPECT_EQ(Step(), "20/1");
  ASSERT_TRUE(game.Tap(wayHome));
  ASSERT_TRUE(Reaches("18/1"));
}

// If the player does something else, June waits for a while and then shows the step again.
TEST_F(GuideStory, LeadsBackWhoIsLost)
{
  ASSERT_TRUE(IsBack(1, R"(["1_1"])"));
  ASSERT_TRUE(Reaches("1/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("1/2"));
  for (int i = 0; i < 4; i++) ASSERT_TRUE(game.Drag({Vec2(300, 400), Vec2(1200, 100)}, 0));
  EXPECT_FALSE(PointsWell());
  const auto dark = Scene::FindComponent<InstructorGuidance>()->Light->Dark->object();
  EXPECT_FALSE(dark->activeSelf()) << "nothing is lit";
  game.Rest(6);
  EXPECT_TRUE(dark->activeSelf());
  EXPECT_TRUE(PointsWell());
  TouchCamera::main()->SetZoom(1);
  for (int i = 0; i < 3; i++) {
    ASSERT_TRUE(game.Drag({Vec2(300, 400), Vec2(700, 300)}, 0));
    game.Rest(14);
    EXPECT_TRUE(PointsWell()) << i;
  }
  // The map can't be moved while the screen is dark.
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(Reaches("1/3"));
  const Vec3 before = TouchCamera::main()->object()->position();
  game.Drag({Vec2(1000, 200), Vec2(600, 400)}, 0);
  Input::TurnWheel(3);
  game.Rest(1);
  EXPECT_EQ(TouchCamera::main()->object()->position(), before);
  EXPECT_TRUE(PointsWell());
  ASSERT_TRUE(game.Leave());

  // If the player has closed a window, June opens it again or shows the way to it.
  ASSERT_TRUE(IsBack(2, R"(["2_5"])"));
  ASSERT_TRUE(Reaches("3/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("3/3"));
  ASSERT_TRUE(game.Tap(Truck()));
  ASSERT_TRUE(Reaches("3/4"));
  ASSERT_TRUE(game.Tap(letters + "Close"));
  ASSERT_TRUE(Reaches("3/3"));
  ASSERT_TRUE(game.Tap(Truck()));
  ASSERT_TRUE(Reaches("3/4"));
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(IsBack(3, R"(["3_7"])"));
  const Pupil pupil(game);
  while (Step() != "4/2") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  ASSERT_TRUE(Reaches("4/2"));
  const auto tabs = Scene::FindComponents<VerticalToggle>();
  const auto isForBeds = [](const auto& tab) { return tab->weight == "1_fs_tab_icon_field"; };
  ASSERT_TRUE(game.Tap(*std::ranges::find_if(tabs, isForBeds)));
  game.Rest(1);
  EXPECT_FALSE(Speaks()) << "the bakery is on another tab";
  // She only points at that tab, as the player may want something from this one.
  EXPECT_TRUE(game.Until(Speaks));
  game.Rest(1);
  game.TakePicture("guide other tab");
  EXPECT_TRUE(Scene::Find("UI Root/ThingFactoryUI/Content/1_fs_tab_icon_field")->activeInScene());
  ASSERT_TRUE(game.Tap("UI Root/ThingFactoryUI/LeftAnchor/Frame/Close"));
  ASSERT_TRUE(game.Misses("ThingFactoryUI"));
  // June doesn't open the shop again, as the player may not have enough money. She only shows its button.
  const auto tip = Scene::FindComponent<GuidanceTip>();
  ASSERT_TRUE(game.Until([&] { return tip->Root->activeInScene(); }));
  game.Rest(1);
  game.TakePicture("guide build button");
  EXPECT_TRUE(game.Misses("ThingFactoryUI"));
  for (int i = 0; i < 4; i++) ASSERT_TRUE(game.Drag({Vec2(300, 400), Vec2(1200, 100)}, 0));
  EXPECT_FALSE(tip->Root->activeInScene());
  // When the player and not June opens the shop, the camera goes to the player's land.
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomLeftAnchor/Build"));
  ASSERT_TRUE(Reaches("4/2"));
  game.Rest(1.5);
  const Vec3 goal = Ui::camera()->WorldToScreen(tip->object()->ToWorld(tip->Drag->TargetPosition));
  EXPECT_TRUE(IsSeen({goal.x, goal.y, 1, 1}));
  const Grid cell = MapCtrller::I->ScreenPosToGrid(goal.xy());
  EXPECT_TRUE(MapCtrller::I->IsBlockUnlock(cell, cell));
  // A thing that doesn't fit tells why, and June's words mustn't lie there.
  ASSERT_TRUE(game.Drag({shopOf + "25010001/Icon", stand}, 0));
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  game.Rest(1);
  game.TakePicture("guide reason");
  EXPECT_FALSE(tip->Speech->activeInScene());
}

// The player goes on at the beds. June doesn't always move the town to the truck then.
TEST_F(GuideStory, CallsNobodyBackAgainAndAgain)
{
  ASSERT_TRUE(IsBack(2, R"(["2_6"])"));
  ASSERT_TRUE(Reaches("3/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("3/3"));
  for (int i = 0; i < 8; i++) {
    ASSERT_TRUE(game.Tap(Grid(48, 56)));
    ASSERT_TRUE(game.Tap("UI Root/PlantUI/Menu/Frame/Close"));
    game.Rest(4.5);
    if (i == 0) {
      EXPECT_TRUE(Speaks());
    }
  }
  EXPECT_FALSE(Speaks()) << "she calls the player each time";
  game.Rest(4);
  EXPECT_TRUE(Speaks());
  EXPECT_TRUE(PointsWell());
}

// The player does everything else first.
TEST_F(GuideStory, BearsWithWhoDoesntListen)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(Reaches("1/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("1/2"));
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomLeftAnchor/Build"));
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  game.Rest(0.5);
  EXPECT_FALSE(Speaks()) << "June stands behind the shop";
  ASSERT_TRUE(game.Tap("UI Root/ThingFactoryUI/LeftAnchor/Frame/Close"));
  ASSERT_TRUE(game.Misses("ThingFactoryUI"));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(Reaches("1/3"));
  for (const Vec2 beside : {Vec2{60, 60}, Vec2{1000, 300}}) ASSERT_TRUE(game.Tap(beside));
  Input::PressKey("Escape");
  game.Rest(0.5);
  EXPECT_EQ(Step(), "1/3");
  EXPECT_TRUE(game.Sees("PlantUI"));
  // If there are still ripe flowers, the step begins again.
  ASSERT_TRUE(game.Drag({scissors, Grid(48, 54)}));
  ASSERT_TRUE(Reaches("1/2"));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(Reaches("1/3"));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(Reaches("1/4"));
}

// The window from which the player drags a thing is hidden meanwhile. June would cover the place for the
// thing.
TEST_F(GuideStory, WaitsUntilTheThingIsPutDown)
{
  ASSERT_TRUE(IsBack(3, R"(["4_7","3_2"])"));
  ASSERT_TRUE(Reaches("3/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("3/3"));
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomLeftAnchor/Build"));
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  const auto tabs = Scene::FindComponents<VerticalToggle>();
  const auto isForHouses = [](const auto& tab) { return tab->weight == "2_fs_tab_icon_workshop"; };
  ASSERT_TRUE(game.Tap(*std::ranges::find_if(tabs, isForHouses)));
  ASSERT_TRUE(game.Press(shopOf + "25010001/Icon"));
  ASSERT_TRUE(game.MoveTo(Grid(64, 64)));
  game.Rest(0.5);
  game.TakePicture("guide while dragging");
  EXPECT_FALSE(Speaks());
  EXPECT_FALSE(Scene::FindComponent<InstructorGuidance>()->Light->Dark->object()->activeSelf());
  ASSERT_TRUE(game.MoveTo(Grid(64, 64)));  // the map has moved, as the finger was near the edge
  game.Lift();
  EXPECT_TRUE(game.Until(Speaks));
}

// June doesn't move the camera back to her thing while the player watches how the town opens.
TEST_F(GuideStory, LeavesTheCameraToTheNewLevel)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["10_3","12_2"])";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5, .almostLevel = 6, .records = records}));
  ASSERT_TRUE(Reaches("18/1"));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(game.Sees("UserLevelUpRewardUI"));
  game.Rest(5);
  KelEngine::UI::UIModule::Instance()->CloseWindow("UserLevelUpRewardUI");
  ASSERT_TRUE(game.Sees("TheNewFlowerPanel"));
  KelEngine::UI::UIModule::Instance()->CloseWindow("TheNewFlowerPanel");
  game.CloseOffers();
  game.Rest(0.8);
  const Vec3 scene = Focus::I->object()->position();
  ASSERT_TRUE(game.Until([] { return !TownLook::IsOld(); }));
  EXPECT_EQ(Focus::I->object()->position(), scene);
  game.TakePicture("guide new level");
}

// June moves the camera a little to the new house, which the player taps already.
TEST_F(GuideStory, LetsThePlayerTapWhatHardlyMoves)
{
  ASSERT_TRUE(IsBack(3, R"(["3_7"])"));
  const Pupil pupil(game);
  while (Step() != "4/3") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  ASSERT_TRUE(game.Until([] { return Focus::I->isMoving(); }));
  game.Rest(0.2);
  const auto house = Finger::Find(*BeginnerGuidance::FindThingOnMap(bakery)->Trans).point;
  ASSERT_TRUE(house);
  Finger::Tap(*house);
  game.Rest(0.5);
  EXPECT_TRUE(Scene::Find("UI Root/Countdowns/SpeedUpUI/Price")->activeInScene());
}

// Nearly all of the building time is left, but the first house costs no gems.
TEST_F(GuideStory, FinishesTheBakeryForNothing)
{
  const std::string free = "UI Root/Countdowns/SpeedUpUI/Price";
  ASSERT_TRUE(IsBack(3, R"(["3_7"])"));
  const Pupil pupil(game);
  while (Step() != "4/3") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  for (int frame = 0; frame < 32; frame++) {
    Scene::Step();
    ASSERT_FALSE(Scene::Find(free)->activeInScene()) << "nobody has tapped the house";
  }
  ASSERT_TRUE(game.Tap(bakery));
  EXPECT_EQ(game.Read(free), "Free");
  game.TakePicture("guide 4-3 free");
  ASSERT_TRUE(game.Tap(free));
  game.Rest(0.5);
  game.TakePicture("guide 4-3 built");
  EXPECT_EQ(Scene::FindComponent<InstructorGuidance>()->Msg->text, "The bakery is ready! Tap the box.");
  ASSERT_TRUE(game.Tap(bakery));  // cuts the ribbon
  EXPECT_TRUE(Reaches("4/4"));
}

// There is nothing to bake with. June waits until the player has seen what is missing, and has bought it.
TEST_F(GuideStory, LetsThePlayerSeeWhatIsMissing)
{
  const auto explains = [] {
    const auto narration = Scene::Find("UI Root/Guidance/Narration/Tip");
    return narration && narration->activeInScene();
  };
  ASSERT_NO_FATAL_FAILURE(LearnToBake(daisy, 0));
  ASSERT_TRUE(Bake());
  ASSERT_TRUE(game.Sees("BuyMaterialPanel"));
  game.Rest(2);
  EXPECT_FALSE(explains());
  ASSERT_TRUE(game.Tap("UI Root/BuyMaterialPanel/Frame/Close"));
  game.Rest(1);
  ASSERT_TRUE(game.Tap(bakery));
  ASSERT_TRUE(Reaches("4/5"));
  ASSERT_TRUE(Bake());
  ASSERT_TRUE(game.Pay("UI Root/BuyMaterialPanel/Frame/Buy"));
  ASSERT_TRUE(game.Until(explains));
  ASSERT_TRUE(game.Tap(workshop + "Frame/Close"));
  game.Rest(0.5);
  EXPECT_FALSE(explains()) << "there are no trays any more";
  EXPECT_TRUE(Reaches("4/7"));
}

// The player has seen what is missing, and grows it. Only then June leads the player back.
TEST_F(GuideStory, LeavesThePlayerAtTheBedsUntilThereAreEnoughFlowers)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["2_6"])";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 2, .items = {{tulip, 1}, {daisy, 1}}, .records = records}));
  const Pupil pupil(game);
  while (Step() != "3/4") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  ASSERT_TRUE(game.Tap(letters + "Close"));
  game.Rest(15);
  EXPECT_EQ(Step(), "3/4") << "she shows the truck again";
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  EXPECT_TRUE(Reaches("3/3"));
  ASSERT_TRUE(game.Leave());

  ASSERT_NO_FATAL_FAILURE(LearnToBake(daisy, 0));
  ASSERT_TRUE(game.Tap(workshop + "Frame/Close"));
  game.Rest(15);
  EXPECT_EQ(Step(), "4/5") << "she shows the bakery again";
  game.Rest(20);
  EXPECT_EQ(Step(), "4/4") << "she doesn't help a player who does nothing";
}

// The biscuit would take the last daisies. June doesn't speak of an empty tray.
TEST_F(GuideStory, AsksAgainWhenTheDaisiesAreKept)
{
  const std::string question = "UI Root/ConsumeMaterialPanel/Frame/";
  ASSERT_NO_FATAL_FAILURE(LearnToBake(daisy, 2));
  ASSERT_TRUE(Bake());
  ASSERT_TRUE(game.Tap(question + "No"));
  game.Rest(2);
  EXPECT_EQ(Step(), "4/5");
  ASSERT_TRUE(game.Tap(workshop + "Frame/Close"));
  ASSERT_TRUE(Reaches("4/4")) << "she leads the player back";
  ASSERT_TRUE(game.Tap(bakery));
  ASSERT_TRUE(Bake());
  ASSERT_TRUE(game.Tap(question + "Yes"));
  Input::PressKey("Escape");  // closes the bakery before she has explained the trays
  ASSERT_TRUE(Reaches("4/4"));
  ASSERT_TRUE(game.Leave());
  game.Pass(60);  // the biscuit is ready, and there are no daisies for another one
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(Reaches("4/4"));
  ASSERT_TRUE(game.Tap(bakery));
  EXPECT_TRUE(Reaches("4/6"));
}

// The player has filled all trays before June asks for a biscuit.
TEST_F(GuideStory, AsksForNoBiscuitWithoutATray)
{
  ASSERT_NO_FATAL_FAILURE(LearnToBake(daisy, 20));
  const auto workshops = BuildingWorkmenProxy::Instance()->workmenList();
  const auto isBakery = [](const auto& info) {
    return info->myBuidlingInfo->building->buildingDefId == bakery;
  };
  const auto info = *std::ranges::find_if(workshops, isBakery);
  const std::string trays = workshop + "SlotList/children_";
  const auto pointsAt = [&](const std::string& tray) {
    const auto tip = Scene::FindComponent<GuidanceTip>();
    return (tip->object()->ToWorld(tip->Drag->TargetPosition) - Scene::Find(tray)->position()).length() < 1;
  };
  EXPECT_TRUE(pointsAt(trays + "1"));
  for (int i = 0; i < 5 && info->slotQueue->CanAddProduct(); i++) {
    EXPECT_TRUE(pointsAt(trays + std::to_string(i + 1)));
    Messenger::Broadcast(BuildingWorkmenEvent::AddProduceToSlot, {info->produces[0]});
    game.Rest(0.1);
    game.TakePicture("guide 4-5 tray " + std::to_string(i));
  }
  ASSERT_FALSE(info->slotQueue->CanAddProduct());
  EXPECT_TRUE(Reaches("4/6"));
  // Her text mustn't cover what a biscuit needs.
  const std::string narration = "UI Root/Guidance/Narration/Tip";
  ASSERT_TRUE(game.Until([&] { return Scene::Find(narration)->activeInScene(); }));
  ASSERT_TRUE(game.Tap(workshop + "PageGridList/GridList/children_1"));
  game.Rest(0.3);
  game.TakePicture("guide 4-6 full trays");
  EXPECT_FALSE(Scene::Find(narration)->activeInScene());
  EXPECT_EQ(game.Read("UI Root/GlobalBubble"), "Every place is taken.");
}

TEST_F(GuideStory, SowsLavenderInAnyBed)
{
  const Grid other(52, 56), middle(53, 57);
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["5_1"])";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{lavender, 3}}, .records = records}));
  ASSERT_TRUE(Reaches("6/2"));
  ASSERT_NE(BeginnerGuidance::FindThingOnMap(bed)->Start, other) << "June shows this one";
  ASSERT_TRUE(game.Tap(middle));  // the tulips in front cover the edge of this bed
  ASSERT_TRUE(Reaches("6/3"));
  ASSERT_TRUE(Pupil(game).Obeys());
  const ThingOnMapPtr seedling = MapCtrller::I->GetFlowerByGrid(other);
  ASSERT_TRUE(seedling);
  for (const auto& picture : seedling->Trans->GetInChildren<Renderer>())
    EXPECT_EQ(picture->sortingLayer, "Default");
}

// After a break in the middle of a lesson, only this lesson begins again.
TEST_F(GuideStory, GoesOnAtTheNextLogin)
{
  const std::pair<const char*, std::string> ways[] = {
      {R"(["1_1","1_4"])", "1/1"}, {R"(["1_1","1_5"])", "2/1"}, {R"(["1_5","2_1","2_2"])", "2/1"}};
  for (const auto& [done, next] : ways) {
    ASSERT_TRUE(IsBack(1, done));
    EXPECT_TRUE(Reaches(next)) << done;
    ASSERT_TRUE(game.Leave());
  }
  // The truck appears only in its lesson.
  ASSERT_TRUE(IsBack(2, R"(["2_5"])"));
  ASSERT_TRUE(Reaches("3/1"));
  EXPECT_FALSE(TrackProxy::Instance()->IsActive());
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("3/3"));
  EXPECT_TRUE(TrackProxy::Instance()->IsActive());
  ASSERT_TRUE(game.Leave());
  // Whoever had no time for that lesson has the truck at the next level.
  ASSERT_TRUE(IsBack(3, R"(["2_6"])"));
  ASSERT_TRUE(Reaches("4/1"));
  EXPECT_TRUE(TrackProxy::Instance()->IsActive());
  ASSERT_TRUE(game.Leave());
  // A new level came in the middle of the bakery lesson, and other lessons came first.
  ASSERT_TRUE(IsBack(4, R"(["4_1","4_2","5_1","6_2","8_1","12_2","17_1"])"));
  EXPECT_TRUE(Reaches("4/1"));
  ASSERT_TRUE(game.Leave());
  // That was long ago, and the player knows the bakery.
  ASSERT_TRUE(IsBack(7, R"(["4_1","4_2","22_1"])"));
  game.Rest(3);
  EXPECT_EQ(Step(), "");
  ASSERT_TRUE(game.Leave());
  // The same with the first letter. What else there is on the board, June explains later.
  ASSERT_TRUE(IsBack(4, R"(["3_2","6_2","8_1","12_2","17_1"])"));
  ASSERT_TRUE(Reaches("3/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("3/3"));
  ASSERT_TRUE(game.Tap(Truck()));
  EXPECT_TRUE(Reaches("3/4"));
  ASSERT_TRUE(game.Leave());
  // Players with a higher level don't get the first lessons.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 3}));
  game.Rest(3);
  EXPECT_EQ(Step(), "");
}

// She says what a guild is when the player looks for one, and what there is to do in the player's own guild.
TEST_F(GuideStory, ExplainsGuilds)
{
  constexpr int hall = 28950001;
  ASSERT_TRUE(IsBack(7, R"(["10_3","11_4","12_2"])"));
  ASSERT_TRUE(game.Tap(hall));
  game.Rest(1);
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Cancel"));  // an invitation
  game.Rest(1);
  ASSERT_TRUE(game.Tap(hall));
  ASSERT_TRUE(game.Sees("COCNoCOCUI"));
  ASSERT_TRUE(Reaches("30/1"));
  ASSERT_TRUE(Listen());
  game.Rest(1);
  ASSERT_TRUE(game.Tap("UI Root/COCNoCOCUI/Frame/Guilds/List/View/Grid/Row/btn_join"));
  ASSERT_TRUE(game.Sees("COCUI"));
  ASSERT_TRUE(Reaches("31/1"));
  ASSERT_TRUE(Listen());
  EXPECT_TRUE(game.Until([] { return BeginnerGuidance::Instance()->IsCompleted(31, 1); }));
}

// The player looks into a window in the middle of a lesson. June explains the window, and goes on later.
TEST_F(GuideStory, GoesOnAfterANewWindow)
{
  ASSERT_TRUE(IsBack(6, R"(["9_1","10_3","12_2"])"));
  ASSERT_TRUE(Reaches("11/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("11/2"));
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomRightAnchor/Grid/Friends"));
  ASSERT_TRUE(Reaches("21/1"));
  KelEngine::UI::UIModule::Instance()->CloseWindow("FriendSysUI");
  EXPECT_TRUE(Reaches("11/2"));
  ASSERT_TRUE(game.Leave());

  ASSERT_TRUE(IsBack(7, R"(["10_3","11_1","12_2","22_1"])"));
  ASSERT_TRUE(Reaches("11/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("11/2"));
  ASSERT_TRUE(game.Tap(board));
  ASSERT_TRUE(Reaches("5/1"));
  game.Rest(2);
  EXPECT_TRUE(game.Misses("Guidance")) << "June talks of the market over the letters";
  KelEngine::UI::UIModule::Instance()->CloseWindow("OrderPanel");
  EXPECT_TRUE(Reaches("11/1"));
}

// A button leads the player to the build shop. June's lesson about the market waits.
TEST_F(GuideStory, WaitsWhileThePlayerIsElsewhere)
{
  constexpr int rabbit = 22030001;
  ASSERT_TRUE(IsBack(6, R"(["9_1","10_3","12_2"])"));
  JumpCenter::Instance()->GoToBuildShop(rabbit);
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  game.Rest(10);
  EXPECT_TRUE(game.Misses("Guidance"));
  ASSERT_TRUE(game.Tap(closeShop));
  EXPECT_TRUE(game.Sees("Guidance"));
}

// June offers the bee garden, but the player does something else. So another lesson comes first. She offers
// the garden once more, and then no longer.
TEST_F(GuideStory, OffersEachLessonTwice)
{
  constexpr int apple = 40040001;
  ASSERT_TRUE(IsBack(5, R"(["8_1","12_2"])"));
  // While the player works she says nothing, even if the table is closed for a moment.
  for (int i = 0; i < 10; i++) {
    ASSERT_TRUE(game.Tap(bouquetTable));
    game.Rest(2);
    ASSERT_TRUE(game.Tap("UI Root/FlowerMakeTablePanel/Bottom/Frame/Close"));
    game.Rest(1);
    ASSERT_EQ(Step(), "");
  }
  const auto isOffered = [] { return Step() == "10/2" && Speaks(); };
  ASSERT_TRUE(game.Until(isOffered));
  // A button that leads to an apple tree doesn't lead to the bee garden.
  ASSERT_TRUE(ItemInfoGoTipUI::Go(apple));
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  game.Rest(1);
  EXPECT_TRUE(Scene::Find("UI Root/ThingFactoryUI/Content/3_fs_tab_icon_trees")->activeInScene());
  ASSERT_TRUE(game.Tap(closeShop));
  game.Rest(30);
  EXPECT_EQ(Step(), "") << "she hardly pauses";
  ASSERT_TRUE(Reaches("18/1"));
  ASSERT_TRUE(game.Tap(bouquetTable));
  ASSERT_TRUE(game.Until([] { return Step().empty(); }));
  ASSERT_TRUE(game.Tap("UI Root/FlowerMakeTablePanel/Bottom/Frame/Close"));
  ASSERT_TRUE(game.Until(isOffered));
  ASSERT_TRUE(game.Drag({Vec2(300, 400), Vec2(700, 300)}, 0));
  EXPECT_FALSE(Speaks());
  game.Rest(5);
  EXPECT_TRUE(BeginnerGuidance::Instance()->IsGroupKeyCompleted(10));
  EXPECT_TRUE(Reaches("18/1"));
}

// Whoever leaves in the middle of the lessons about the truck and the bakery hears the rest later. What is
// done needn't be done again.
TEST_F(GuideStory, GoesOnWithAnUnfinishedLesson)
{
  const auto comesBack = [&] { return game.Leave() && game.LogIn("Robin"); };
  const Pupil pupil(game);
  ASSERT_TRUE(IsBack(2, R"(["2_5"])"));
  ASSERT_TRUE(Reaches("3/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("3/3"));
  ASSERT_TRUE(comesBack());
  ASSERT_TRUE(Reaches("3/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("3/3"));
  ASSERT_TRUE(game.Tap(Truck()));
  ASSERT_TRUE(Reaches("3/4"));
  ASSERT_TRUE(game.Tap(letters + "CompleteBtn"));
  ASSERT_TRUE(Reaches("3/5"));
  ASSERT_TRUE(comesBack());
  ASSERT_TRUE(Reaches("3/6"));
  ASSERT_TRUE(game.Tap(Truck()));
  ASSERT_TRUE(game.Tap("UI Root/FirstOrderCompletePanel/Close"));
  ASSERT_TRUE(Reaches("3/7"));
  ASSERT_TRUE(comesBack());
  ASSERT_TRUE(Reaches("3/7"));
  ASSERT_TRUE(game.Tap(bouquetTable));
  ASSERT_TRUE(comesBack());
  game.Rest(3);
  EXPECT_EQ(Step(), "");
  ASSERT_TRUE(game.Leave());

  ASSERT_TRUE(IsBack(3, R"(["3_7"])"));
  while (Step() != "4/3") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  ASSERT_TRUE(comesBack());
  ASSERT_TRUE(Reaches("4/3"));
  while (Step() != "4/5") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  ASSERT_TRUE(comesBack());
  ASSERT_TRUE(Reaches("4/4"));
  while (Step() != "4/6") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  ASSERT_TRUE(comesBack());
  ASSERT_TRUE(Reaches("4/4"));
  ASSERT_TRUE(game.Tap(bakery));
  ASSERT_TRUE(Reaches("4/6")) << "the biscuits are in the oven";
  while (Step() != "4/7") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(SowsAllBeds());
  ASSERT_TRUE(game.Until([] { return Step() == "16/1"; }));
  ASSERT_TRUE(comesBack());
  EXPECT_TRUE(OpensTheShopFor("16/1"));
}

// Other tables may end a step when the player takes a thing out of the shop, and the next when it stands.
TEST_F(GuideStory, LeavesTheThingInTheHand)
{
  constexpr int hive = 25020001;
  ASSERT_TRUE(IsBack(5, R"(["8_1","8_2"])"));
  ASSERT_TRUE(OpensTheShopFor("10/2"));
  const auto steps = BeginnerGuidance::Instance()->FindStepsByGroup(10);
  const std::vector<Vd_game_guideConfig> written{*steps[1], *steps[2]};
  steps[1]->endBehaviour = "OnStart";
  *steps[2] = {.indexId = written[1].indexId, .guideGroup = 10, .step = 3, .guideType = 11, .next = -1};
  steps[2]->endTargetDisplay = "DragDropRoot";
  steps[2]->endBehaviour = "OnClick";
  BeginnerGuidance::Instance()->ShowGuide(steps[1]);
  game.Rest(1);
  const Grid place(64, 64);
  ASSERT_TRUE(game.Press(shopOf + "25020001/Icon"));
  ASSERT_TRUE(game.MoveTo(place));
  game.Rest(1);
  game.TakePicture("guide in the hand");
  EXPECT_EQ(Step(), "10/3");
  EXPECT_TRUE(BeginnerGuidance::Instance()->IsCompleted(10, 2));
  EXPECT_FALSE(BeginnerGuidance::Instance()->IsCompleted(10, 3));
  ASSERT_TRUE(game.MoveTo(place));  // the map has moved, as the finger was near the edge
  game.Lift();
  game.Rest(1);
  EXPECT_TRUE(BeginnerGuidance::FindThingOnMap(hive));
  EXPECT_TRUE(BeginnerGuidance::Instance()->IsCompleted(10, 3));
  for (int i = 0; i < 2; i++) *steps[i + 1] = written[i];
}

// What the player digs up is for the old inn, as long as that needs it.
TEST_F(GuideStory, SpeaksOfTheInnAfterTheMine)
{
  for (const bool isOld : {true, false}) {
    ASSERT_TRUE(IsBack(4, R"(["5_1","6_2","12_2","17_1"])"));
    ASSERT_TRUE(Reaches("8/1"));
    ASSERT_TRUE(game.Tap(mine));
    ASSERT_TRUE(game.Sees("MinePanel"));
    game.Rest(5);
    EXPECT_TRUE(game.Misses("Guidance"));
    const auto inn = MapCtrller::I->GetThingOnMap([](const auto& thing) { return thing.DefID == ruin; });
    ASSERT_TRUE(inn);
    if (!isOld) inn->DefID = ruin + 1;  // it is mended
    KelEngine::UI::UIModule::Instance()->CloseWindow("MinePanel");
    game.Rest(3);
    EXPECT_TRUE(game.Misses("Guidance")) << "the player may be going to tap something";
    if (isOld) {
      ASSERT_TRUE(Reaches("8/2"));
      ASSERT_TRUE(Listen());
    }
    EXPECT_TRUE(game.Until(Pupil::IsOver));
    EXPECT_TRUE(game.Misses("Guidance"));
    inn->DefID = ruin;
    ASSERT_TRUE(game.Leave());
  }
}

// The player has built without help what the next lesson is about, or has learned it. June goes on with the
// one after that.
TEST_F(GuideStory, LeavesOutWhatThePlayerHasDone)
{
  constexpr int beeGarden = 25020001;
  struct Town {
    int level, building;
    std::string before, next;
  };
  for (const Town& town :
       {Town{5, beeGarden, R"(["8_1","12_2"])", "18/1"}, Town{4, stand, R"(["6_2","8_1"])", "17/1"},
        Town{4, bakery, R"(["4_1","4_2","6_2","8_1","17_1"])", "12/2"}}) {
    Json records;
    records["profileInfoList"]["210"]["info"] = town.before;
    ASSERT_TRUE(game.LogIn(
        "Robin",
        {.level = town.level, .items = {{biscuit, 1}}, .things = {{town.building}}, .records = records}));
    EXPECT_TRUE(game.Until([&] { return Step() == town.next; })) << Step();
    ASSERT_TRUE(game.Leave());
  }
  ASSERT_TRUE(IsBack(5, R"(["8_1"])"));
  ASSERT_TRUE(game.Tap(trophies));
  ASSERT_TRUE(game.Sees("AchievementPanel"));
  EXPECT_TRUE(BeginnerGuidance::Instance()->IsGroupKeyCompleted(18))
      << "the player knows them before she has shown them";
}

// The player has been in the market hall, has read a sign at their land or has used the clover field before
// June had time to speak of it. The sign is read a level earlier.
TEST_F(GuideStory, SaysNothingOfWhatThePlayerHasSeen)
{
  constexpr int market = 28150001, appleYard = 14;
  const auto knows = [](int lesson) { return BeginnerGuidance::Instance()->IsGroupKeyCompleted(lesson); };
  ASSERT_TRUE(IsBack(5, R"(["4_7","10_3","12_2","18_1"])"));
  ASSERT_TRUE(game.Tap(BlockProxy::Instance()->GetBlocksAreasCenters(appleYard)[0]));
  ASSERT_TRUE(game.Sees("LevelUnlockUI"));
  EXPECT_TRUE(knows(9));
  ASSERT_TRUE(game.Leave());

  ASSERT_TRUE(IsBack(6, R"(["4_7","9_1","10_3","12_2","19_1"])"));
  ASSERT_TRUE(game.Tap(market));
  ASSERT_TRUE(game.Tap("UI Root/TradingSystemUI/Frame/Close"));
  EXPECT_TRUE(knows(11));
  EXPECT_TRUE(Reaches("22/1"));
  ASSERT_TRUE(game.Leave());
  // June waits until she can speak of the hall, and the player goes in meanwhile.
  ASSERT_TRUE(IsBack(6, R"(["4_7","9_1","10_3","12_2","19_1"])"));
  server.Delay(5, {.call = "Transaction.visitShop", .times = 1});
  ASSERT_TRUE(game.Until([] { return Step() == "11/1"; }));
  ASSERT_TRUE(game.Misses("Guidance"));
  ASSERT_TRUE(game.Tap(market));
  ASSERT_TRUE(game.Tap("UI Root/TradingSystemUI/Frame/Close"));
  EXPECT_TRUE(Reaches("22/1"));
  ASSERT_TRUE(game.Leave());

  for (const bool isUsed : {false, true}) {
    Json records;
    records["profileInfoList"]["210"]["info"] = R"(["4_7","6_2","8_1","12_2"])";
    Start town{.level = 4, .records = records};
    if (isUsed) town.things = {{bench, {64, 50}}};
    ASSERT_TRUE(game.LogIn("Robin", town));
    game.Rest(15);
    EXPECT_EQ(Step(), isUsed ? "" : "17/1");
    EXPECT_EQ(knows(17), isUsed);
    ASSERT_TRUE(game.Leave());
  }
}

// What the mine gave lies in the town, where June and her words would cover it. She waits with what she says
// of the inn, and with the next lesson.
TEST_F(GuideStory, LetsThePlayerTakeTheFindsFirst)
{
  for (const bool isTaught : {false, true}) {
    Json records;
    records["profileInfoList"]["210"]["info"] =
        R"(["4_7","6_2","12_2",)" + std::string(isTaught ? R"("17_1"])" : R"("8_1"])");
    ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{pickaxe, 1}}, .records = records}));
    if (isTaught) {
      ASSERT_TRUE(Reaches("8/1"));
    }
    ASSERT_TRUE(game.Tap(mine));
    ASSERT_TRUE(game.Drag({"UI Root/MinePanel/ItemView/Tool1", mine}));
    game.Rest(15);
    EXPECT_GT(MineProxy::Instance()->AvailableRewordCount(), 0);
    game.TakePicture("guide finds");
    ASSERT_TRUE(game.Misses("Guidance")) << isTaught;
    ASSERT_TRUE(game.Tap(mine));
    EXPECT_TRUE(game.Sees("Guidance")) << isTaught;
    ASSERT_TRUE(game.Leave());
  }
}

// The barn is full, so the finds stay where they are. But the player must hear June at last.
TEST_F(GuideStory, ComesAtLastAlsoWhileFindsWait)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["4_7","6_2","12_2","8_1"])";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{pickaxe, 1}, {brick, 60}}, .records = records}));
  ASSERT_TRUE(game.Tap(mine));
  ASSERT_TRUE(game.Drag({"UI Root/MinePanel/ItemView/Tool1", mine}));
  ASSERT_TRUE(game.Until([] { return MineProxy::Instance()->AvailableRewordCount() > 0; }));
  const double begin = Clock::realTime;
  while (!KelEngine::UI::UIModule::Instance()->IsOpen("Guidance") && Clock::realTime < begin + 200) {
    ASSERT_TRUE(game.Tap(Vec2(100, 360)));
    game.Rest(6);
  }
  EXPECT_GT(MineProxy::Instance()->AvailableRewordCount(), 0);
  EXPECT_GT(Clock::realTime, begin + 30);
  EXPECT_LT(Clock::realTime, begin + 120);
}

// The player does something else before opening the shop, and looks at other tabs there. June shows the whole
// way to the stand.
TEST_F(GuideStory, ShowsTheWholeWayToTheStand)
{
  const std::string page = "UI Root/ThingFactoryUI/Content/4_fs_tab_icon_flowerShop/";
  const auto tabOf = [](const std::string& weight) {
    const auto tabs = Scene::FindComponents<VerticalToggle>();
    return (*std::ranges::find(tabs, weight, &VerticalToggle::weight))->object();
  };
  const auto pointsAt = [](const Ref<Object>& tab) {
    const auto tip = Scene::FindComponent<GuidanceTip>();
    return Speaks() && (tip->object()->position() - tab->position()).length() < 0.1f;
  };
  ASSERT_TRUE(IsBack(4, R"(["4_7","6_2","8_1","17_1"])"));
  ASSERT_TRUE(game.Until([] { return Step() == "12/2" && Speaks(); }));
  ASSERT_TRUE(game.Tap(bouquetTable));
  ASSERT_TRUE(game.Until([] { return Step().empty(); }));
  ASSERT_TRUE(game.Tap("UI Root/FlowerMakeTablePanel/Bottom/Frame/Close"));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(Reaches("12/2"));

  const auto smallTabs = Scene::Find(page + "Top");
  const Ref<Object> forStands = Scene::Find(page + "Top/2_fs_button_class_planter");
  ASSERT_TRUE(game.Tap(Ref<Object>(smallTabs->children().back())));
  ASSERT_TRUE(game.Tap(tabOf("1_fs_tab_icon_field")));
  const auto forShop = tabOf("4_fs_tab_icon_flowerShop");
  ASSERT_TRUE(game.Until([&] { return pointsAt(forShop); }));
  ASSERT_TRUE(game.Tap(forShop));
  game.Rest(1);
  game.TakePicture("guide small tab");
  EXPECT_TRUE(pointsAt(forStands));
  ASSERT_TRUE(game.Tap(forStands));
  EXPECT_TRUE(Reaches("12/2"));
  EXPECT_TRUE(Pupil(game).Obeys());
}

// A new level comes in the middle of a lesson. If there are lessons for this level, they come first. But the
// player learns to sell before getting letters.
TEST_F(GuideStory, GoesOnAfterANewLevel)
{
  struct Lesson {
    int level;
    std::string before, step, next;
  };
  for (const Lesson& lesson :
       {Lesson{1, R"(["1_6"])", "2/1", "2/1"}, Lesson{2, R"(["4_7","2_6"])", "3/5", "3/6"},
        Lesson{3, R"(["6_2","12_2","3_7"])", "4/2", "4/3"},
        Lesson{6, R"(["9_1","10_3","12_2"])", "11/2", "11/3"}}) {
    Json records;
    records["profileInfoList"]["210"]["info"] = lesson.before;
    ASSERT_TRUE(game.LogIn("Robin", {.level = lesson.level,
                                     .almostLevel = lesson.level + 1,
                                     .items = {{coins, 5000}},
                                     .records = records}));
    const Pupil pupil(game);
    while (Step() != lesson.step) ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
    KelEngine::UI::UIModule::Instance()->CloseAllWindows(false);
    game.Rest(1);
    ASSERT_TRUE(game.Tap(tulip));
    ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
    ASSERT_TRUE(game.Celebrate());
    game.Rest(5);  // level 4 also brings land, which is shown first
    Game::CloseOffers();
    while (Step() != lesson.next) ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys()) << Step();
    EXPECT_TRUE(Reaches(lesson.next));
    ASSERT_TRUE(game.Leave());
  }
}

// The ripe tulips bring level 2 before the player has sold anything. The town isn't open yet when the player
// is at the stand.
TEST_F(GuideStory, SellsTheFirstFlowersAfterANewLevel)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["1_6"])";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 1, .almostLevel = 2, .records = records}));
  ASSERT_TRUE(Reaches("2/1"));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(game.Tap("UI Root/UserLevelUpRewardUI/Root/Frame/Ok"));
  ASSERT_TRUE(game.Tap("UI Root/TheNewFlowerPanel/Frame/Ok"));
  ASSERT_TRUE(game.Tap(stand));
  ASSERT_TRUE(game.Tap(shelves + "Flowers/List/View/Grid/0"));
  game.Rest(10);
  ASSERT_TRUE(game.Tap(shelves + "Choice/Place"));
  EXPECT_TRUE(Reaches("2/5")) << "the lesson of the new level comes first";
}

// The land of a new level is shown before the lessons go on. Meanwhile the player takes a bed out of the
// shop.
TEST_F(GuideStory, WaitsWhileThePlayerBuildsAfterANewLevel)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["4_7","6_2","12_2"])";
  ASSERT_TRUE(
      game.LogIn("Robin", {.level = 3, .almostLevel = 4, .items = {{coins, 5000}}, .records = records}));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(game.Celebrate());
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/BottomLeftAnchor/Build"));
  ASSERT_TRUE(game.Press("UI Root/ThingFactoryUI/Content/1_fs_tab_icon_field/Grid/21010001/Icon"));
  ASSERT_TRUE(game.MoveTo(Vec2(640, 360)));
  game.Rest(5);
  EXPECT_GT(UIDragDropRoot::root->childCount(), 0);
}

// The town isn't open yet at the new level when the player puts the bakery down. The second time, June is
// there at once.
TEST_F(GuideStory, GoesOnWhenTheBakeryComesAfterANewLevel)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["3_7"])";
  for (int i = 0; i < 2; i++) {
    ASSERT_TRUE(
        game.LogIn("Robin", {.level = 3, .almostLevel = 4, .items = {{coins, 5000}}, .records = records}));
    const Pupil pupil(game);
    while (Step() != "4/2") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
    ASSERT_TRUE(game.Tap(closeShop));
    ASSERT_TRUE(game.Tap(tulip));
    ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
    ASSERT_TRUE(game.Tap("UI Root/UserLevelUpRewardUI/Root/Frame/Ok"));
    ASSERT_TRUE(game.Tap("UI Root/TheNewFlowerPanel/Frame/Ok"));
    ASSERT_TRUE(game.Tap(buildButton));
    game.Rest(8);
    ASSERT_TRUE(game.Drag({shopOf + "25010001/Icon", Vec2(800, 300), Grid(64, 64), Grid(64, 64)}, 0));
    ASSERT_TRUE(Reaches("4/3"));
    game.Pass(60);
    ASSERT_TRUE(game.Tap(bakery));
    EXPECT_TRUE(game.Until([] { return Step() != "4/3"; })) << "the box is open";
    ASSERT_TRUE(game.Leave());
  }
}

// At level 2, the lesson about letters follows the one about selling, which ends with a window.
TEST_F(GuideStory, WaitsUntilTheWindowOfTheLastLessonIsClosed)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["1_6"])";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 2, .items = {{tulip, 9}}, .records = records}));
  const Pupil pupil(game);
  while (Step() != "3/1") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys()) << Step();
  ASSERT_TRUE(game.Sees("UserLevelUpTipUI"));
  game.Rest(2);
  EXPECT_TRUE(game.Misses("Guidance"));
  ASSERT_TRUE(game.Tap("UI Root/UserLevelUpTipUI/Frame/Close"));
  EXPECT_TRUE(game.Sees("Guidance"));
}

// The player may send a letter before the lesson about letters. The truck brings its pay also after the next
// login.
TEST_F(GuideStory, HasATruckAfterTheFirstLetter)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["1_6"])";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 2, .items = {{tulip, 9}}, .records = records}));
  ASSERT_TRUE(game.Tap(board));
  ASSERT_TRUE(game.Tap(letters + "CompleteBtn"));
  EXPECT_TRUE(game.Until([] { return TrackProxy::Instance()->IsActive(); }));
  ASSERT_TRUE(game.Leave() && game.LogIn("Robin"));
  EXPECT_TRUE(game.Until([] { return TrackProxy::Instance()->IsActive(); }));
}

// The player goes on tapping here and there when she appears. These taps are meant for the town, and the
// player hasn't read her words.
TEST_F(GuideStory, StaysWhenQuickTapsHitHer)
{
  ASSERT_TRUE(IsBack(2, R"(["2_6"])"));
  ASSERT_TRUE(game.Sees("Guidance"));
  game.Rest(0.5);
  for (const float x : {300.0f, 700.0f}) {
    Finger::Tap(Ui::FromReference(Vec2(x, 360)));
    game.Rest(0.1);
  }
  game.Rest(0.5);
  EXPECT_EQ(Step(), "3/1");
  EXPECT_TRUE(Listen());
  EXPECT_TRUE(Reaches("3/3"));
}

// What lies behind her doesn't react. The town can still be moved there.
TEST_F(GuideStory, FeelsATapOnJune)
{
  ASSERT_TRUE(IsBack(1, R"(["1_1"])"));
  ASSERT_TRUE(Reaches("1/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("1/2"));
  const auto june = Scene::FindComponent<InstructorGuidance>();
  const auto town = TouchCamera::main();
  const Vec2 face(180, 180), words(180, 375);
  const auto middle = [&] { return town->PlanePoint(Ui::FromReference(face)).xy(); };
  for (const Vec2 point : {face, words}) {
    const Vec2 behind = BeginnerGuidance::FindBuilding(stand)->position().xy() + Vec2(0.64f, 1);
    town->object()->localPosition += Vec3(behind - town->PlanePoint(Ui::FromReference(point)).xy());
    ASSERT_TRUE(game.Tap(point));
    EXPECT_LT(june->Box->object()->localScale.x, 1) << "her words don't jump";
    game.Rest(1);
    EXPECT_FALSE(KelEngine::UI::UIModule::Instance()->IsOpen("FlowerStandSellUI"));
  }
  const Vec2 before = middle();
  ASSERT_TRUE(game.Drag({face, Vec2(480, 260)}, 0));
  EXPECT_GT((middle() - before).length(), 1);
  const float zoom = town->zoom();
  Input::mousePosition = Ui::FromReference(face);
  Input::TurnWheel(2);
  game.Rest(0.2);
  EXPECT_GT(town->zoom(), zoom);
}

TEST_F(GuideStory, SpeaksTheLanguageThatThePlayerChooses)
{
  ASSERT_TRUE(IsBack(2, R"(["2_6"])"));
  ASSERT_TRUE(Reaches("3/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("3/3"));
  const auto words = Scene::FindComponent<InstructorGuidance>()->Msg;
  const std::string english = words->text;
  ASSERT_TRUE(game.ChooseLanguage("Next"));
  EXPECT_NE(words->text, english);
  ASSERT_TRUE(game.ChooseLanguage("Previous"));
  EXPECT_EQ(words->text, english);
}

// The second tap opens the scissors again, for the same bed.
TEST_F(GuideStory, GoesOnAfterADoubleTap)
{
  ASSERT_TRUE(IsBack(1, R"(["1_1"])"));
  ASSERT_TRUE(Reaches("1/1"));
  ASSERT_TRUE(Listen());
  ASSERT_TRUE(Reaches("1/2"));
  const Vec2 flowers = *Finger::Find(*MapCtrller::I->GetFlowerByGrid(Grid(48, 54))->Trans).point;
  for (int i = 0; i < 2; i++) {
    Finger::Tap(flowers);
    for (int frame = 0; frame < 2; frame++) Scene::Step();
  }
  EXPECT_TRUE(Reaches("1/3"));
}

// The player has sent the first letter before June spoke of letters. So the last thing that she has shown is
// the stand.
TEST_F(GuideStory, DoesntStandInFrontOfTheBeds)
{
  ASSERT_TRUE(IsBack(2, R"(["1_6"])"));
  const Pupil pupil(game);
  while (Step() != "3/1") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  ASSERT_TRUE(game.Tap("UI Root/UserLevelUpTipUI/Frame/Close"));
  ASSERT_TRUE(game.Tap(board));
  ASSERT_TRUE(game.Tap(letters + "CompleteBtn"));
  ASSERT_TRUE(Reaches("3/5"));
  const Ref<Object> june = Scene::FindComponent<InstructorGuidance>()->Player->object();
  const Rect place = OnScreen(*june, june->Get<Renderer>()->localBounds());
  EXPECT_LT(place.right(), static_cast<float>(Screen::width) / 2) << "she covers the beds and the letters";
  ASSERT_TRUE(game.Tap(Vec2(180, 180)));
  EXPECT_FALSE(june->activeInScene()) << "there is nothing to tap, so she must leave";
  game.Pass(60);
  EXPECT_TRUE(Reaches("3/6"));
}

// The player taps something again and again. She doesn't come between two taps, but at last she comes.
TEST_F(GuideStory, ComesAtLastToWhoNeverRests)
{
  for (const auto& [level, learned] :
       {std::pair(2, R"(["2_6"])"), {3, R"(["3_7"])"}, {6, R"(["10_3","12_2","19_1","22_1"])"}}) {
    ASSERT_TRUE(IsBack(level, learned));
    const double begin = Clock::realTime;
    while (!KelEngine::UI::UIModule::Instance()->IsOpen("Guidance") && Clock::realTime < begin + 120) {
      ASSERT_TRUE(game.Tap(Vec2(100, 360)));
      game.Rest(3);
    }
    EXPECT_GT(Clock::realTime, begin + 30) << level;
    EXPECT_LT(Clock::realTime, begin + 120) << level;
    ASSERT_TRUE(game.Leave());
  }
}

// The player reaches level 3 before June has time for the lesson of level 2.
TEST_F(GuideStory, TeachesTheLessonsOfTwoLevels)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["2_6"])";
  ASSERT_TRUE(
      game.LogIn("Robin", {.level = 2, .almostLevel = 3, .items = {{coins, 5000}}, .records = records}));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(game.Celebrate());
  const Pupil pupil(game);
  while (Step() != "3/7") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  ASSERT_TRUE(game.Tap("UI Root/FirstOrderCompletePanel/Close"));
  ASSERT_TRUE(game.Tap(bouquetTable));
  game.Rest(6);
  EXPECT_TRUE(game.Misses("Guidance")) << "June talks over the open window";
  ASSERT_TRUE(game.Tap("UI Root/FlowerMakeTablePanel/Bottom/Frame/Close"));
  EXPECT_TRUE(Reaches("4/1"));
}

// The player goes on playing after level 2, and soon reaches level 3.
TEST_F(GuideStory, TeachesTheLessonOfAShortLevel)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["2_6"])";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 1, .almostLevel = 2, .records = records}));
  game.exceptions = {""};  // the server gets the second level in another way
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag(OverTheBeds(scissors)));
  ASSERT_TRUE(game.Celebrate());
  game.Rest(1);
  records = {};
  records["profile"]["level"] = 3;
  server.Change("Robin", records);
  UserDataManager& user = *UserDataManager::Instance();
  user.AddUserExp(user.GetMaxExp(3) - user.UserExp(), false);
  ASSERT_TRUE(game.Celebrate());
  EXPECT_TRUE(Reaches("3/1"));
}

// When the player reaches level 3, all beds grow. June can also offer another bed later, but not the bakery.
TEST_F(GuideStory, TeachesTheBakeryBeforeAnotherBed)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["3_7"])";
  ASSERT_TRUE(game.LogIn(
      "Robin", {.level = 2, .almostLevel = 3, .items = {{coins, 5000}, {tulip, 9}}, .records = records}));
  ASSERT_TRUE(SowsAllBeds());
  ASSERT_TRUE(game.Celebrate());
  EXPECT_TRUE(Reaches("4/1"));
}

// The player builds the bakery while June waits with her demonstration. Or the player has seen it, and does
// something else.
TEST_F(GuideStory, DoesntDemonstrateBetweenTwoTaps)
{
  ASSERT_TRUE(IsBack(3, R"(["3_7"])"));
  ASSERT_TRUE(game.Tap(buildButton));
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  const auto tabs = Scene::FindComponents<VerticalToggle>();
  ASSERT_TRUE(game.Tap(*std::ranges::find(tabs, "2_fs_tab_icon_workshop", &VerticalToggle::weight)));
  ASSERT_TRUE(game.Drag({shopOf + "25010001/Icon", Vec2(800, 300), Grid(64, 64), Grid(64, 64)}, 0));
  ASSERT_TRUE(game.Misses("ThingFactoryUI"));
  EXPECT_TRUE(game.Until([] { return Step() == "4/3"; })) << Step();
  ASSERT_TRUE(game.Leave());

  ASSERT_TRUE(IsBack(3, R"(["3_7"])"));
  ASSERT_TRUE(Reaches("4/1"));
  ASSERT_TRUE(Pupil(game).Obeys());
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  ASSERT_TRUE(game.Tap(closeShop));
  for (int i = 0; i < 22; i++) {
    ASSERT_TRUE(game.Tap(Vec2(100, 360)));
    game.Rest(2);
    ASSERT_TRUE(game.Misses("Guidance"));
  }
  ASSERT_TRUE(game.Sees("Guidance")) << "the player has time to see it again";
  ASSERT_TRUE(game.Tap("UI Root/Guidance/Animation/Ok"));
  game.Rest(120);
  EXPECT_TRUE(game.Misses("Guidance")) << "the player has seen it twice";
  EXPECT_EQ(Step(), "4/2");
}

// The player has spent the coins for the bakery, and must earn them first.
TEST_F(GuideStory, DoesntDemonstrateAgainWhatIsTooDear)
{
  Json records;
  records["profileInfoList"]["210"]["info"] = R"(["3_7"])";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 3, .items = {{coins, 20}}, .records = records}));
  ASSERT_TRUE(Reaches("4/1"));
  ASSERT_TRUE(Pupil(game).Obeys());
  ASSERT_TRUE(game.Sees("ThingFactoryUI"));
  ASSERT_TRUE(game.Tap(closeShop));
  game.Rest(90);
  EXPECT_TRUE(game.Misses("Guidance"));
}

// The first pay is on its way or waits for the player, who does something else. June speaks of it at last.
TEST_F(GuideStory, SpeaksOfThePayAtLast)
{
  const std::string table = "UI Root/FlowerMakeTablePanel/Bottom/Frame/Close";
  const auto comesBack = [&] {
    game.Pass(60);
    game.Rest(3);
  };
  const auto isPromoted = [&] {
    return game.Tap(tulip) && game.Drag(OverTheBeds(scissors)) && game.Sees("UserLevelUpRewardUI");
  };
  const std::pair<const char*, std::function<bool()>> deeds[] = {
      {"level 3 before it", [&] { return isPromoted() && game.Celebrate(); }},
      {"level 3 meanwhile",
       [&] {
         const bool isSo = isPromoted();
         comesBack();
         return isSo && game.Celebrate();
       }},
      {"a window",
       [&] {
         const bool isSo = game.Tap(bouquetTable);
         comesBack();
         game.Rest(90);
         return isSo && Step() == "3/5" && game.Tap(table);
       }},
      {"a visit",
       [&] {
         DataManager::Instance()->EnterVisit(neighbour, 0);
         game.Rest(5);
         comesBack();
         return bool(game.Tap("UI Root/GameMainUI/BottomLeftAnchor/Back"));
       }},
      {"another login before it", [&] { return game.Leave() && game.LogIn("Robin"); }},
      {"another start",
       [&] {
         comesBack();
         game.Restart();
         return game.LogIn("Robin");
       }},
      {"taps without a rest", [&] {
         comesBack();
         const double begin = Clock::realTime;
         while (Step() == "3/5" && Clock::realTime < begin + 120) {
           Finger::Tap(Ui::FromReference(Vec2(100, 360)));
           game.Rest(1.2);
         }
         return Clock::realTime > begin + 30 && Step() == "3/6";
       }}};
  for (const auto& [name, does] : deeds) {
    SCOPED_TRACE(name);
    Json records;
    records["profileInfoList"]["210"]["info"] = R"(["2_6"])";
    ASSERT_TRUE(
        game.LogIn("Robin", {.level = 2, .almostLevel = 3, .items = {{coins, 5000}}, .records = records}));
    const Pupil pupil(game);
    while (Step() != "3/5") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
    EXPECT_TRUE(does());
    while (pupil.HearsMore() && Step() != "3/6") ASSERT_TRUE(pupil.Obeys()) << Step();
    EXPECT_TRUE(Reaches("3/6"));
    ASSERT_TRUE(game.Leave());
  }
}

// The player takes the first pay and sends another letter before June has time to speak.
TEST_F(GuideStory, SaysNothingOfTheSecondPay)
{
  // With enough flowers for any letter.
  ASSERT_TRUE(IsBack(2, R"(["2_6"])", "item\t40010001\t\t\t30\nitem\t40010002\t\t\t30\n"));
  const Pupil pupil(game);
  while (Step() != "3/5") ASSERT_TRUE(pupil.HearsMore() && pupil.Obeys());
  game.Pass(60);
  ASSERT_TRUE(game.Tap(Truck()));
  ASSERT_TRUE(game.Tap("UI Root/FirstOrderCompletePanel/Close"));
  ASSERT_TRUE(game.Tap(board));
  ASSERT_TRUE(game.Tap(letters + "CompleteBtn"));
  ASSERT_EQ(Step(), "3/5");
  EXPECT_TRUE(Reaches("3/7"));
}

}  // namespace
