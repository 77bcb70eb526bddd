// From level 1 to 12, and the travels after that.

#include <gtest/gtest.h>

#include <set>

#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "config/data/player.h"
#include "core/time/ServerTime.h"
#include "engine/messages/WhyNot.h"
#include "engine/windows/UIController.h"
#include "engine/windows/UIModule.h"
#include "farm/FlowerCtrller.h"
#include "gallery/Finger.h"
#include "items/town/UserDataManager.h"
#include "missions/AchievementProxy.h"
#include "missions/StoryProxy.h"
#include "missions/TouristCenterUI.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"

namespace {

using namespace Ids;
using KelEngine::UI::UIModule;
// The card in the first line of the list, which is the travel to the coast in these tests.
const std::string card = "UI Root/StoryPanel/Office/Frame/List/View/Lines/line0/Card";
// The corners of six neighbouring beds, in an order that goes along one row and back along the
// other, so a swipe moves from each bed to the next.
const std::vector<Grid> beds = {{48, 54}, {50, 54}, {52, 54}, {52, 56}, {50, 56}, {48, 56}};

// Notes the name of each window that opens, and has helpers that change the game and the server
// together. If only one side changed, the two would disagree about experience or time.
class JourneyStory : public Play {
 protected:
  void SetUp() override { UIModule::OnOpenEvent += remember; }
  // The event outlives the test, so the listener must be taken off again. Both lines use the same
  // delegate, so what is removed is what was added.
  void TearDown() override { UIModule::OnOpenEvent -= remember; }

  const Delegate<void(KelEngine::UI::UIController*)> remember = [](KelEngine::UI::UIController* window) {
    opened.push_back(window->object()->name);
  };
  // Returns the names noted so far and empties the list. The list is static and survives from test
  // to test, so call this before the step whose windows you want to see.
  static std::vector<std::string> TakeOpened() { return std::exchange(opened, {}); }
  static inline std::vector<std::string> opened;

