// Each new level must be celebrated, and its rewards must be given once.

#include "core/time/ServerTime.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/messages/Tell.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "farm/PlantRequests.h"
#include "gallery/Finger.h"
#include "items/goods/DepotProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "net/AppData.h"
#include "net/RequestPacker.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/Ui.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"
#include "tests/play/game/Sight.h"
#include "ui/tips/UITipHelper.h"

namespace {

using namespace Ids;
const std::string newLevelWindow = "UserLevelUpRewardUI";

class LevelStory : public Play {
 protected:
  static int Level() { return UserDataManager::Instance()->user->level; }
  static bool HasTip()
  {
    return std::ranges::any_of(UITipHelper::Instance()->Root()->children(), &Object::activeSelf);
  }
  // The next flower brings `almostLevel`.
  Player::Result LogInWith(int level, int almostLevel)
  {
    return Player::Result(game.LogIn("Robin", {.level = level, .almostLevel = almostLevel}));
  }
  Player::Result CutTulips()
  {
    if (const auto result = game.Tap(tulip); !result) return result;
    return game.Drag({"UI Root/PlantUI/Scissors/Scissor", Grid(48, 54), Grid(52, 54)});
  }
};

TEST_F(LevelStory, CelebratesANewLevelOnce)
{
  ASSERT_TRUE(LogInWith(7, 8));
  ASSERT_TRUE(CutTulips());
  Tell::Message("order_hint_paid");
  ASSERT_TRUE(game.Sees(newLevelWindow));
  EXPECT_EQ(Level(), 8);
  ASSERT_TRUE(game.Until([] { return Game::Read("UI Root/" + newLevelWindow + "/Root/Star/Text") == "8"; }));
  EXPECT_EQ(ValueTween::Read(*GlobalBubble::I->MsgLabel->object(), ValueTween::Kind::Alpha).x, 0)
      << "the message covers the window";
  for (int picture = 1; picture <= 4; picture++) {
    game.Rest(0.8);
    EXPECT_TRUE(game.TakePicture("level " + std::to_string(picture)));
  }
  for (const Vec2 size : {Vec2(1024, 768), Vec2(2400, 1080)})
    EXPECT_TRUE(game.TakePicture("level at " + std::to_string(static_cast<int>(size.x)), size));
  // Escape first closes the tip of a thing.
  ASSERT_TRUE(game.Tap(
      Scene::Find("UI Root/" + newLevelWindow + "/Root/Frame/View/Grid")->child(0)->Find("item_icon")));
  EXPECT_TRUE(HasTip());
  Input::PressKey("Escape");
  game.Rest(1);
  EXPECT_FALSE(HasTip());
  ASSERT_TRUE(game.Celebrate());
  game.Rest(5);
  EXPECT_TRUE(game.Misses(newLevelWindow));
  EXPECT_FALSE(PopupProxy::Instance()->IsPopupStart);
  EXPECT_TRUE(game.TakePicture("level after"));

  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/TopLeftAnchor/Level/Star"));
  ASSERT_TRUE(game.Sees("UserLevelUpTipUI"));
  EXPECT_EQ(game.Read("UI Root/UserLevelUpTipUI/Frame/Tip"), "Level 9");
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("level next"));
  ASSERT_TRUE(game.Tap("UI Root/UserLevelUpTipUI/Frame/Ok"));
  ASSERT_TRUE(game.Misses("UserLevelUpTipUI"));
}

// An update has made the level shorter, so Robin has more experience than it needs.
TEST_F(LevelStory, CelebratesALevelThatHasBecomeShorter)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 6, .almostLevel = 7, .missing = -100}));
  EXPECT_EQ(game.Read("UI Root/GameMainUI/TopLeftAnchor/Level/Bar/Text"), "770/770");
  ASSERT_TRUE(CutTulips());
  ASSERT_TRUE(game.Celebrate());
  EXPECT_EQ(Level(), 7);
}

