// Tests the tools of the other stories: the clock, the player's finger, prepared towns, connection errors,
// and comparing the data.

#include <gtest/gtest.h>

#include "core/time/ServerTime.h"
#include "core/time/TimerWrap.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIModule.h"
#include "farm/PlantProxy.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/SpendMoneyHandler.h"
#include "items/town/BuildingProxy.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ThingCtrller.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "net/RequestPacker.h"
#include "net/records/town.h"
#include "orders/letters/OrderProxy.h"
#include "session/DataManager.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"
#include "ui/drag/tk2dUIItemWrapper.h"

namespace {

using namespace Ids;
// In seconds: a month is 30 * 24 * 3600 = 2,592,000, which fits easily into an int.
constexpr int hour = 3600, month = 30 * 24 * hour;

class PlayStory : public Play {
 protected:
  int ServerSecond() const { return ServerTime::Now(); }
  // ASSERT_TRUE leaves just this helper when it fails. The story goes on, but the failure is
  // recorded.
  void BuyDeed() { ASSERT_TRUE(SpendMoneyHandler::Instance()->QuickBuyItem({deed}, {1}, 0)); }
};

TEST_F(PlayStory, PassesHoursAndMonthsInAMoment)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4}));
  const auto plant = PlantProxy::Instance()->All().at(0);
  const auto info = BuildingProxy::Instance()->GetBuildingByBuildingDefId(barn);
  // The barn is being enlarged, and a crop takes very long.
  Vo::Building& building = *info->building;
  // The building and the crop are changed directly in the game's memory, without a request. The
  // server must get the same values below, or the comparison at the end would report them.
  BuildingUpgradeInfoProxy::StartStep(building, largerBarn, ServerSecond());
  plant->plant->harvestTime = ServerSecond() + month;
  Json records;
  // The server's records are found by decorId, written as text. Only the members named here are
  // sent.
  records["plantList"][std::to_string(plant->plant->decorId)]["harvestTime"] = plant->plant->harvestTime;
  Json& known = records["buildingList"][std::to_string(building.decorId)];
  known["buildingDefId"] = building.buildingDefId;
  known["effectiveTime"] = building.effectiveTime;
  server.Change("Robin", records);
  int left = 0;
  bool isOver = false;
  // An hour's timer that runs beside the building and the crop. It shows that game timers follow
  // the moved clock too.
  TimerWrap::Instance()->ListenToTimer(
      "kettle", [&](int seconds, const std::string&, const Args&) { left = seconds; },
      [&](const Args&) { isOver = true; }, hour);

  const auto buildingTime = [&] {
    return BuildingUpgradeInfoProxy::Instance()->GetUpgradeInfo(info)->leftTime;
  };
  EXPECT_GT(buildingTime(), 200);
  // Passes 3540 of the timer's 3600 seconds, so about 60 are left. Pass also rests for a second,
  // hence the tolerance of 3. The barn needs more than 200 seconds but less than this, so it is
  // finished, while the crop still has most of its month to go.
  game.Pass(hour - 60);
  EXPECT_FALSE(isOver);
  EXPECT_NEAR(left, 60, 3);
  EXPECT_EQ(buildingTime(), 0);
  EXPECT_LT(plant->ProgressTime(), plant->cropConfig->growth);
  game.Pass(month);
  EXPECT_TRUE(isOver);
  // The crop's time is over by now, and its progress must stop exactly at the full growth instead
  // of running on.
  EXPECT_EQ(plant->ProgressTime(), plant->cropConfig->growth);

  // The game and the server must have the same time, even long after the last answer.
  game.Rest(100);
  // Taken before the request, as an answer may correct the game's clock. The check after the
  // answer shows that it was right already and didn't jump.
  const int believed = ServerSecond();
  EXPECT_NEAR(believed, server.time(), 2);
  bool isAnswered = false;
  std::make_shared<Request>("game.sync", Args{AppData::USER_ID})->SetImmediate(true).Do([&](const Value&) {
    isAnswered = true;
  });
  ASSERT_TRUE(game.Until([&] { return isAnswered; }));
  EXPECT_NEAR(ServerSecond(), believed, 1);
}

TEST_F(PlayStory, BeginsWithWhateverIsNeeded)
{
  // A fixed place, so that this cafe can be told from another one in the town.
  const Grid place(58, 50);
  ASSERT_TRUE(game.LogIn(
      "Robin", {.level = 12, .items = {{deed, 7}, {gems, 5000}}, .things = {{cafe, place}, {bakery}}}));
  const auto* player = UserDataManager::Instance();
  EXPECT_EQ(player->user->level, 12);
  // The level and the experience are separate values, so a prepared town must set both to match.
  EXPECT_EQ(player->GetLevelByExp(player->UserExp()), 12);
  EXPECT_EQ(Gems(), 5000);
  // The counts are exact: what Start names is the whole amount, not an addition to what a new town
  // has.
  EXPECT_EQ(Owned(deed), 7);
  const auto second = BuildingProxy::Instance()->GetBuildingByBuildingDefId(cafe, place);
  EXPECT_TRUE(second && second->building->decorId > 0);
  EXPECT_TRUE(game.Tap(bakery));
  EXPECT_TRUE(game.TakePicture("prepared town"));
}