  // Sets the experience almost to the next level, in the game and on the server.
  void WorkUntilAlmost(int level)
  {
    // The minute gives the flowers that were just sown time to grow before they are cut.
    game.Pass(60);
    // One point below the level, so the next flower that is cut raises the player by one level and
    // no more.
    const int experience = ConfigManager::Find(&Module_profile_levelConfig::level, level)->exp - 1;
    server.Change("Robin", Json::Object({{"profile", Json::Object({{"exp", experience}})}}));
    UserDataManager::Instance()->user->exp = experience;
  }
  // Ends the time of the travel to the coast, in the game and on the server.
  void LetTimeRunOut()
  {
    // An end time of 1 is long past on any clock.
    const Json over = Json::Object({{"storyEndTime", 1}});
    server.Change("Robin", Json::Object({{"storyList", Json::Object({{std::to_string(coast), over}})}}));
    StoryProxy::Instance()->GetStoryData(coast)->storyEndTime = 1;
  }
  // Taps the first bed, which opens the tools, and then swipes from the tool over all the beds.
  // The list of beds mustn't be empty, because way[1] is the first of them.
  Player::Result Use(const std::string& tool, const std::vector<Grid>& at)
  {
    std::vector<Target> way{"UI Root/PlantUI/" + tool};
    // Adding (1, 1) moves from the corner of a bed to its middle, so {48, 54} becomes {49, 55}.
    for (const Grid& bed : at) way.push_back(bed + Grid(1, 1));
    if (const auto result = game.Tap(way[1]); !result) return result;
    return game.Swipe(way);
  }
};

TEST_F(JourneyStory, RisesToTheTwelfthLevelOneByOne)
{
  constexpr int goal = 12;
  server.Begin("Robin", {.items = {{tulip, 4}, {daisy, 3}}});
  Caller::EnlargeCellar(server, "Robin");  // new levels bring flowers, which need room
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(game.Sees("GameMainUI"));
  // Gives the first bed with a flower in it, grown or not, or the end if all are empty. The caller
  // must sow before it uses the result.
  const auto ripe = [] {
    return std::find_if(beds.begin(), beds.end(), [](const Grid& bed) { return FlowerCtrller::At(bed); });
  };
  for (int level = 2; level <= goal; level++) {
    // Each level cuts one flower, so one sowing of six beds lasts for six levels.
    if (ripe() == beds.end()) {
      ASSERT_TRUE(Use("Menu/Frame/List/Seed1", beds));
    }
    WorkUntilAlmost(level);
    // Forgets the windows that sowing opened, so that only those of this cut are compared.
    TakeOpened();
    ASSERT_TRUE(Use("Scissors/Scissor", {*ripe()}));
    ASSERT_TRUE(game.Sees("UserLevelUpRewardUI"));
    ASSERT_TRUE(game.Celebrate());
    EXPECT_EQ(UserDataManager::Instance()->user->level, level);
    game.Rest(1);
    // A multiset ignores the order of the windows but notices one that opens twice or one that
    // nobody expected.
    std::multiset<std::string> expected{"PlantUI", "UserLevelUpRewardUI"};
    const auto isNewFlower = [=](const auto& item) { return item.isHandbook && item.unlockLv == level; };
    // One panel is expected however many flowers the level brings.
    if (ConfigManager::Find<Module_item_defConfig>(isNewFlower)) expected.insert("TheNewFlowerPanel");
    if (level == 3) expected.insert("ActivitySignPanel");
    if (level == 6) expected.insert("ActivityLevelGiftPackPanel");
    const auto seen = TakeOpened();
    EXPECT_EQ(std::multiset<std::string>(seen.begin(), seen.end()), expected) << level;
  }
  EXPECT_TRUE(game.TakePicture("level 12"));
}

// Some answers are lost, and the player taps again and again.
TEST_F(JourneyStory, RewardsEachKindOfAchievementOnce)
{
  const std::vector<int> rewards = {2, 5, 5, 3, 3, 3, 3, 5, 3, 5};  // gems
  Json missions = Json::Object();
  int id = 95010001;
  // Builds ten finished achievements with the ids 95010001 to 95010010. The key of the progress is
  // the id with a 1 after it, such as 950100011 for the first.
  for (const int reward : rewards) {
    const std::string key = std::to_string(id);
    missions[key] = Json::Object({{"userId", 1},
                                  {"missionId", id++},
                                  {"conditionsProgress", Json::Object({{key + "1", 300}})},
                                  {"drop", Json::Object({{"721010000001", reward}})}});
  }
  ASSERT_TRUE(game.LogIn("Robin", {.level = 12, .records = Json::Object({{"missionList", missions}})}));
  const int before = Gems(), deedsBefore = Owned(deed);
  ASSERT_TRUE(game.Tap(trophies));
  ASSERT_TRUE(game.Sees("AchievementPanel"));
  const auto claimed = [] { return AchievementProxy::Instance()->CompletedNum(); };
  while (claimed() < static_cast<int>(rewards.size())) {
    const int old = claimed();
    // Loses the answer when 0, 3, 6 or 9 are claimed, so four of the ten claims have to get
    // through without it.
    if (old % 3 == 0) server.Lose({.call = "story.finishAchievement", .times = 1});
    // Always the first line: a claimed achievement has to make room there for the next one, or the
    // loop can't go on.
    const std::string take = "UI Root/AchievementPanel/Frame/List/View/Lines/line0/Row/Reached/Take";
    ASSERT_TRUE(game.Tap(take));
    // The second tap comes at once and isn't checked, since the button may already be gone. It
    // mustn't bring a second reward.
    Finger::Tap(take);
    ASSERT_TRUE(game.Until([&] { return claimed() > old; }));
  }
  game.Rest(1);
  // The ten rewards add up to 37 and the scores to 80, so the gems rise by 117.
  EXPECT_EQ(Gems(), before + 37 + 10 + 20 + 50);  // for the achievements, and for the scores 30, 60 and 100
  EXPECT_EQ(Owned(deed), deedsBefore + 3);
  EXPECT_TRUE(game.TakePicture("achievements all claimed"));
}

// There are five tickets. The first travel is free, and each later one needs a ticket. Without a ticket the
// player buys one.
TEST_F(JourneyStory, TravelsWithATicketAndBuysTheOneThatIsMissing)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9, .items = {{gems, 100}}}));
  // Holds the number of tickets back, so that the office can be seen before it knows them.
  server.Delay(4, {.call = "StoryGetTicketInfo"});
  ASSERT_TRUE(game.Tap(office));
  ASSERT_TRUE(game.Sees("StoryPanel"));
  game.Rest(2);
  const auto number = Scene::FindComponents<TouristCenterUI>().front()->countInfoTxt;
  EXPECT_NE(number->text(), "0/5") << "the answer hasn't come yet";
  server.Behave();
  const auto tickets = [] { return StoryProxy::Instance()->AirTicketCount(); };
  ASSERT_TRUE(game.Until([&] { return tickets() == 5; }));
  EXPECT_EQ(number->text(), "5/5");
  // The number expected after each departure: the first is free and leaves 5, and the sixth takes
  // the last ticket.
  for (int left : {5, 4, 3, 2, 1, 0}) {
    ASSERT_TRUE(game.Tap(card));
    ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Departure/Frame/Go"));
    ASSERT_TRUE(game.Sees("StoryDetailPanel"));
    EXPECT_EQ(tickets(), left);
    ASSERT_TRUE(game.Tap("UI Root/StoryDetailPanel/Frame/Close"));
    ASSERT_TRUE(game.Misses("StoryDetailPanel"));
    // Ends this travel, so that the next round begins a new one.
    LetTimeRunOut();
  }
  const int before = Gems();
  ASSERT_TRUE(game.Tap(card));
  EXPECT_TRUE(game.TakePicture("travel without a ticket"));
  // The purchase must still count, and only once: 8 gems are gone, and the departure uses the new
  // ticket, which leaves 0.
  server.Lose({.call = "story.buyPlaneTicket", .times = 1});
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Departure/Frame/Go"));
  ASSERT_TRUE(game.Sees("StoryDetailPanel"));
  EXPECT_EQ(tickets(), 0);
  EXPECT_EQ(Gems(), before - 8);
  ASSERT_TRUE(game.Tap("UI Root/StoryDetailPanel/Frame/Close"));

  // Buys several tickets at once, and looks at the special rewards.
  ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Office/Frame/Tickets/More"));
  // The number starts at 1, so one tap makes it 2. Together with the single ticket from before
  // that is three tickets at 8 gems.
  ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Buy/Frame/Number/AddButton"));
  EXPECT_TRUE(game.TakePicture("travel tickets"));
  ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Buy/Frame/Buy"));
  ASSERT_TRUE(game.Until([&] { return tickets() == 2; }));
  EXPECT_EQ(Gems(), before - 3 * 8);

  // There is room for three more. While Robin chooses, one comes back, and later all.
  const std::string shop = "UI Root/StoryPanel/Buy/Frame/";
  ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Office/Frame/Tickets/More"));
  // With 2 of 5 tickets there is room for 3, and two taps choose them all for 24 gems.
  for (int i = 0; i < 2; i++) ASSERT_TRUE(game.Tap(shop + "Number/AddButton"));
  EXPECT_EQ(Game::Read(shop + "Buy/Price/Count"), "24");
  // A ticket comes back every four hours. With 3 tickets there is room for only 2, so the number
  // chosen must shrink and the price fall to 16.
  game.Pass(4 * 3600);
  ASSERT_TRUE(game.Until([&] { return tickets() == 3; }));
  EXPECT_EQ(Game::Read(shop + "Buy/Price/Count"), "16");
  // Eight hours bring the last two. With nothing left to buy, the dialog must close by itself.
  game.Pass(8 * 3600);
  ASSERT_TRUE(game.Until([&] { return tickets() == 5; }));
  EXPECT_FALSE(Scene::Find("UI Root/StoryPanel/Buy")->activeInScene());
  ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Office/Frame/Finds"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("travel finds"));
}

