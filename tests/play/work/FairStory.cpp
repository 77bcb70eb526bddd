// A whole fair, from its announcement to the last present, and the beginning of the next one.

#include <gtest/gtest.h>

#include "events/party/PartyConfigManage.h"
#include "events/party/PartyCtrller.h"
#include "events/party/PartyCtrllerManager.h"
#include "events/party/PartyProxy.h"
#include "gallery/Finger.h"
#include "platform/widgets/Label.h"
#include "session/DataManager.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"

namespace {

using namespace Ids;
// Times are in seconds, as game.Pass and the proxy's getEndTime take and give them.
constexpr int hour = 3600, day = 24 * hour;
constexpr int welcome = 5;  // gems
const std::string window = "UI Root/PartyPanel/Frame/";
const std::string button = "UI Root/GameMainUI/TopRightAnchor/Party";

// Between two fairs there is no party object, and then the page is an empty map. The number of
// finished tasks is cast because the map holds plain ints.
REGISTER Books::Page<PartyProxy>("fair", [] {
  const auto& party = PartyProxy::Instance()->curActivityParty;
  if (!party) return Vo::IntMap();
  return Vo::IntMap{{"status", party->status},
                    {"phase", party->phase},
                    {"joined", party->joinCount},
                    {"tasks", static_cast<int>(party->finishTaskIds.size())}};
});

// Helpers for Robin's own fair. State reads what the client believes at this moment, and Comes
// waits for it to change. Work acts on the server behind the client's back, and HandIn lets the
// client collect the result.
class FairStory : public Play {
 protected:
  static PartyState State() { return PartyProxy::Instance()->curPartyState(); }
  bool Comes(PartyState state)
  {
    return game.Until([&] { return State() == state; });
  }
  // Completes Robin's tasks on the server.
  void Work()
  {
    Json missions = Json::Object();
    // Each task gets progress for its first condition, whose key is the id of the task with a 1
    // appended: task 42 would get 421. The party must exist, since its tasks are read from the
    // client.
    for (const auto& [key, task] : PartyProxy::Instance()->curActivityParty->taskIds) {
      const std::string id = std::to_string(task);
      missions[id]["conditionsProgress"] = Json::Object({{id + "1", 100}});
    }
    server.Change("Robin", Json::Object({{"missionList", missions}}));
  }
  // Finishes both tasks of the current stage. The main button must be free to tap, and no task of
  // this stage may be handed in yet, because the numbers of finished tasks are awaited as exactly
  // 1 and then 2. The window stays open, which later steps rely on.
  bool HandIn()
  {
    Work();
    if (!game.Tap(button)) return false;
    for (const char* task : {"0", "1"}) {
      // The digit becomes a number by subtracting the character 0, so the two rounds use places 0
      // and 1 and wait for 1 and 2 finished tasks.
      if (!game.Tap(Row("Stage/Tasks/grids", *task - '0')->Find("Take"))) return false;
      const size_t done = *task - '0' + 1u;
      if (!game.Until([&] { return PartyProxy::Instance()->curActivityParty->finishTaskIds.size() == done; }))
        return false;
    }
    return true;
  }
  // One of the rows that are shown. The window keeps rows of earlier fairs and hides them.
  static Ref<Object> Row(const std::string& list, int place)
  {
    for (const auto& row : Target(window + list).object()->children()) {
      // Only shown rows use up a place, since && skips the decrement for hidden ones. With a
      // hidden row followed by two shown ones, place 1 is the second shown row. If there are too
      // few rows, the result is empty and must not be used.
      if (row->activeSelf() && place-- == 0) return row;
    }
    return {};
  }
  // Whether its button on the main screen has a red dot.
  static bool IsCalling() { return Scene::Find(button + "/Hint")->activeSelf(); }
  static size_t Guests() { return PartyProxy::Instance()->curActivityParty->friends.size(); }
};

// Each of the three stages fills its seats in another way: with a hired guest, with other players,
// and with neighbours who come by themselves. The end checks that the next fair keeps nothing of
// this one.
TEST_F(FairStory, GrowsFromItsNoticeToItsLastPresent)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9, .items = {{gems, 50}}}));
  game.Pass(8 * day + 5 * hour);  // now the next fair is announced
  ASSERT_EQ(State(), PartyState::StartViewPreview);
  // The fair is opened from the map here; the button on the main screen is used once the fair has
  // begun.
  ASSERT_TRUE(game.Tap(PartyCtrllerManager::partyCtrller));
  ASSERT_TRUE(game.Sees("PartyPanel"));
  EXPECT_TRUE(game.TakePicture("fair announced"));
  ASSERT_TRUE(game.Tap(window + "Start/Ok"));
  game.Pass(day);
  ASSERT_TRUE(Comes(PartyState::ValentimesDayReceive));
  game.Rest(1);
  EXPECT_TRUE(IsCalling());
  ASSERT_TRUE(game.Tap(button));
  ASSERT_TRUE(game.Tap(window + "Presents/Ok"));
  ASSERT_TRUE(Comes(PartyState::ValentimesDayPreview));
  EXPECT_EQ(Gems(), 50 + welcome);
  // The same button has two meanings in a row. The first tap took the welcome present, and this
  // one starts the first stage.
  ASSERT_TRUE(game.Tap(window + "Presents/Ok"));
  ASSERT_EQ(State(), PartyState::CurrentStage);
  ASSERT_TRUE(game.Tap(window + "Close"));
  game.Rest(1);
  // The present is taken and no task is done, so nothing is left that the dot could point to.
  EXPECT_FALSE(IsCalling());

  // A guest is hired
  ASSERT_TRUE(HandIn());
  const int before = Gems();
  // HandIn has left the window open, so the first seat can be tapped directly.
  ASSERT_TRUE(game.Pay(Row("Stage/Seats/grids", 0)->Find("Empty/Hire")));
  ASSERT_TRUE(game.Until([&] { return Gems() == before - 5; }));
  game.Rest(1);
  EXPECT_TRUE(IsCalling());  // to the next stage
  EXPECT_TRUE(game.TakePicture("fair stage 1"));
  ASSERT_TRUE(game.Tap(window + "Stage/Card/Gift/Next"));
  // Phases count from 0, so this is the second stage.
  ASSERT_TRUE(game.Until([] { return PartyProxy::Instance()->curPhase() == 1; }));
  EXPECT_EQ(Owned(deed), 1);
  ASSERT_TRUE(game.Tap(window + "Close"));

  // Three players come, but there are only two seats
  Caller ben(server, "Ben", {.level = 9}), cat(server, "Cat", {.level = 9}), dan(server, "Dan", {.level = 9});
  const auto& party = PartyProxy::Instance()->curActivityParty;
  // The guests need the id of the fair and that of its host, which are read from Robin's client.
  const std::vector<Json> join{party->activityId, party->userId, static_cast<int>(server.time())};
  EXPECT_EQ(ben.Do("activity.joinParty", join)["code"], 0);
  EXPECT_EQ(cat.Do("activity.joinParty", join)["code"], 0);
  // The server itself turns the third guest away, so the limit holds even if the client of a
  // player still shows a free seat.
  EXPECT_EQ(dan.Do("activity.joinParty", join)["code"], 1);
  ASSERT_TRUE(HandIn());
  // The guests joined on the server, and Robin's client learns of them a little later.
  ASSERT_TRUE(game.Until([] { return Guests() == 2; }));
  EXPECT_TRUE(game.TakePicture("fair stage 2"));
  game.Pass(day);  // after the time for the extra gift
  // All tasks were done before, so Robin still gets it.
  ASSERT_TRUE(game.Tap(window + "Stage/Card/Gift/Next"));
  ASSERT_TRUE(game.Until([] { return PartyProxy::Instance()->curPhase() == 2; }));
  ASSERT_TRUE(game.Tap(window + "Close"));

  // Neighbours come without being asked
  game.Pass(10 * hour);
  ASSERT_TRUE(HandIn());
  EXPECT_EQ(Guests(), 3u);
  EXPECT_TRUE(game.TakePicture("fair stage 3"));
  ASSERT_TRUE(game.Tap(window + "Stage/Card/Gift/Next"));
  ASSERT_TRUE(Comes(PartyState::EndGetRewardView));
  EXPECT_TRUE(game.TakePicture("fair over"));
  ASSERT_TRUE(game.Tap(window + "Presents/Ok"));
  EXPECT_TRUE(game.Misses("PartyPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("fair on the map"));

  game.Pass(14 * day);
  ASSERT_TRUE(Comes(PartyState::ValentimesDayReceive));
  ASSERT_TRUE(game.Tap(button));
  ASSERT_TRUE(game.Tap(window + "Presents/Ok"));
  ASSERT_TRUE(Comes(PartyState::ValentimesDayPreview));
  // The price is changed in a copy, and the pointer is swapped just while the new fair starts. A
  // window that kept its old rows would then still show the old price instead of 7.
  Vd_game_event_partyConfig dearer = *PartyConfigManage::partyConfig;
  dearer.npcCostPerJoin = 7;
  const auto* const usual = std::exchange(PartyConfigManage::partyConfig, &dearer);
  // An EXPECT, because an ASSERT would leave the test here, and the configuration would keep
  // pointing to a local variable that no longer exists.
  EXPECT_TRUE(game.Tap(window + "Presents/Ok"));
  const auto price = Row("Stage/Seats/grids", 0)->Find("Empty/Hire/Price/Number")->Get<Label>();
  EXPECT_EQ(price->text(), "7") << "not the price of the last fair";
  PartyConfigManage::partyConfig = usual;
  // The tasks of the last fair were all finished. The new one has to begin with unfinished tasks,
  // whose button isn't shown.
  EXPECT_FALSE(Row("Stage/Tasks/grids", 0)->Find("Take")->activeInScene());
}

// A stage lasts a day, but the fair ends earlier.
TEST_F(FairStory, OffersNoGiftForLaterThanItsEnd)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9}));
  ASSERT_TRUE(Comes(PartyState::ValentimesDayReceive));
  // Leaves three hours of the fair. The stage alone would allow a whole day for the gift, so the
  // two times agree only if the shorter one is shown for both.
  game.Pass(PartyProxy::Instance()->getEndTime() - 3 * hour);
  ASSERT_TRUE(game.Tap(button));
  ASSERT_TRUE(game.Tap(window + "Presents/Ok"));
  ASSERT_TRUE(Comes(PartyState::ValentimesDayPreview));
  ASSERT_TRUE(game.Tap(window + "Presents/Ok"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("fair ends soon"));
  EXPECT_EQ(game.Read(window + "Stage/Card/Gift/Time"), game.Read(window + "Stage/Card/LeftTime"));
}

