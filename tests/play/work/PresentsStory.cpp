// The daily presents, and Olive's presents for the first week.

#include <gtest/gtest.h>

#include <array>

#include "engine/windows/UIModule.h"
#include "events/presents/ActivityManager.h"
#include "events/presents/ActivityNPC.h"
#include "events/presents/ActivityProxy.h"
#include "net/AppData.h"
#include "platform/device/Preferences.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;
constexpr int day = 86400;
const std::string button = "UI Root/GameMainUI/TopRightAnchor/ActivityButton";
const std::string days = "UI Root/SignInPanel/CenterAnchor/Sign in/DayGridList/children_";
const std::string week = "UI Root/ActivitySignPanel/Frame/List/View/Grid/Day";

REGISTER Books::Page<ActivityProxy>("presents", [] {
  const auto entry = ActivityProxy::Instance()->GetActivityData(ActivityType::Signin);
  int taken = 0;
  for (const auto& one : entry->signIn->days) taken += one->bSigned;
  return Vo::IntMap{{"taken", taken}, {"times", entry->signIn->totalSignedDays}};
});

class PresentsStory : public Play {
 protected:
  ~PresentsStory() override { Player::isCurious = false; }

  Player::Result OpenWeek()
  {
    const auto olive = [] { return ActivityManager::Instance()->GetNPC(GEType::Sign); };
    if (!game.Until([&] { return bool(olive()); })) return testing::AssertionFailure() << "Olive isn't there";
    const Ref<Object> bubble = olive()->Bubble;
    return game.Tap(bubble->activeSelf() ? bubble : olive()->object());
  }
  // Robin cuts her tulips, and the experience for them brings new levels.
  Player::Result Rise()
  {
    Player::isCurious = false;  // she closes the present of the day
    if (const auto result = game.Tap(tulip); !result) return result;
    const auto result = game.Drag({"UI Root/PlantUI/Scissors/Scissor", Grid(48, 54), Grid(52, 54)});
    Player::isCurious = true;  // she doesn't close what the visitors offer
    return result ? game.Celebrate() : result;
  }
  bool IsWaiting() const { return ActivityProxy::Instance()->loginHintState(); }
};

// The game stays open all the time.
TEST_F(PresentsStory, TakesOneADayAndMissesOne)
{
  Player::isCurious = true;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{coins, 0}}}));
  // The window opens automatically, but only once a day.
  const bool isOpen = KelEngine::UI::UIModule::Instance()->IsOpen("SignInPanel");
  ASSERT_TRUE(isOpen || game.Tap(button));
  for (int i = 1; i <= 8; i++) {
    const std::string cell = days + std::to_string(i);
    ASSERT_TRUE(game.Tap(cell)) << i;
    ASSERT_TRUE(game.Until([&] { return !IsWaiting(); })) << i;
    ASSERT_TRUE(game.Tap(cell));  // a second tap gives nothing
    EXPECT_TRUE(game.TakePicture("presents " + std::to_string(i)));
    game.Pass(i == 3 ? 2 * day : day);
    EXPECT_TRUE(IsWaiting()) << i;
  }
  EXPECT_EQ(Coins(), 60 + 200);
}

// Ben plays on the same device in between. Then Robin plays on another one, where she hasn't seen the news.
TEST_F(PresentsStory, OpensOnlyWithSomethingNew)
{
  Player::isCurious = true;
  for (const char* player : {"Robin", "Ben"}) server.Begin(player, {.level = 4});
  std::string title;
  const auto opens = [&](const char* player) {
    EXPECT_TRUE(game.LogIn(player));
    game.Rest(3);
    const bool isOpen = KelEngine::UI::UIModule::Instance()->IsOpen("SignInPanel");
    if (isOpen) title = game.Read("UI Root/SignInPanel/CenterAnchor/CommonBackground/Title");
    if (IsWaiting()) {
      EXPECT_TRUE(game.Tap(days + "1"));
      EXPECT_TRUE(game.Until([&] { return !IsWaiting(); }));
    }
    EXPECT_TRUE(game.Leave());
    return isOpen;
  };
  game.Restart();
  EXPECT_TRUE(opens("Robin"));
  EXPECT_TRUE(opens("Ben"));
  EXPECT_EQ(title, "Daily gift");
  game.Restart();
  EXPECT_FALSE(opens("Robin"));
  Preferences::Delete("seenNoticeTime" + std::to_string(AppData::USER_ID));
  Preferences::Save();
  game.Restart();
  EXPECT_TRUE(opens("Robin"));
  EXPECT_EQ(title, "News");
}

// In the store only one finger counts, as in other windows.
TEST_F(PresentsStory, LeadsToTheStore)
{
  const std::string presents = "UI Root/SignInPanel/CenterAnchor/";
  Player::isCurious = true;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4}));
  KelEngine::UI::UIModule::Instance()->CloseAllWindows(false);
  ASSERT_TRUE(game.Tap(button));
  ASSERT_TRUE(game.Tap(presents + "Icons/View/Lines/line2/Tab"));
  ASSERT_TRUE(game.Tap(presents + "RechargeRewards/Shop"));
  ASSERT_TRUE(game.Sees("RechargePanel"));
  EXPECT_FALSE(Input::multiTouch);
}