// The player has tickets, but the answer that tells of them comes late.
TEST_F(JourneyStory, SellsNoTicketBeforeItKnowsTheirNumber)
{
  // A travel that is already over, so the next one isn't the free first one and needs a ticket.
  const Json over = Json::Object({{"userId", 1}, {"storyId", coast}, {"storyEndTime", 1}});
  const Json records = Json::Object({{"storyList", Json::Object({{std::to_string(coast), over}})}});
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9, .records = records}));
  // The proxy may still hold a number from before, and then the card would have no reason to wait.
  StoryProxy::Instance()->SetAirTicketCount(0);
  server.Delay(6, {.call = "StoryGetTicketInfo"});
  ASSERT_TRUE(game.Tap(office));
  ASSERT_TRUE(game.Sees("StoryPanel"));
  game.Rest(4);
  // The answer takes 6 seconds and only about 4 have passed. The card must ask for patience and
  // not offer to sell a ticket, though the count reads 0.
  EXPECT_EQ(game.AskWhy(card), "One moment…");
  ASSERT_TRUE(game.Until([] { return StoryProxy::Instance()->AirTicketCount() == 5; }));
  ASSERT_TRUE(game.Tap(card));
  EXPECT_TRUE(Scene::Find("UI Root/StoryPanel/Departure")->activeInScene());
}

// The travel to Snow Station opens after the first travel to Lantern Valley.
TEST_F(JourneyStory, TellsWhyThePlaceAfterThisTravelIsLocked)
{
  const auto place = [](int line) {
    return "UI Root/StoryPanel/Office/Frame/List/View/Lines/line" + std::to_string(line) + "/Card";
  };
  ASSERT_TRUE(game.LogIn("Robin", {.level = 14}));
  ASSERT_TRUE(game.Tap(office));
  game.Rest(1);
  EXPECT_EQ(game.AskWhy(place(2)), "First travel to Lantern Valley");
  ASSERT_TRUE(game.Tap(place(1)));
  ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Departure/Frame/Go"));
  ASSERT_TRUE(game.Tap("UI Root/StoryDetailPanel/Frame/Close"));
  game.Rest(1);
  // The travel has begun but isn't over, so the reason must change from the one given before it.
  EXPECT_EQ(game.AskWhy(place(2)), "Opens when you are back from Lantern Valley");
}