// Robin wants to hire a guest for a seat that Ben has just taken.
TEST_F(FairStory, GivesASeatOnlyOnce)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9, .items = {{gems, 50}}}));
  ASSERT_TRUE(Comes(PartyState::ValentimesDayReceive));
  ASSERT_TRUE(game.Tap(button));
  ASSERT_TRUE(game.Tap(window + "Presents/Ok"));
  ASSERT_TRUE(Comes(PartyState::ValentimesDayPreview));
  ASSERT_TRUE(game.Tap(window + "Presents/Ok"));
  ASSERT_EQ(State(), PartyState::CurrentStage);
  Caller ben(server, "Ben", {.level = 9});
  const auto& party = PartyProxy::Instance()->curActivityParty;
  const std::vector<Json> join{party->activityId, party->userId, static_cast<int>(server.time())};
  EXPECT_EQ(ben.Do("activity.joinParty", join)["code"], 0);
  // The premise of this test: Ben already sits on the server, but Robin's client still shows the
  // seat as free.
  ASSERT_EQ(Guests(), 0u);
  ASSERT_TRUE(game.Pay(Row("Stage/Seats/grids", 0)->Find("Empty/Hire")));
  ASSERT_TRUE(game.Until([] { return Guests() == 1; }));
  // Robin has the first 50 gems and the welcome present, so the guest who appeared is Ben, and the
  // failed hire cost nothing.
  EXPECT_EQ(Gems(), 50 + welcome);
  EXPECT_TRUE(game.TakePicture("fair seat taken"));
}