TEST_F(PlayStory, TouchesWhatAPlayerWould)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  const auto thing = MapCtrller::I->GetThingOnMap([](const ThingOnMap& one) { return one.DefID == cafe; });
  ASSERT_TRUE(thing && thing->Trans);
  int taps = 0, presses = 0;
  const auto item = thing->Trans->Get<ThingCtrller>()->uiItem->object();
  tk2dUIItemWrapper::AddClick(item, [&] { taps++; });
  tk2dUIItemWrapper::AddDown(item, [&] { presses++; });
  ASSERT_TRUE(game.Tap(cafe));
  // The counters tell a click from a press. The tap gives one of each, and holding adds a press
  // but no click, so the end is 1 click and 2 presses.
  EXPECT_EQ(taps, 1);
  ASSERT_TRUE(game.Hold(cafe));
  EXPECT_EQ(taps, 1);
  EXPECT_EQ(presses, 2);

  // Opened from code, so that a window covers the cafe. The next tap must be refused, as a player
  // couldn't reach the cafe either.
  KelEngine::UI::UIModule::Instance()->GetWindow("CreditsPanel")->Open();
  ASSERT_TRUE(game.Sees("CreditsPanel"));
  const auto result = game.Tap(cafe);
  EXPECT_FALSE(result);
  // The message must name what lies on top, so that a failed tap in another story explains itself.
  EXPECT_NE(std::string(result.message()).find("lies under UI Root/"), std::string::npos) << result.message();
  EXPECT_FALSE(game.Tap("UI Root/CreditsPanel/Nothing"));
  ASSERT_TRUE(game.Tap("UI Root/CreditsPanel/Frame/Close"));
  EXPECT_TRUE(game.Misses("CreditsPanel"));
}

// Even with connection errors, each purchase must count once. The data is compared at the end.
TEST_F(PlayStory, BearsTroubleOnTheLine)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  // Each fault below hits one purchase call and then ends, so the later calls go through.
  const CallFilter once{.call = "item.quickBuy", .times = 1};
  const int before = Owned(deed);
  server.Lose(once);
  BuyDeed();
  // Gives the game time to get over this fault before the next one begins. The delay of 3 seconds
  // below fits into the same 5.
  game.Rest(5);
  server.Double(once);
  BuyDeed();
  game.Rest(5);
  server.Delay(3, once);
  BuyDeed();
  game.Rest(5);
  // A purchase that was dropped would give fewer than 3 more, and one that counted twice would
  // give more.
  EXPECT_EQ(Owned(deed), before + 3);

  server.Fall(once);
  BuyDeed();
  const Ref<Object> notice = GlobalBubble::I->Reconnect;
  ASSERT_TRUE(game.Until([&] { return notice->activeInScene(); }));
  // The server must run again before the player taps the button, as the login that follows needs
  // its answers.
  server.Restart();
  ASSERT_TRUE(game.Tap(notice->path() + "/Frame/Button"));
  ASSERT_TRUE(game.LogIn("Robin"));
  // The fourth deed was bought while the connection broke, and it must be there after the new
  // login.
  EXPECT_EQ(Owned(deed), before + 4);
}

TEST_F(PlayStory, TellsWhereTheBooksDiffer)
{
  ASSERT_TRUE(game.LogIn("Robin"));
  const Json right = Books::Read();
  ItemProxy::Instance()->AddItem(deed, 2);
  Json played = Books::Read();
  // The other side has no wait at this place. A wait that ends now must be accepted, so the deeds
  // remain the only difference.
  played["letters"]["1"] = ServerTime::Now();  // this wait ends while the server tells its books
  const auto differences = Books::Differences(played, right);
  ASSERT_EQ(differences.size(), 1u);
  EXPECT_EQ(differences[0], "items/41030001: 2 in the game, nothing on the server");
  // The story's end compares the books again and would fail on the two added deeds. Exceptions
  // match the beginning of a difference's text.
  game.exceptions = {"items/41030001"};  // the server doesn't know them
}

// A letter's wait ends while the server tells its data slowly, at home and when the player ends a visit.
TEST_F(PlayStory, ComparesTheBooksWhileAWaitEnds)
{
  constexpr int place = 1, neighbour = 1001, slow = 8;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 5}));
  const auto compareAfter = [&](int seconds) {
    // The game and the server get the same end, so a reported difference can only come from the
    // time that passes while comparing.
    const int end = ServerSecond() + seconds;
    OrderProxy::Instance()->GetNormalOrderDataByPosition(0, place)->coolDown = end;
    Json records;
    records["orderList"][std::to_string(place)]["cooldown"] = end;
    server.Change("Robin", records);
    // The game's side is read first, and the server's data comes about 8 seconds later. Waits of
    // 1, 4 and 8 seconds therefore end early, halfway and close to the answer.
    server.Delay(slow, {.call = "game.init", .times = 1});
    game.CompareBooks();
  };
  for (const int seconds : {1, 4, slow}) {
    SCOPED_TRACE(seconds);
    compareAfter(seconds);
    DataManager::Instance()->EnterVisit(neighbour, 0);
    // The visit must be loaded completely, as CompareBooks takes another way when the player isn't
    // at home: it ends the visit.
    ASSERT_TRUE(game.Until(
        [] { return DataManager::Instance()->Mode() == GameMode::Other && RequestPacker::CanSendPacket; }));
    compareAfter(seconds);
    // CompareBooks may return before the town is ready again, and the next round needs a player
    // who is at home.
    ASSERT_TRUE(game.Until([] { return RequestPacker::CanSendPacket; }));
  }
}

TEST_F(PlayStory, ComparesWhatEveryHolderBelieves)
{
  // Needs no login, as just the types are compared. Data of a holder without a page would never be
  // read, so its mistakes would stay unnoticed.
  for (const std::string& holder : Books::HoldersWithoutPage()) {
    ADD_FAILURE() << holder << " has no page in the books: one line in its story, see Books.h";
  }
}

}  // namespace