// A flower in the middle of a sweep may bring the new level.
TEST_F(LevelStory, WaitsForTheEndOfASweep)
{
  ASSERT_TRUE(LogInWith(3, 4));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Press("UI Root/PlantUI/Scissors/Scissor"));
  ASSERT_TRUE(game.MoveTo(Grid(48, 54)));
  ASSERT_TRUE(game.Until([] { return Level() == 4; }));
  game.Rest(2);
  EXPECT_FALSE(KelEngine::UI::UIModule::Instance()->IsOpen(newLevelWindow));
  ASSERT_TRUE(game.MoveTo(Grid(52, 54)));
  EXPECT_FALSE(MapCtrller::I->GetFlowerByGrid({52, 54}));
  game.Lift();
  EXPECT_TRUE(game.Celebrate());
}

// The player goes on tapping the lawn. The window would take one of these taps.
TEST_F(LevelStory, WaitsForAPause)
{
  ASSERT_TRUE(LogInWith(3, 4));
  ASSERT_TRUE(CutTulips());
  for (int i = 0; i < 10; i++) {
    ASSERT_TRUE(game.Tap(Vec2(100, 360)));
    game.Rest(0.6);
    ASSERT_TRUE(game.Misses(newLevelWindow));
  }
  EXPECT_TRUE(game.Celebrate());
}

// A table that was moved has no buttons, so the player is free at once.
TEST_F(LevelStory, ComesAfterSomethingWasMoved)
{
  ASSERT_TRUE(LogInWith(3, 4));
  ASSERT_TRUE(CutTulips());
  ASSERT_TRUE(game.Drag({bouquetTable, Grid(58, 64)}, 1));
  EXPECT_TRUE(game.Sees(newLevelWindow));
}

// A swing has buttons, and the player may want to turn it. The window comes when the buttons aren't used any
// more.
TEST_F(LevelStory, ComesWhenTheButtonsOfAThingArentUsed)
{
  const std::string turn = "UI Root/ManipulateUI/ToolBox/Box/Turn";
  ASSERT_TRUE(game.LogIn("Robin", {.level = 3, .almostLevel = 4, .things = {{swing, {62, 64}}}}));
  ASSERT_TRUE(CutTulips());
  ASSERT_TRUE(game.Drag({swing, Grid(64, 64)}, 1));
  for (int i = 0; i < 3; i++) {
    game.Rest(3);
    EXPECT_FALSE(KelEngine::UI::UIModule::Instance()->IsOpen(newLevelWindow));
    ASSERT_TRUE(game.Tap(turn));
  }
  EXPECT_TRUE(game.Sees(newLevelWindow));
}

// The window waits until the player has closed their own. The next taps aren't meant for it.
TEST_F(LevelStory, LetsThePlayerGoOn)
{
  const auto* windows = KelEngine::UI::UIModule::Instance();
  const std::string table = "FlowerMakeTablePanel";
  ASSERT_TRUE(LogInWith(3, 4));
  ASSERT_TRUE(CutTulips());
  game.Rest(1);
  ASSERT_TRUE(game.Tap(bouquetTable));
  game.Rest(5);
  EXPECT_TRUE(windows->IsOpen(table));
  EXPECT_FALSE(windows->IsOpen(newLevelWindow));
  KelEngine::UI::UIModule::Instance()->CloseWindow(table);
  ASSERT_TRUE(game.Sees(newLevelWindow));
  for (int tap = 0; tap < 4; tap++) {
    Finger::Tap(Ui::FromReference({640, 76}));  // where its button comes
    game.Rest(0.15);
  }
  EXPECT_TRUE(windows->IsOpen(newLevelWindow));
  EXPECT_TRUE(game.Celebrate());
}