TEST_F(PresentsStory, OpensAlsoWithoutNews)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4}));
  server.Refuse(20001, {.call = "game.notice", .times = 1});
  ASSERT_TRUE(game.Tap(button));
  EXPECT_TRUE(game.Sees("SignInPanel"));
}

// The answer comes when Robin has looked at her presents and closed them.
TEST_F(PresentsStory, OpensOnceWhenTheNewsAreLate)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4}));
  server.Delay(8, {.call = "game.notice", .times = 1});
  ASSERT_TRUE(game.Tap(button));
  game.Rest(4);
  EXPECT_TRUE(KelEngine::UI::UIModule::Instance()->IsOpen("SignInPanel"));
  KelEngine::UI::UIModule::Instance()->CloseWindow("SignInPanel");
  game.Rest(6);
  EXPECT_FALSE(KelEngine::UI::UIModule::Instance()->IsOpen("SignInPanel"));
}

// Robin misses a day, and can still take its present later. After the last day Olive leaves the town.
TEST_F(PresentsStory, TakesAllOfOlivesWeek)
{
  constexpr std::array pauses{day, 2 * day, 0, day, day, day, day};
  ASSERT_TRUE(game.LogIn("Robin", {.level = 3}));
  auto* const events = ActivityManager::Instance();
  for (int i = 1; i <= 7; i++) {
    ASSERT_TRUE(OpenWeek()) << i;
    ASSERT_TRUE(game.Tap(week + std::to_string(i) + "/button/state2/Take")) << i;
    ASSERT_TRUE(game.Until([&] { return events->IsSigned(i); })) << i;
    EXPECT_TRUE(game.TakePicture("week " + std::to_string(i)));
    ASSERT_TRUE(game.Tap("UI Root/ActivitySignPanel/Frame/Close"));
    game.Pass(pauses[i - 1]);
  }
  game.Rest(2);
  EXPECT_FALSE(events->GetNPC(GEType::Sign));
}

// Olive comes when Robin reaches level 3. A later level doesn't begin the week again.
TEST_F(PresentsStory, BeginsOlivesWeekWithTheNewLevel)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 2, .almostLevel = 3, .items = {{tulip, 0}}}));
  EXPECT_FALSE(ActivityManager::Instance()->GetNPC(GEType::Sign));
  ASSERT_TRUE(Rise());
  ASSERT_TRUE(game.Sees("ActivitySignPanel"));
  ASSERT_TRUE(game.Tap("UI Root/ActivitySignPanel/Frame/Close"));
  game.Pass(day);
  ActivityManager::Instance()->OnUserLevelUp();
  const int before = Owned(sunflower);
  ASSERT_TRUE(OpenWeek());
  ASSERT_TRUE(game.Tap(week + "2/button/state2/Take"));
  EXPECT_TRUE(game.Until([&] { return Owned(sunflower) == before + 5; }));
}

// The level in between has a visitor too.
TEST_F(PresentsStory, MeetsTheVisitorAlsoWhenTwoLevelsComeTogether)
{
  const struct {
    int level;
    GEType visitor;
    std::string window;
  } cases[] = {{2, GEType::Sign, "ActivitySignPanel"},
               {5, GEType::LevelGiftPack, "ActivityLevelGiftPackPanel"}};
  for (const auto& [level, visitor, window] : cases) {
    ASSERT_TRUE(game.LogIn("Robin", {.level = level, .almostLevel = level + 2}));
    ASSERT_TRUE(Rise());
    EXPECT_TRUE(game.Sees(window));
    EXPECT_TRUE(ActivityManager::Instance()->GetNPC(visitor)) << window;
    ASSERT_TRUE(game.Leave());
  }
}

// After the login the server tells late which events there are. Meanwhile Robin reaches two new levels.
TEST_F(PresentsStory, MeetsTheVisitorAlsoOnASlowLine)
{
  server.Begin("Robin", {.level = 5, .almostLevel = 7});
  server.Delay(9, {.call = "activity.getActivityLibInfo", .times = 1});
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(Rise());
  EXPECT_TRUE(game.Until([] { return !!ActivityManager::Instance()->GetNPC(GEType::LevelGiftPack); }));
}

// After the login the server tells late since when Olive has been there. Meanwhile Robin reaches a new level.
TEST_F(PresentsStory, BeginsOlivesWeekOnlyOnce)
{
  server.Begin("Robin", {.level = 4, .almostLevel = 5});
  server.Delay(20, {.call = "activity.getLoginInfo", .times = 1});
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(Rise());
  game.Rest(2);
  EXPECT_TRUE(game.Misses("ActivitySignPanel"));
}

// Robin closes the window and opens it again before the server has answered.
TEST_F(PresentsStory, GivesOlivesPresentAlsoWhenTheAnswerIsLate)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 3, .items = {{coins, 0}}}));
  ASSERT_TRUE(OpenWeek());
  server.Delay(4, {.call = "activity.getLoginRewards", .times = 1});
  ASSERT_TRUE(game.Tap(week + "1/button/state2/Take"));
  ASSERT_TRUE(game.Tap("UI Root/ActivitySignPanel/Frame/Close"));
  ASSERT_TRUE(OpenWeek());
  ASSERT_TRUE(game.Until([] { return Coins() == 100; }));
  EXPECT_TRUE(ActivityManager::Instance()->IsSigned(1));
  EXPECT_TRUE(Scene::Find(week + "1/button/state3")->activeInScene());
}

}  // namespace
