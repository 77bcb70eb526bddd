// Rankings and the newspaper, as a player sees them over some days.

#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "core/news/Messenger.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/messages/WhyNot.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "farm/FlowerCtrller.h"
#include "hud/GameMainUI.h"
#include "map/ground/MapCtrller.h"
#include "net/RequestPacker.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "rank/newspaper/RankJournalProxy.h"
#include "rank/newspaper/RankJournalUI.h"
#include "rank/rankings/RankBuildingCtrller.h"
#include "rank/rankings/RankBuildingEvent.h"
#include "rank/rankings/RankListProxy.h"
#include "session/DataManager.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"

namespace {

using namespace Ids;
using KelEngine::UI::UIModule;
// hall and kiosk are things on the map and are passed straight to Tap; HasBubble compares hall
// with a thing's DefID. flowers is the id of a ranking list in RankListProxy.
constexpr int hall = 28940001, kiosk = 28980001, flowers = 96020001;
constexpr double hour = 3600, day = 24 * hour;
// The names are built from left to right, so each must stand after those it uses. Pages are the
// sides of turning sheets: the first is the back of Sheet1 and the second the front of Sheet2,
// while the fourth is the front of Sheet3. second, for example, comes to UI
// Root/RankJournalUI/Place/Newspaper/Book/Sheet2/Front/root/RankJournalTemplateUI/.
const std::string top = "UI Root/", paper = top + "RankJournalUI/", buttons = paper + "Buttons/",
                  book = paper + "Place/Newspaper/Book/", page = "/Front/root/RankJournalTemplateUI/",
                  first = book + "Sheet1/Back/root/RankJournalTemplateUI/", second = book + "Sheet2" + page,
                  fourth = book + "Sheet3" + page, frame = top + "RankBuildingPanel/CenterAnchor/",
                  bookmarks = frame + "BookmarkContainer/";
const Vec2 beside(1270, 10);

// The first issue is out from this day on; the other stories play long before, and have no newspaper.
class NewspaperStory : public testing::Test {
 protected:
  NewspaperStory()
  {
    Play::End();
    server.emplace(folder / "towns");
    // Passing the difference to time() brings the clock to the same moment wherever it starts: one
    // minute after the fixed second.
    server->Pass(1'735'689'600 + 60 - server->time());
    game.emplace(*server, folder / "device");
  }
  // isCurious is static and outlives the story. Resetting it here also works when an ASSERT has
  // left the test early.
  ~NewspaperStory() override { Player::isCurious = false; }

  bool LogIn(const Start& start) { return game->LogIn("Robin", start); }
  // After the login the newspaper is shown rolled up. A tap opens it.
  Player::Result Unroll()
  {
    if (const auto result = game->Sees("RankJournalUI"); !result) return result;
    game->Rest(2);
    const auto result = game->Tap(paper + "Arrival");
    game->Rest(1.5);
    return result;
  }
  // Gives Robin the score that the stories about places and rewards need. The tap on the first
  // flower brings up the scissors, which the swipe then leads from their own place over the
  // flowers.
  Player::Result Cut()
  {
    const Grid first(48, 54);
    if (const auto result = game->Tap(FlowerCtrller::At(first)); !result) return result;
    game->Rest(1);
    std::vector<Target> way{top + "PlantUI/Scissors/Scissor"};
    // The swipe passes (49, 55), (51, 55) and (53, 55). The first of them is one step further on
    // both axes than the tapped flower at (48, 54).
    for (const int x : {48, 50, 52}) way.push_back(Grid(x + 1, 55));
    return game->Swipe(way);
  }
  static bool HasBubble()
  {
    const auto building = MapCtrller::I->GetThingOnMap([](const auto& thing) { return thing.DefID == hall; });
    return building->Trans->Get<RankBuildingCtrller>()->Reward->activeInScene();
  }
  // Reads the list that the client holds, not the server's. A user who is listed but has no place
  // yet gives 0, and one who isn't listed gives -1, so a real place is above 0.
  static int PlaceOf(int userId)
  {
    const auto list = RankListProxy::Instance()->GetRankListInfo(flowers);
    for (const auto& user : list->listRTRankUserInfo()) {
      if (user->userId == userId) return user->rank;
    }
    return -1;
  }

  // Members are destroyed from the bottom up: the game goes before the server it plays on, and the
  // server before the folder with its towns.
  const TestFolder folder;
  // Optional, because members are built before the constructor's body, where Play::End() has to
  // run first.
  std::optional<Server> server;
  std::optional<Game> game;
};

// Follows Robin through four issues. Each step of three days brings the next one, and finds the
// game in another state: closed, in the town, and with the newspaper open.
TEST_F(NewspaperStory, RewardsWorkAndPrintsIt)
{
  ASSERT_TRUE(LogIn({.level = 8}));
  ASSERT_TRUE(Unroll());
  EXPECT_TRUE(game->TakePicture("newspaper"));
  ASSERT_TRUE(game->Tap(buttons + "Close"));
  ASSERT_TRUE(game->Misses("RankJournalUI"));
  ASSERT_TRUE(Cut());
  // Ben has no game of his own but calls the server directly. His bed at {72, 64} is the "72x64"
  // of the calls below, and each planting names the same place.
  Caller ben(*server, "Ben", {.level = 9, .items = {{tulip, 9}}, .things = {{bed, {72, 64}}}});
  for (int i = 0; i < 2; i++) {
    ben.Do("plant.plant", {"72x64", tulip, static_cast<int>(server->time())});
    game->Pass(30);
    ben.Do("plant.harvest", {"72x64", static_cast<int>(server->time())});
  }
  game->Rest(3);

  ASSERT_TRUE(game->Tap(hall));
  ASSERT_TRUE(game->Sees("RankBuildingPanel"));
  game->Rest(2);
  ASSERT_TRUE(game->Tap(bookmarks + "children_2"));
  game->Rest(1);
  EXPECT_EQ(PlaceOf(AppData::USER_ID), 0);  // places are calculated once an hour
  EXPECT_TRUE(game->TakePicture("hall at first"));
  ASSERT_TRUE(game->Tap(frame + "Close"));
  game->Pass(hour);
  game->Rest(2);
  EXPECT_TRUE(game->TakePicture("hall with a reward"));
  ASSERT_TRUE(game->Tap(hall));
  game->Rest(2);
  // Robin's three flowers and Ben's two harvests, at three points each, make 9 and 6. The +1 also
  // catches a list without places: 0 for both would compare 1 with 0, and -1 for both would
  // compare 0 with -1.
  EXPECT_EQ(PlaceOf(AppData::USER_ID) + 1, PlaceOf(ben.userId));  // Robin's score is 9, Ben's is 6
  EXPECT_TRUE(game->TakePicture("hall an hour later"));
  ASSERT_TRUE(game->Tap(Vec2(900, 400)));
  game->Rest(0.5);
  EXPECT_TRUE(game->TakePicture("hall offers a visit"));
  ASSERT_TRUE(game->Tap(beside));
  EXPECT_FALSE(Scene::Find(top + "RankBuildingPanel/Options")->activeInScene());

  ASSERT_TRUE(game->Tap(bookmarks + "children_4"));
  game->Rest(1);
  EXPECT_TRUE(game->TakePicture("hall of friends"));
  ASSERT_TRUE(game->Tap(bookmarks + "children_5"));
  game->Rest(1);
  EXPECT_TRUE(game->TakePicture("hall rewards"));
  const int coins = Sight::Coins();
  ASSERT_TRUE(game->Tap(frame + "RewardList/View/Lines/line0/Row/CustomButton"));
  game->Rest(2);
  EXPECT_EQ(Sight::Coins(), coins + 40);
  // The same path as before: once the first reward is taken, the next one stands in line0. It
  // brings 20 coins, which makes 40 + 20 = 60.
  ASSERT_TRUE(game->Tap(frame + "RewardList/View/Lines/line0/Row/CustomButton"));
  game->Rest(2);
  EXPECT_EQ(Sight::Coins(), coins + 60);
  EXPECT_FALSE(RankListProxy::Instance()->HaveReward);
  EXPECT_TRUE(game->TakePicture("hall without rewards"));

  // The next issue comes out while the game is closed.
  ASSERT_TRUE(game->Leave());
  server->Pass(3 * day);
  ASSERT_TRUE(game->LogIn("Robin"));
  ASSERT_TRUE(game->Sees("RankJournalUI"));
  game->Rest(0.7);
  EXPECT_TRUE(game->TakePicture("newspaper flies"));
  ASSERT_TRUE(Unroll());
  EXPECT_EQ(RankJournalProxy::Instance()->currentJournalId, 2);
  ASSERT_TRUE(game->Tap(buttons + "Next"));
  EXPECT_TRUE(game->TakePicture("newspaper turns"));
  // Tap while a page still turns.
  for (const char* arrow : {"Previous", "Next", "Next"}) game->Tap(buttons + arrow);
  // The results of the taps above are not checked, as they come while a page is moving. What
  // counts is that the book then lies open at the fourth page.
  game->Rest(2);
  EXPECT_TRUE(game->TakePicture("newspaper tells of the next"));
  EXPECT_EQ(Game::Read(fourth + "Headline/Next"), "Next issue");
  ASSERT_TRUE(game->Swipe({Vec2(150, 330), Vec2(500, 330)}));
  game->Rest(2);
  EXPECT_EQ(Game::Read(second + "Headline/Title/Name"), "Flowers grown");

  // Open the whole ranking and its rewards, and go back.
  ASSERT_TRUE(game->Tap(second + "More"));
  ASSERT_TRUE(game->Sees("RankJournalRecordUI"));
  game->Rest(1);
  EXPECT_TRUE(game->TakePicture("newspaper list"));
  ASSERT_TRUE(game->Tap(top + "RankJournalRecordUI/Rewards"));
  ASSERT_TRUE(game->Sees("RankRewardsUI"));
  ASSERT_TRUE(game->Tap(top + "RankRewardsUI/Frame/Close"));
  ASSERT_TRUE(game->Sees("RankJournalRecordUI"));
  ASSERT_TRUE(game->Tap(top + "RankJournalRecordUI/Ranking/View/Grid/Row/Face/user_head_icon_wrapper"));
  ASSERT_TRUE(game->Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  // The change of mode alone is not enough: the client must be able to send again before the
  // player goes back.
  ASSERT_TRUE(game->Until([] { return RequestPacker::CanSendPacket; }));
  ASSERT_TRUE(game->Tap(GameMainUI::self->backBtn));
  ASSERT_TRUE(game->Until([] { return DataManager::Instance()->Mode() == GameMode::Self; }));

  // Three days later this issue is in the list of past issues.
  game->Pass(3 * day);
  ASSERT_TRUE(game->Tap(kiosk));
  ASSERT_TRUE(game->Sees("RankJournalUI"));
  EXPECT_EQ(RankJournalProxy::Instance()->currentJournalId, 3);
  game->Rest(1);
  ASSERT_TRUE(game->Tap(buttons + "Clippings"));
  ASSERT_TRUE(game->Sees("RankJournalHistoryUI"));
  EXPECT_TRUE(game->TakePicture("clippings"));
  // Must be set before the tap that sends the call. The page is first read without its answer, and
  // Rest(3) then outlasts the delay.
  server->Delay(1, {.call = "journal.historyInfo"});
  ASSERT_TRUE(game->Tap(top + "RankJournalHistoryUI/Frame/Issues/View/Grid/Row/btn_history_record"));
  ASSERT_TRUE(game->Sees("RankJournalHistoryRecordUI"));
  const std::string clipping = top + "RankJournalHistoryRecordUI/Page/RankJournalTemplateUI/";
  EXPECT_EQ(Game::Read(clipping + "Headline/Title/Name"), "Flowers grown");
  EXPECT_EQ(Game::Read(clipping + "Empty"), "");  // the answer hasn't come yet
  game->Rest(3);
  server->Behave();
  EXPECT_NE(Game::Read(clipping + "Ranking/First/user_nickname"), "");
  EXPECT_TRUE(game->TakePicture("clipping"));
  ASSERT_TRUE(game->Tap(beside));
  ASSERT_TRUE(game->Sees("RankJournalHistoryUI"));
  game->Rest(0.5);
  ASSERT_TRUE(game->Tap(beside));
  ASSERT_TRUE(game->Sees("RankJournalUI"));

  // The next issue comes out while the newspaper is open.
  game->Pass(3 * day);
  game->Rest(1);
  EXPECT_EQ(Game::Read(first + "Headline/Issue"), "No. 4");
  EXPECT_EQ(Game::Read(first + "Headline/Title/Name"), "Likes");
}

// Goes through four troubles in a row: a refused reward, a refused ranking, a late ranking and a
// refused visit. Each Refuse has times = 1, so the next attempt shows that the player isn't stuck.
TEST_F(NewspaperStory, BearsAnswersThatComeLateOrNever)
{
  ASSERT_TRUE(LogIn({.level = 8}));
  ASSERT_TRUE(Unroll());
  ASSERT_TRUE(game->Tap(buttons + "Close"));
  ASSERT_TRUE(Cut());

  // If the server refuses a reward, it is taken back from the player, who can take it again later.
  game->Pass(hour);
  ASSERT_TRUE(game->Tap(hall));
  game->Rest(2);
  ASSERT_TRUE(game->Tap(bookmarks + "children_5"));
  game->Rest(1);
  const int coins = Sight::Coins();
  const Vec2 take(1056, 488);  // the first reward
  server->Refuse(20001, {.call = "journal.getCurrentRankAward", .times = 1});
  ASSERT_TRUE(game->Tap(take));
  game->Rest(4);
  EXPECT_TRUE(game->TakePicture("hall refuses"));
  EXPECT_EQ(Sight::Coins(), coins);
  EXPECT_NE(Game::Read(top + "GlobalBubble"), "");
  GlobalBubble::I->CloseDialog();
  // The answer that lists the rewards doesn't know yet that the player takes one.
  const auto waiting = [] {
    std::ptrdiff_t count = 0;
    for (const auto& list : RankListProxy::Instance()->BuildingRankList())
      count += std::ranges::count(list->myRewards(), false, &RankRewardInfo::HaveGetReward);
    return count;
  };
  const auto before = waiting();
  // Asks for the rewards just before the tap, with no rest between, so the answer still counts the
  // one being taken. If it simply replaced what the client knows, waiting() would go back to
  // before instead of before - 1, and a reward that is gone would be offered again.
  Messenger::Broadcast(RankBuildingEvent::UpdateBubble);
  ASSERT_TRUE(game->Tap(take));
  game->Rest(3);
  EXPECT_EQ(Sight::Coins(), coins + 40);
  EXPECT_EQ(waiting(), before - 1);
  ASSERT_TRUE(game->Tap(frame + "Close"));

  game->Pass(3 * day);
  server->Refuse(20001, {.call = "journal.getRank", .times = 1});
  ASSERT_TRUE(game->Tap(kiosk));
  ASSERT_TRUE(game->Sees("RankJournalUI"));
  game->Rest(3);
  GlobalBubble::I->CloseDialog();
  ASSERT_TRUE(game->Tap(buttons + "Close"));

  // Four seconds of delay against one of rest: the page is read while its answer is still about
  // three seconds away. It must not call the ranking empty, and More must give loading as its
  // reason.
  server->Delay(4, {.call = "journal.getRank"});
  ASSERT_TRUE(game->Tap(kiosk));
  ASSERT_TRUE(game->Sees("RankJournalUI"));
  game->Rest(1);
  EXPECT_EQ(Game::Read(first + "Empty"), "");  // the answer hasn't come yet
  EXPECT_EQ(WhyNot::Of(*Scene::Find(first + "More")), "newspapers_hint_loading");
  // Closes the newspaper while the answer is on its way. Rest(5) outlasts the three seconds that
  // are left, and the pages must be filled when the newspaper is opened again.
  ASSERT_TRUE(game->Tap(buttons + "Close"));
  server->Behave();
  game->Rest(5);
  ASSERT_TRUE(game->Tap(kiosk));
  game->Rest(2);
  EXPECT_NE(Game::Read(first + "Ranking/First/user_nickname"), "");
  EXPECT_NE(Game::Read(second + "Ranking/First/user_nickname"), "");

  // The visited town is being rebuilt, so Robin chooses another one.
  server->Refuse(20014, {.call = "visit.init", .times = 1});
  ASSERT_TRUE(game->Tap(first + "Ranking/First/Head/user_head_icon"));
  ASSERT_TRUE(game->Tap(GlobalBubble::I->Dialog->ConfirmBtn));
  ASSERT_TRUE(game->Tap(first + "Ranking/Second/Head/user_head_icon"));
  EXPECT_TRUE(game->Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
}

TEST_F(NewspaperStory, CallsTheNeighboursByTheirNamesInTheChosenLanguage)
{
  ASSERT_TRUE(LogIn({.level = 8}));
  ASSERT_TRUE(Unroll());
  ASSERT_TRUE(game->Tap(buttons + "Close"));
  ASSERT_TRUE(Cut());
  game->Pass(3 * day);
  std::set<std::string> names;
  for (const std::string arrow : {"", "Next", "Previous"}) {
    SCOPED_TRACE(arrow);
    if (!arrow.empty()) {
      ASSERT_TRUE(game->ChooseLanguage(arrow));
    }
    ASSERT_TRUE(game->Tap(kiosk));
    ASSERT_TRUE(game->Sees("RankJournalUI"));
    game->Rest(2);
    names.insert(Game::Read(second + "Ranking/First/user_nickname"));
    ASSERT_TRUE(game->Tap(second + "More"));
    ASSERT_TRUE(game->Sees("RankJournalRecordUI"));
    const auto rows = Scene::Find(top + "RankJournalRecordUI/Ranking/View/Grid")->children();
    EXPECT_EQ(std::ranges::count_if(
                  rows, [](Object* row) { return row->Find("sprite_myself_mark")->activeInScene(); }),
              1);
    ASSERT_TRUE(game->Tap(top + "RankJournalRecordUI/Close"));
    ASSERT_TRUE(game->Sees("RankJournalUI"));
    ASSERT_TRUE(game->Tap(buttons + "Close"));
  }
  // Three rounds but two names: the third round is back in the first language and must add
  // nothing. Names that ignored the language would leave 1, and a third spelling would make 3.
  EXPECT_EQ(names.size(), 2u);
}

TEST_F(NewspaperStory, FillsTheHallAgainAfterAVisitAndWithNewPlaces)
{
  ASSERT_TRUE(LogIn({.level = 8}));
  ASSERT_TRUE(Unroll());
  ASSERT_TRUE(game->Tap(buttons + "Close"));
  ASSERT_TRUE(Cut());
  game->Pass(hour);
  // Two seconds of delay and 1.5 of rest: the hall is seen without its lists and must say that it
  // waits.
  server->Delay(2, {.call = "journal.getCurrentRank"});
  ASSERT_TRUE(game->Tap(hall));
  ASSERT_TRUE(game->Sees("RankBuildingPanel"));
  game->Rest(1.5);
  EXPECT_TRUE(game->TakePicture("hall waits"));
  EXPECT_EQ(Game::Read(frame + "EmptyTip"), "One moment…");
  EXPECT_EQ(Game::Read(frame + "LeftTime/Txt"), "");
  server->Behave();
  game->Rest(5);
  ASSERT_TRUE(game->Tap(frame + "Close"));
  EXPECT_TRUE(HasBubble());
  DataManager::Instance()->EnterVisit(1001, 0);
  ASSERT_TRUE(game->Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  ASSERT_TRUE(game->Until([] { return RequestPacker::CanSendPacket; }));
  game->Rest(1);
  EXPECT_FALSE(HasBubble());  // the reward can only be taken at home
  ASSERT_TRUE(game->Tap(GameMainUI::self->backBtn));
  ASSERT_TRUE(game->Until([] { return DataManager::Instance()->Mode() == GameMode::Self; }));
  ASSERT_TRUE(game->Until([] { return RequestPacker::CanSendPacket; }));
  game->Rest(3);
  ASSERT_TRUE(game->Tap(hall));
  game->Rest(2);
  EXPECT_GT(PlaceOf(AppData::USER_ID), 0);

  // The server calculates new places some seconds after the player has opened the hall.
  const auto next = [] { return RankListProxy::Instance()->GetRefreshTime(flowers); };
  ASSERT_TRUE(game->Tap(bookmarks + "children_2"));
  ASSERT_TRUE(game->Tap(frame + "Close"));
  const int before = next();
  // Stops six seconds before the calculation: with 3000 seconds to go, 2994 pass. The hall is then
  // open when the places change, and Rest(10) leads about four seconds beyond that.
  game->Pass(before - server->time() - 6);
  ASSERT_TRUE(game->Tap(hall));
  game->Rest(10);
  EXPECT_GT(next(), before);
}

// The back key and a tap beside the offer of a visit close only this offer, and not the hall.
TEST_F(NewspaperStory, ClosesTheOfferOfAVisitFirst)
{
  ASSERT_TRUE(LogIn({.level = 8}));
  ASSERT_TRUE(Unroll());
  ASSERT_TRUE(game->Tap(buttons + "Close"));
  ASSERT_TRUE(game->Tap(hall));
  ASSERT_TRUE(game->Sees("RankBuildingPanel"));
  ASSERT_TRUE(game->Tap(bookmarks + "children_4"));
  const auto offer = Scene::Find(top + "RankBuildingPanel/Options");
  const auto pressKey = [] { Input::PressKey("Escape"); };
  // EXPECT and not ASSERT, because an ASSERT would return from the lambda alone and the test would
  // go on.
  const auto tapBeside = [&] { EXPECT_TRUE(game->Tap(Vec2(100, 100))); };
  for (const std::function<void()>& leave : std::vector<std::function<void()>>{pressKey, tapBeside}) {
    ASSERT_TRUE(game->Tap(frame + "FacebookList/View/Lines/line0/Row"));
    ASSERT_TRUE(offer->activeInScene());
    game->Rest(0.5);
    leave();
    game->Rest(0.5);
    // activeSelf and not activeInScene, which would also be false if the whole hall had closed.
    // The offer itself must be off while the hall stays open.
    EXPECT_FALSE(offer->activeSelf());
    EXPECT_TRUE(UIModule::Instance()->IsOpen("RankBuildingPanel"));
  }
}

// The next issue comes out while the player is in the town. The hall then counts for other rankings.
TEST_F(NewspaperStory, ChangesTheHallWithTheIssue)
{
  const auto shown = [] {
    std::vector<int> lists;
    for (const auto& list : RankListProxy::Instance()->BuildingRankList()) lists.push_back(list->listId());
    return lists;
  };
  const auto issue = [] { return RankJournalProxy::Instance()->GetCurrentJournalInfo(); };
  ASSERT_TRUE(LogIn({.level = 8}));
  ASSERT_TRUE(Unroll());
  ASSERT_TRUE(game->Tap(buttons + "Close"));
  ASSERT_TRUE(Cut());
  game->Pass(hour);
  game->Rest(2);
  EXPECT_TRUE(HasBubble());
  // The hall is closed at the first change and open at the second, so two issues end in this loop.
  // The clock stops five seconds before the end, and Rest(10) goes about as far beyond it.
  for (const bool isOpen : {false, true}) {
    SCOPED_TRACE(isOpen);
    game->Pass(static_cast<double>(issue()->endTime()) - server->time() - 5);
    if (isOpen) {
      ASSERT_TRUE(game->Tap(hall));
    }
    game->Rest(10);
    EXPECT_FALSE(HasBubble());  // the reward has come by letter
    if (!isOpen) continue;
    EXPECT_TRUE(game->TakePicture("hall of the next issue"));
    // issue() is asked after the change, so it is already the new issue, and the hall must show
    // the lists of the one that follows it. They have to be replaced while the hall is open.
    EXPECT_EQ(shown(), issue()->GetNextRankJournalInfo(true)->listArrays(false));
  }
}

// The issue ends before the server hears of the last tap. The reward comes by letter.
TEST_F(NewspaperStory, LosesNoRewardInTheLastSecond)
{
  ASSERT_TRUE(LogIn({.level = 8}));
  ASSERT_TRUE(Unroll());
  ASSERT_TRUE(game->Tap(buttons + "Close"));
  ASSERT_TRUE(Cut());
  const double end = static_cast<double>(RankJournalProxy::Instance()->GetCurrentJournalInfo()->endTime());
  // Eight seconds leave room to open the hall and its rewards. The loop below then steps up to
  // half a second before the end.
  game->Pass(end - server->time() - 8);
  ASSERT_TRUE(game->Tap(hall));
  game->Rest(2);
  ASSERT_TRUE(game->Tap(bookmarks + "children_5"));
  const int before = Sight::Coins();
  while (server->time() < end - 0.5) Scene::Step();
  // The call takes a second but half a second is left, so it is sent in time and answered too
  // late.
  server->Delay(1, {.call = "journal.getCurrentRankAward"});
  ASSERT_TRUE(game->Tap(frame + "RewardList/View/Lines/line0/Row/CustomButton"));
  // The coins appear at the tap, before the answer, and are taken back when the server hasn't
  // given them.
  EXPECT_EQ(Sight::Coins(), before + 40);
  game->Rest(5);
  EXPECT_EQ(Sight::Coins(), before);
  EXPECT_EQ(Game::Read(top + "GlobalBubble"), "");
}

// The next pop-up must come however the newspaper goes: by taps beside it after a look at a whole
// ranking, or closed from the code while it is still rolled up.
TEST_F(NewspaperStory, MakesWayForTheNextPopUpHoweverItIsClosed)
{
  ASSERT_TRUE(LogIn({.level = 8}));
  for (const bool isUnrolled : {true, false}) {
    SCOPED_TRACE(isUnrolled);
    ASSERT_TRUE(isUnrolled ? Unroll() : game->Sees("RankJournalUI"));
    // Added while the newspaper is on the screen, so the panel has to wait behind it.
    PopupProxy::Instance()->AddPopUpPanel("CreditsPanel", PopupPriority::TheNewFlowerPanel);
    if (isUnrolled) {
      ASSERT_TRUE(game->Tap(second + "More"));
      ASSERT_TRUE(game->Tap(beside));
      ASSERT_TRUE(game->Sees("RankJournalUI"));
      game->Rest(1);
      ASSERT_TRUE(game->Tap(beside));
    } else {
      game->Rest(1);
      UIModule::Instance()->CloseWindow("RankJournalUI");
    }
    ASSERT_TRUE(game->Sees("CreditsPanel"));
    EXPECT_TRUE(game->Misses("RankJournalUI"));
    // The new login brings the rolled-up newspaper again, which the second round needs.
    ASSERT_TRUE(game->Leave());
    ASSERT_TRUE(game->LogIn("Robin"));
  }
}

// Robin goes from the presents to the store.
TEST_F(NewspaperStory, WaitsUntilTheStoreIsClosed)
{
  const std::string presents = top + "SignInPanel/CenterAnchor/";
  // Has to be set before the login, since the presents are expected right after it.
  Player::isCurious = true;
  ASSERT_TRUE(LogIn({.level = 8}));
  ASSERT_TRUE(game->Tap(presents + "Icons/View/Lines/line2/Tab"));
  ASSERT_TRUE(game->Tap(presents + "RechargeRewards/Shop"));
  ASSERT_TRUE(game->Tap(top + "RechargePanel/Frame/Close"));
  EXPECT_TRUE(game->Sees("RankJournalUI"));
}

}  // namespace