// The presents come when the player lifts the finger. Until then the cellar still has room for the harvest.
TEST_F(LevelStory, LeavesRoomForTheRestOfASweep)
{
  const auto flowers = [] {
    return DepotProxy::Instance()->GetDepotByDepotType(DepotInfo::FLOWER_DEPOT)->itemsAmount();
  };
  ASSERT_TRUE(game.LogIn("Robin", {.level = 3, .almostLevel = 4, .items = {{tulip, 55}, {daisy, 0}}}));
  ASSERT_EQ(flowers(), 55);
  ASSERT_TRUE(CutTulips());
  EXPECT_EQ(Level(), 4);
  EXPECT_EQ(Owned(tulip), 55 + 6);  // two of the three beds, then it is full
  EXPECT_GT(flowers(), 55 + 6) << "the new flowers come too";
  EXPECT_TRUE(HasTip());
  ASSERT_TRUE(game.Until([] { return Game::Read("UI Root/" + newLevelWindow + "/Root/Star/Text") == "4"; }));
  EXPECT_FALSE(HasTip()) << "it covers the window";
  ASSERT_TRUE(game.Celebrate());
  EXPECT_TRUE(game.Leave());  // compares the data, so the server has accepted both harvests
}

// The player may sow the new flower before the window comes, and mustn't pay for it.
TEST_F(LevelStory, GivesThePresentsAtOnce)
{
  constexpr int lavender = 40010004;
  ASSERT_TRUE(LogInWith(3, 4));
  const int before = Gems();
  ASSERT_TRUE(CutTulips());
  ASSERT_TRUE(game.Tap(Grid(48, 54)));
  ASSERT_TRUE(game.Sees("PlantUI"));
  const Ref<Object> seed = Sight::Picture("UI Root/PlantUI/Menu/Frame/List", lavender);
  ASSERT_TRUE(seed);
  ASSERT_TRUE(game.Swipe({seed->parent(), Grid(48, 54)}));
  EXPECT_EQ(Owned(lavender), 2);
  const auto counter = [] { return Game::Read("UI Root/GameMainUI/TopLeftAnchor/Gems/Count"); };
  EXPECT_EQ(counter(), std::to_string(before + 5));
  ASSERT_TRUE(game.Celebrate());
  game.Rest(5);
  EXPECT_EQ(Gems(), before + 5);
  EXPECT_EQ(counter(), std::to_string(before + 5));
}

// The player leaves the town, or the device goes off, while a finger still holds the scissors.
TEST_F(LevelStory, GivesThePresentsOnceWhereverThePlayerGoes)
{
  constexpr int neighbour = 1001;
  const auto isIn = [&](GameMode town) {
    return game.Until(
        [=] { return DataManager::Instance()->Mode() == town && RequestPacker::CanSendPacket; });
  };
  const std::pair<const char*, std::function<bool()>> ways[] = {
      {"to the login",
       [&] {
         DataManager::Instance()->ReturnBackToLogin("", "", false);
         const bool isThere = game.Until(Game::IsLoginOpen);
         game.Lift();
         return isThere && game.LogIn("Robin");
       }},
      {"out of the game",
       [&] {
         game.Restart();
         return game.LogIn("Robin");
       }},
      {"to a neighbour", [&] {
         DataManager::Instance()->EnterVisit(neighbour, 0);
         if (!isIn(GameMode::Other)) return false;
         game.Lift();
         game.Rest(1);
         DataManager::Instance()->ExitVisit();
         return isIn(GameMode::Self);
       }}};
  for (const auto& [name, leave] : ways) {
    SCOPED_TRACE(name);
    ASSERT_TRUE(LogInWith(3, 5));
    const int before = Gems();
    ASSERT_TRUE(game.Tap(tulip));
    ASSERT_TRUE(game.Press("UI Root/PlantUI/Scissors/Scissor"));
    ASSERT_TRUE(game.MoveTo(Grid(48, 54)));
    ASSERT_TRUE(game.Until([] { return Level() == 5; }));
    game.Rest(3);  // until the server has the harvest
    EXPECT_EQ(Gems(), before);
    ASSERT_TRUE(leave());
    game.Rest(1);
    EXPECT_EQ(Gems(), before + 10);
    EXPECT_EQ(game.Read("UI Root/GameMainUI/TopLeftAnchor/Gems/Count"), std::to_string(before + 10));
    ASSERT_TRUE(game.Leave());  // compares all other presents
  }
}