// A dialog over the travel office stays when the player taps twice. Escape closes the dialog, then the
// office.
TEST_F(JourneyStory, LeavesOneThingAtATime)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9}));
  ASSERT_TRUE(game.Tap(office));
  ASSERT_TRUE(game.Sees("StoryPanel"));
  game.Rest(1);
  const auto isOpen = [](const char* dialog) {
    return Scene::Find(std::string("UI Root/StoryPanel/") + dialog)->activeInScene();
  };
  // The point is found once, before the dialog opens, so the second tap lands on the same spot
  // even when the dialog covers the card.
  const Vec2 there = *Finger::Find(*Scene::Find(card)).point;
  for (int i = 0; i < 2; i++) {
    Finger::Tap(there);
    game.Rest(0.125);
  }
  game.Rest(1);
  // The second tap fell beside or on the new dialog and mustn't have closed it.
  EXPECT_TRUE(isOpen("Departure"));
  Input::PressKey("Escape");
  game.Rest(0.5);
  EXPECT_FALSE(isOpen("Departure"));
  EXPECT_TRUE(game.Sees("StoryPanel"));
  Input::PressKey("Escape");
  EXPECT_TRUE(game.Misses("StoryPanel"));
}

// Opens a task of the travel just before the end and stays there while the time runs out. Its
// buttons must then say why they can't be used, and no gems may be spent.
TEST_F(JourneyStory, SellsNothingWhenTheTimeIsUp)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9, .items = {{gems, 100}}}));
  ASSERT_TRUE(game.Tap(office));
  ASSERT_TRUE(game.Tap(card));
  ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Departure/Frame/Go"));
  ASSERT_TRUE(game.Tap("UI Root/StoryDetailPanel/Frame/Way/View/Lines/line0/Stop"));
  ASSERT_TRUE(game.Sees("StoryMissionPanel"));
  const std::string panel = "UI Root/StoryMissionPanel/Frame/";
  const auto end = StoryProxy::Instance()->GetStoryData(coast)->storyEndTime;
  // Jumps to two seconds before the end. The remaining time is played step by step, so the panel
  // is seen going through the change while it is open.
  game.Pass(end - server.time() - 2);
  // The buttons change in the second in which the server begins to refuse.
  while (ServerTime::Now() <= end) Scene::Step();
  // One more step lets the buttons follow the clock, which has only just passed the end.
  Scene::Step();
  // The button carries the key of the reason, while AskWhy gives the words that the player reads.
  EXPECT_EQ(WhyNot::Of(*Scene::Find(panel + "Finish")), "common_hint_timeover");
  EXPECT_EQ(game.AskWhy(panel + "Conditions/children_1/Buy"), "Time is up");
  EXPECT_EQ(game.AskWhy(panel + "Finish"), "Time is up");
  EXPECT_TRUE(game.TakePicture("travel too late"));
  EXPECT_EQ(Gems(), 100);
}

// When the request for the number is refused, the number stays unknown. The player must still be
// able to open the shop and not wait forever.
TEST_F(JourneyStory, SellsTicketsWhenNobodyTellsTheirNumber)
{
  const Json over = Json::Object({{"userId", 1}, {"storyId", coast}, {"storyEndTime", 1}});
  const Json records = Json::Object({{"storyList", Json::Object({{std::to_string(coast), over}})}});
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9, .records = records}));
  // Together with the count of 0 this removes what earlier answers left behind, so the office has
  // nothing to go by.
  StoryProxy::Instance()->lastRecoverTime = 0;
  StoryProxy::Instance()->SetAirTicketCount(0);
  server.Refuse(20001, {.call = "StoryGetTicketInfo"});
  ASSERT_TRUE(game.Tap(office));
  ASSERT_TRUE(game.Sees("StoryPanel"));
  game.Rest(4);
  Input::PressKey("Escape");  // closes the server's answer
  game.Rest(0.5);
  // This is the office's own button for buying, so the check doesn't depend on the card.
  ASSERT_TRUE(game.Tap(Scene::FindComponent<TouristCenterUI>()->buyBtn));
  EXPECT_TRUE(Scene::Find("UI Root/StoryPanel/Buy")->activeInScene());
}

}  // namespace