// The window is refreshed while the server gives the present. A second tap must not ask for it again.
TEST_F(FairStory, GivesTheWelcomeOnce)
{
  // Starts without gems, so that every gem at the end comes from the welcome present.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9, .items = {{gems, 0}}}));
  ASSERT_TRUE(Comes(PartyState::ValentimesDayReceive));
  ASSERT_TRUE(game.Tap(button));
  game.Rest(2);
  server.Delay(2, {.call = "activity.getPartyInitRewards"});
  ASSERT_TRUE(game.Tap(window + "Presents/Ok"));
  // Refreshes the window while the answer is still held back. This could make the button usable
  // again, which the tap after it tries out.
  PartyProxy::Instance()->onRefreshCall();
  Finger::Tap(window + "Presents/Ok");
  // Three times the delay, so the answer to a second request would also have arrived before the
  // gems are counted.
  game.Rest(6);
  EXPECT_EQ(Gems(), welcome);
  EXPECT_EQ(game.Read("UI Root/GlobalBubble"), "");
}

// A neighbour's fair has a free seat.
TEST_F(FairStory, WelcomesAGuest)
{
  constexpr int cloverdale = 1002;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9, .items = {{flag, 0}}}));
  DataManager::Instance()->EnterVisit(cloverdale, 0);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  // A visited fair has a proxy of its own, apart from the one that holds Robin's fair.
  const auto isJoinable = [] { return PartyProxy::Neighbor()->curPartyState() == PartyState::InviteFriends; };
  ASSERT_TRUE(game.Until(isJoinable));
  EXPECT_TRUE(PartyCtrllerManager::partyCtrller->qipao->activeInScene());
  ASSERT_TRUE(game.Tap(PartyCtrllerManager::partyCtrller));
  ASSERT_TRUE(game.Sees("PartyPanel"));
  EXPECT_TRUE(game.TakePicture("fair of a neighbour"));
  // The first answer is lost after the tap, so the call is repeated. Robin must still get one flag
  // and not two.
  server.Lose({.call = "activity.joinParty", .times = 1});
  ASSERT_TRUE(game.Tap(window + "Visit/Join"));
  ASSERT_TRUE(game.Until([] { return Owned(flag) == 1; }));
  EXPECT_TRUE(PartyProxy::Neighbor()->IsInFriends());
  // The bubble above the fair invites the player to join, so it has to vanish once Robin is among
  // the guests.
  EXPECT_FALSE(PartyCtrllerManager::partyCtrller->qipao->activeInScene());
  EXPECT_TRUE(game.TakePicture("fair joined"));
  ASSERT_TRUE(game.Tap(window + "Close"));
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(game.Until([] {
    const auto& own = PartyProxy::Instance()->curActivityParty;
    // The own fair can be absent while the town is loading, so the pointer is tested before
    // joinCount is read.
    return DataManager::Instance()->Mode() == GameMode::Self && own && own->joinCount == 1;
  }));
  game.Rest(1);
  EXPECT_EQ(Owned(flag), 1);
}

}  // namespace