// The player reaches two levels in one sweep. The gems of both fly to their counter together.
TEST_F(LevelStory, GivesThePresentsOfTwoLevelsTogether)
{
  ASSERT_TRUE(LogInWith(3, 4));
  game.exceptions = {""};  // the server doesn't know the second level
  const int before = Gems();
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Press("UI Root/PlantUI/Scissors/Scissor"));
  ASSERT_TRUE(game.MoveTo(Grid(48, 54)));
  ASSERT_TRUE(game.Until([] { return Level() == 4; }));
  UserDataManager* const user = UserDataManager::Instance();
  const int enough = user->GetMaxExp(5);
  server.Change("Robin", Json::Object({{"profile", Json::Object({{"level", 5}, {"exp", enough}})}}));
  user->AddUserExp(enough - user->user->exp, false);
  game.Lift();
  game.Rest(1);
  EXPECT_EQ(Gems(), before + 10);
  EXPECT_EQ(game.Read("UI Root/GameMainUI/TopLeftAnchor/Gems/Count"), std::to_string(before + 10));
  EXPECT_TRUE(game.Celebrate());
  game.Rest(5);
  EXPECT_EQ(Gems(), before + 10);
}

TEST_F(LevelStory, ComesAgainWhenNobodySawIt)
{
  ASSERT_TRUE(LogInWith(3, 4));
  ASSERT_TRUE(CutTulips());
  ASSERT_TRUE(game.Sees(newLevelWindow));
  KelEngine::UI::UIModule::Instance()->CloseWindow(newLevelWindow);
  game.Rest(0.1);
  ASSERT_TRUE(game.Celebrate());
  game.Rest(4);
  EXPECT_TRUE(game.Misses(newLevelWindow));
  EXPECT_TRUE(game.Leave());  // compares the data, so the rewards were given once
}

TEST_F(LevelStory, ShowsLevelsOneAfterAnother)
{
  ASSERT_TRUE(LogInWith(3, 4));
  game.exceptions = {""};  // the server doesn't know the second level
  ASSERT_TRUE(CutTulips());
  ASSERT_TRUE(game.Until([] { return Game::Read("UI Root/" + newLevelWindow + "/Root/Star/Text") == "4"; }));
  UserDataManager* const user = UserDataManager::Instance();
  const int enough = user->GetMaxExp(5);
  server.Change("Robin", Json::Object({{"profile", Json::Object({{"level", 5}, {"exp", enough}})}}));
  user->AddUserExp(enough - user->user->exp, false);
  EXPECT_EQ(Level(), 5);
  game.Rest(1);
  EXPECT_EQ(Game::Read("UI Root/" + newLevelWindow + "/Root/Star/Text"), "4");
  ASSERT_TRUE(game.Tap("UI Root/" + newLevelWindow + "/Root/Frame/Ok"));
  ASSERT_TRUE(game.Until([] { return Game::Read("UI Root/" + newLevelWindow + "/Root/Star/Text") == "5"; }));
  ASSERT_TRUE(game.Celebrate());
  game.Rest(4);
  EXPECT_TRUE(game.Misses(newLevelWindow));
}

// The next level comes before the player has seen the window for the first order.
TEST_F(LevelStory, KeepsTheWindowsThatWait)
{
  const std::string order = "FirstOrderCompletePanel";
  ASSERT_TRUE(LogInWith(3, 4));
  game.exceptions = {""};  // the server doesn't know the second level
  ASSERT_TRUE(CutTulips());
  PopupProxy::Instance()->AddPopUpPanel(order, PopupPriority::UserLevelUp);
  UserDataManager* const user = UserDataManager::Instance();
  const int enough = user->GetMaxExp(5);
  server.Change("Robin", Json::Object({{"profile", Json::Object({{"level", 5}, {"exp", enough}})}}));
  user->AddUserExp(enough - user->user->exp, false);
  ASSERT_TRUE(game.Celebrate());
  EXPECT_TRUE(game.Sees(order));
}

// The tap that closes the window must not also reach the bed behind its button.
TEST_F(LevelStory, ClosesWithoutTouchingTheTown)
{
  const Grid ripe(52, 54);
  ASSERT_TRUE(LogInWith(1, 2));
  ASSERT_TRUE(game.Tap(tulip));
  ASSERT_TRUE(game.Drag({"UI Root/PlantUI/Scissors/Scissor", Grid(48, 54)}));
  ASSERT_TRUE(game.Sees(newLevelWindow));
  const std::string ok = "UI Root/" + newLevelWindow + "/Root/Frame/Ok";
  ASSERT_TRUE(game.Until([&] { return !Game::Read(ok).empty(); }));
  game.Rest(1);
  const auto button = Scene::Find(ok);
  const Vec2 place = Camera::For(*button)->WorldToScreen(button->position()).xy();
  Focus::I->SetPosition(Focus::I->object()->position() + Vec3((ripe + Grid(1, 1)).Position()) -
                        Vec3(MapCtrller::I->ScreenToWorldPoint(place)));
  game.Rest(0.1);
  const Grid behind = MapCtrller::I->ScreenPosToGrid(place);
  ASSERT_TRUE(ripe <= behind && behind <= ripe + Grid(1, 1)) << behind.ToString();
  ASSERT_TRUE(game.Tap(ok));
  ASSERT_TRUE(game.Misses(newLevelWindow));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("level closed over a bed"));
  EXPECT_TRUE(game.Misses("PlantUI"));
}

// In other towns the server gives the rewards too, but the player hears of the new levels only at home.
TEST_F(LevelStory, CelebratesAtHomeWhatWasReachedElsewhere)
{
  constexpr int neighbour = 1001;
  const auto isIn = [&](GameMode town) {
    return game.Until(
        [=] { return DataManager::Instance()->Mode() == town && RequestPacker::CanSendPacket; });
  };
  const auto visit = [&](const Grid& harvested) {
    DataManager::Instance()->EnterVisit(neighbour, 0);
    if (!isIn(GameMode::Other)) return false;
    std::make_shared<PlantHarvestReq>(AppData::USER_ID, harvested, ServerTime::Now())->Do();
    game.Rest(1);
    return true;
  };
  ASSERT_TRUE(LogInWith(3, 5));
  ASSERT_TRUE(visit({48, 54}));
  EXPECT_TRUE(game.Misses(newLevelWindow));
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(isIn(GameMode::Self));
  const int axes = Owned(axe);
  EXPECT_EQ(Level(), 5);
  ASSERT_TRUE(game.Until([] { return Game::Read("UI Root/" + newLevelWindow + "/Root/Star/Text") == "5"; }));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("level from another town"));
  ASSERT_TRUE(game.Celebrate());
  game.Rest(4);
  EXPECT_EQ(Owned(axe), axes) << "the player had the reward already";

  ASSERT_TRUE(visit({50, 54}));
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(isIn(GameMode::Self));
  game.Rest(5);
  EXPECT_TRUE(game.Misses(newLevelWindow)) << "there is no new level";
  ASSERT_TRUE(game.Leave());  // compares the data
  ASSERT_TRUE(game.LogIn("Ben", {.level = 8}));
  game.Rest(5);
  EXPECT_TRUE(game.Misses(newLevelWindow)) << "it was another player";
}

// If the player leaves during the celebration, the rewards are there after the next login.
TEST_F(LevelStory, IsOverWithTheTown)
{
  ASSERT_TRUE(LogInWith(3, 4));
  ASSERT_TRUE(CutTulips());
  ASSERT_TRUE(game.Sees(newLevelWindow));
  game.exceptions = {""};
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Level(), 4);
  game.Rest(5);
  EXPECT_TRUE(game.Misses(newLevelWindow));
  EXPECT_TRUE(game.Tap(Grid(48, 54)));
  EXPECT_TRUE(game.Sees("PlantUI"));
}

}  // namespace
