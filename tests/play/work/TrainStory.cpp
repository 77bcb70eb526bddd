// A train arrives, is loaded, leaves, and brings things back.

#include <gtest/gtest.h>

#include <functional>
#include <vector>

#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "engine/windows/UIModule.h"
#include "net/AppData.h"
#include "net/records/orders.h"
#include "orders/trains/TrainCtrllerProxy.h"
#include "orders/trains/TrainOrderEvent.h"
#include "orders/trains/TrainOrderProxy.h"
#include "orders/trains/TrainUIAniCtrller.h"
#include "platform/audio/AudioSource.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"
#include "session/DataManager.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"
#include "ui/parts/CustomButton.h"

namespace {

using namespace Ids;
// HelpsANeighbour visits this town and relies on its second wagon being empty.
constexpr int birchwater = 1003;
constexpr int bread = 42010002;
constexpr int normalBoard = OrderBoardType::normal_train_board_id;
constexpr int hour = 3600, day = 24 * hour;
// This path covers only the part of the normal train. The Close button and the luxury train lie
// outside it, so tests spell out their paths.
const std::string window = "UI Root/TrainStationPanel/CenterAnchor/Normal/",
                  tip = "UI Root/ItemInfoTipHelper/";

// The page takes the order data of both boards, by board. A board without a train or without data
// gets no entry, so an absent train differs from an empty one.
REGISTER Books::Page<TrainOrderProxy>("trains", [] {
  std::map<int, std::shared_ptr<Vo::OrderTrain>> trains;
  for (const int boardId : {normalBoard, OrderBoardType::luxury_train_board_id}) {
    const auto train = TrainOrderProxy::Instance()->GetTrainOrderInfoByBoardId(boardId, true);
    if (train && train->data) trains[boardId] = train->data;
  }
  return trains;
});

// Wagons count from 1 here, but carbinInfo() counts from 0: wagon 2 is carbinInfo()[1].
std::string Wagon(int number, const std::string& part)
{
  return window + "TrainOrder/children_" + std::to_string(number) + "/" + part;
}

// A full trip runs through the states ArrivingWaitingLoad, ArrivingWaitingReward, Reward and
// Preview, and then begins again. Loading the last wagon sends the train off, time brings it back,
// and claiming the last reward brings the preview of the next one. Begin, Load and Claim do the
// player's part, and Is waits for a state between them.
class TrainStory : public Play {
 protected:
  // The train is looked up on each call, because another one takes its place after a trip or on a
  // visit. Its data can still be missing just after a visit has begun.
  static TrainOrderInfoPtr Train()
  {
    return TrainOrderProxy::Automatic()->GetTrainOrderInfoByBoardId(normalBoard, true);
  }
  // The state alone isn't enough: it can already have changed while the train still drives.
  // Waiting for IsMove to end keeps the next tap from hitting a moving train.
  bool Is(TrainState state)
  {
    return game.Until([=] { return Train()->trainState() == state && !Train()->IsMove; });
  }

  // The coins for loading all wagons.
  static int Pay()
  {
    int coins = 0;
    // Only the first reward of a wagon is counted, which is paid at loading. What the train brings
    // back isn't included. Call this before the next train replaces the present one.
    for (const auto& cabin : Train()->carbinInfo()) coins += cabin->rewardEntity[0].count;
    return coins;
  }

  // Logs in with everything that the first train needs. The train is at the station.
  Player::Result Begin()
  {
    // The goods are enough for three wagons without buying. The first takes 8 of the 30
    // sunflowers, the second takes bread, and the third takes 2 honey.
    const Start start{.level = 8,
                      .items = {{sunflower, 30}, {bread, 4}, {honey, 4}, {gems, 100}, {tulip, 9}}};
    if (const auto result = game.LogIn("Robin", start); !result) return testing::AssertionFailure();
    if (!Is(TrainState::ArrivingWaitingLoad)) return testing::AssertionFailure() << "no train comes";
    return OpenStation();
  }
  Player::Result OpenStation()
  {
    // A failed tap is returned as it is, so the message tells whether the station or its window
    // was the trouble.
    const auto result = game.Tap(station);
    return result ? game.Sees("TrainStationPanel") : result;
  }
  Player::Result Load(int wagon)
  {
    // The first tap opens the tip of the wagon, the second presses the button in it. Success
    // doesn't mean that the wagon is loaded: the server may still have to answer, or a window may
    // offer the missing goods. Tests therefore wait or check afterwards.
    const auto result = game.Tap(Wagon(wagon, "Open/Sprite"));
    return result ? game.Tap(tip + "CarbinTip/right/FillButton") : result;
  }
  Player::Result Claim(int wagon)
  {
    // This works only in the state Reward, and each wagon has to be claimed on its own.
    return game.Tap(window + "TrainRewards/children_" + std::to_string(wagon) + "/CustomIcon");
  }
};

// The player's own flowers go together with the bought ones.
TEST_F(TrainStory, AsksBeforeBoughtGoodsTakeTheLastFlowers)
{
  // Wagon 1 needs 8 sunflowers, so 7 must be bought and the last own one goes with them.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{sunflower, 1}, {gems, 100}, {tulip, 9}}}));
  ASSERT_TRUE(Is(TrainState::ArrivingWaitingLoad));
  ASSERT_TRUE(OpenStation());
  ASSERT_TRUE(Load(1));
  // After "No" the purchase window must still be open, because the second round pays there again.
  // The gems are checked before each answer: neither the first try nor the open question may cost
  // anything.
  for (const std::string answer : {"No", "Yes"}) {
    ASSERT_TRUE(game.Pay("UI Root/BuyMaterialPanel/Frame/Buy"));
    EXPECT_EQ(Gems(), 100);
    ASSERT_TRUE(game.Tap("UI Root/ConsumeMaterialPanel/Frame/" + answer));
    game.Rest(2);
  }
  EXPECT_EQ(Owned(sunflower), 0);
  EXPECT_LT(Gems(), 100);
}

// Not only the arrow beside the house leads there.
TEST_F(TrainStory, LeadsToTheHouseThatMakesTheGoods)
{
  ASSERT_TRUE(Begin());
  ASSERT_TRUE(game.Tap(Wagon(2, "Open/Sprite")));
  game.Rest(0.5);
  // The tap goes to the point on the screen where the picture of the house is, not to an object by
  // its path. So it also fails if something else lies over the picture.
  const auto house = Scene::Find(tip + "CarbinTip/left/source_icon");
  // The viewport runs from 0 to 1 in both directions, and the screen is 1280 by 720. A place of
  // (0.25, 0.5) becomes the point (320, 360).
  const Vec3 place = Ui::camera()->WorldToViewport(house->position());
  ASSERT_TRUE(game.Tap(Vec2(place.x * 1280, place.y * 720)));
  EXPECT_TRUE(game.Misses("TrainStationPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("train goods"));
}

TEST_F(TrainStory, LoadsATrainAndGetsWhatItBringsBack)
{
  ASSERT_TRUE(Begin());
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("train waits"));
  // The amount is kept before the first wagon is loaded, so that the gain of all three can be
  // compared with Pay.
  const int before = Coins();
  ASSERT_TRUE(game.Tap(Wagon(1, "Open/Sprite")));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("train wagon"));
  const auto& cabin = *Train()->carbinInfo()[0];
  const auto number = [](const EntityData& gain) { return std::to_string(gain.count); };
  // The tip must show the same numbers as the data: what is paid now, and what comes back later.
  EXPECT_EQ(game.Read(tip + "CarbinTip/left/pay/children_1"), number(cabin.rewardEntity[0]));
  EXPECT_EQ(game.Read(tip + "CarbinTip/left/later"), number(*cabin.returnReward()));
  ASSERT_TRUE(game.Tap(tip + "CarbinTip/right/FillButton"));
  game.Rest(2);
  // 30 - 8 = 22 sunflowers are left.
  EXPECT_EQ(Owned(sunflower), 22);
  EXPECT_TRUE(game.TakePicture("train loads"));
  for (const int wagon : {2, 3}) ASSERT_TRUE(Load(wagon));
  game.Rest(3);
  EXPECT_TRUE(game.TakePicture("train leaves"));
  // The coins are paid while the train is loaded, so the full sum is there before it comes back.
  EXPECT_EQ(Coins(), before + Pay());
  ASSERT_TRUE(Is(TrainState::ArrivingWaitingReward));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("train away"));

  // rewardBackTime is a point in time, but Pass takes a duration, so the present time is
  // subtracted. This stops 15 seconds before the return, when hurrying must cost nothing.
  game.Pass(Train()->data->rewardBackTime - ServerTime::Now() - 15);
  EXPECT_EQ(game.Read(window + "WaitingReward/CustomButton"), "Free");
  game.Pass(hour);
  ASSERT_TRUE(Is(TrainState::Reward));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("train back"));
  // The same hint is checked twice: it must be on while rewards wait and off after they are taken.
  const auto hint = Scene::Find("UI Root/GameMainUI/BottomRightAnchor/Grid/TrainButton/Hint");
  EXPECT_TRUE(hint->activeSelf());
  // These counts are taken before claiming, so the checks don't depend on what Robin owned at the
  // start.
  const int ownedNails = Owned(nails), ownedDeeds = Owned(deed);
  for (const int wagon : {1, 2, 3}) ASSERT_TRUE(Claim(wagon));
  EXPECT_EQ(Owned(deed), ownedDeeds + 1);
  EXPECT_EQ(Owned(nails), ownedNails + 4);
  ASSERT_TRUE(Is(TrainState::Preview));
  game.Rest(1);
  EXPECT_FALSE(hint->activeSelf());
  EXPECT_TRUE(game.TakePicture("train next"));

  // For gems it arrives at once.
  ASSERT_TRUE(game.Pay(window + "Preview/CustomButton"));
  // This must come true without any passing of time, as the arrival was paid for.
  ASSERT_TRUE(Is(TrainState::ArrivingWaitingLoad));
  game.Rest(3);
}

// Most neighbours have no trains, though their levels are high enough.
TEST_F(TrainStory, LocksNoTrainOfANeighbour)
{
  constexpr int sunnyHollow = 1004;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  // EnterVisit only starts the visit. The station may be tapped when the mode has changed and the
  // town has had time to appear.
  DataManager::Instance()->EnterVisit(sunnyHollow, 0);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  game.Rest(4);
  ASSERT_TRUE(game.Tap(station));
  ASSERT_TRUE(game.Sees("TrainStationPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("train neighbour"));
  // Both halves of the window have to say it, the one for the luxury train too.
  for (const std::string side : {"Normal", "Luxury"})
    EXPECT_EQ(game.Read("UI Root/TrainStationPanel/CenterAnchor/" + side + "/Tips"), "No train right now");
}

// The server refuses a train once. When the player looks at the station, the game asks again.
TEST_F(TrainStory, AsksAgainForTheFirstTrain)
{
  // The refusal is set before the login, because the first train is requested then. It counts for
  // one call, so the request made on opening the station succeeds.
  server.Refuse(20001, {.call = "order.flushTrainOrder", .times = 1});
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  ASSERT_TRUE(game.Answer("Something got stuck"));
  ASSERT_TRUE(OpenStation());
  EXPECT_TRUE(Is(TrainState::ArrivingWaitingLoad));
}

TEST_F(TrainStory, AsksAgainForTheNextTrain)
{
  ASSERT_TRUE(Begin());
  for (const int wagon : {1, 2, 3}) ASSERT_TRUE(Load(wagon));
  game.Rest(2);
  game.Pass(hour);
  ASSERT_TRUE(Is(TrainState::Reward));
  // Set earlier, the refusal could hit another request. Here it meets the one for the next train,
  // which follows the last claim.
  server.Refuse(20001, {.call = "order.flushTrainOrder", .times = 1});
  for (const int wagon : {1, 2, 3}) ASSERT_TRUE(Claim(wagon));
  ASSERT_TRUE(game.Answer("Something got stuck"));
  // The window has to be opened anew, since looking at the station is what repeats the request.
  ASSERT_TRUE(game.Tap("UI Root/TrainStationPanel/CenterAnchor/Close"));
  ASSERT_TRUE(OpenStation());
  EXPECT_TRUE(Is(TrainState::Preview));
}

// The computer sleeps while the train drives away, and again while the next one arrives.
TEST_F(TrainStory, GoesOnAfterASleep)
{
  ASSERT_TRUE(Begin());
  for (const int wagon : {1, 2, 3}) ASSERT_TRUE(Load(wagon));
  game.Rest(2);
  game.Pass(hour);
  ASSERT_TRUE(Is(TrainState::Reward));
  for (const int wagon : {1, 2, 3}) ASSERT_TRUE(Claim(wagon));
  ASSERT_TRUE(Is(TrainState::Preview));
  // This moves the clock exactly to the arrival. A second later the train must be on its way in.
  game.Pass(Train()->data->arriveTime - ServerTime::Now());
  game.Rest(1);
  EXPECT_TRUE(Train()->IsMove);
  // After the sleep the state could look the same for the old train and a new one. A later arrival
  // time proves that the missed train was replaced.
  const int missed = Train()->data->arriveTime;
  game.Pass(3 * day);
  EXPECT_TRUE(game.Until([=] { return Train()->data->arriveTime > missed; }));
}

// The last train in the window was leaving when Robin left the town. When she comes back, she opens the
// window before the train on the map is loaded.
TEST_F(TrainStory, ShowsATrainThatIsNotOnTheMapYet)
{
  ASSERT_TRUE(Begin());
  auto* const trains = TrainCtrllerProxy::Instance();
  // This puts the train of the window where a departure leaves it, without waiting for one. If the
  // window kept that position, the wagon couldn't be tapped below.
  trains->GetTrainAni(normalBoard)->localPosition = TrainUIAniCtrller::normal_go;
  game.Rest(0.5);
  ASSERT_TRUE(game.Tap("UI Root/TrainStationPanel/CenterAnchor/Close"));
  // The trains on the map are gone now, and the station is opened at once, before new ones can be
  // loaded.
  trains->DestroyTrains();
  ASSERT_TRUE(OpenStation());
  EXPECT_TRUE(game.Tap(Wagon(1, "Open/Sprite")));
}

// The window is new, as after the start of the game or a change of the language.
TEST_F(TrainStory, ShowsATrainThatIsLeaving)
{
  ASSERT_TRUE(Begin());
  for (const int wagon : {1, 2, 3}) ASSERT_TRUE(Load(wagon));
  // A closed window could keep its old state. A destroyed one must be built again from the data,
  // here while the train is still driving.
  KelEngine::UI::UIModule::Instance()->DestroyWindow("TrainStationPanel");
  ASSERT_TRUE(OpenStation());
  EXPECT_TRUE(Train()->IsMove);
  // The new window never saw the loading, but must show the goods in the wagon.
  EXPECT_TRUE(Scene::Find(Wagon(1, "Heap"))->activeInScene());
}

// Two taps in one frame must load a wagon once. Missing goods can be bought.
TEST_F(TrainStory, BuysWhatAWagonLacks)
{
  // A single load leaves 20 - 8 = 12 sunflowers, a double one would leave 4. One bread is too
  // little for wagon 2.
  const Start start{.level = 8, .items = {{sunflower, 20}, {bread, 1}, {honey, 4}, {gems, 100}}};
  ASSERT_TRUE(game.LogIn("Robin", start));
  ASSERT_TRUE(Is(TrainState::ArrivingWaitingLoad));
  ASSERT_TRUE(OpenStation());
  ASSERT_TRUE(game.Tap(Wagon(1, "Open/Sprite")));
  // The callback is called directly, because no frame may pass between the two calls. The button
  // is fetched before the first one, so the second doesn't depend on the tip still being open.
  const auto load = Scene::Find(tip + "CarbinTip/right/FillButton")->Get<CustomButton>();
  load->successCallBack(nullptr);
  load->successCallBack(nullptr);
  game.Rest(1);
  EXPECT_EQ(Owned(sunflower), 12);
  ASSERT_TRUE(Load(2));
  ASSERT_TRUE(game.Sees("BuyMaterialPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("train buys"));
  const int before = Gems();
  ASSERT_TRUE(game.Pay("UI Root/BuyMaterialPanel/Frame/Buy"));
  game.Rest(2);
  EXPECT_LT(Gems(), before);
  // The own bread is used up with the bought one. Unlike the last flowers, it goes without a
  // question.
  EXPECT_EQ(Owned(bread), 0);
  EXPECT_TRUE(Train()->carbinInfo()[1]->isComplete());
}

// Half of the train is loaded, and friends were asked for the rest.
TEST_F(TrainStory, LetsATrainLeaveHalfFullAndMeetsAnother)
{
  ASSERT_TRUE(Begin());
  ASSERT_TRUE(Load(1));
  ASSERT_TRUE(game.Tap(Wagon(2, "Open/Sprite")));
  ASSERT_TRUE(game.Tap(tip + "CarbinTip/right/AskFriend"));
  // The request for help must be noted at once, before any friend has answered.
  EXPECT_TRUE(Train()->isSetAskedFriendByTrain());
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("train asks"));
  // Wagon 1 is already paid here. Nothing may be added for a train that leaves half full.
  const int before = Coins();
  // 52 hours are more than the train waits. It goes without a reward, so the next state is Preview
  // and not Reward.
  game.Pass(52 * hour);
  ASSERT_TRUE(Is(TrainState::Preview));
  EXPECT_EQ(Coins(), before);
  game.Rest(1);
}

// A friend loads the wagon, and the player sees that. The name on it follows the chosen language.
TEST_F(TrainStory, IsHelpedByAFriend)
{
  const std::string helper = "CompleteByFriend/CustomIcon/Count";
  ASSERT_TRUE(Begin());
  ASSERT_TRUE(game.Tap(Wagon(2, "Open/Sprite")));
  ASSERT_TRUE(game.Tap(tip + "CarbinTip/right/AskFriend"));
  ASSERT_TRUE(game.Tap("UI Root/TrainStationPanel/CenterAnchor/Close"));
  // The neighbour helps within this hour, while the window is closed. The result has to appear
  // when it opens again.
  game.Pass(hour);
  ASSERT_TRUE(OpenStation());
  ASSERT_TRUE(game.Until([] { return Train()->carbinInfo()[1]->isComplete(); }));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("train helped"));
  EXPECT_EQ(game.Read(Wagon(2, helper)), "Sunny Hollow");
  ASSERT_TRUE(game.Tap("UI Root/TrainStationPanel/CenterAnchor/Close"));
  // The first step goes to another language and the second one back, so the name must change both
  // ways. The window is closed before each change and opened afresh.
  for (const auto& [arrow, name] : {std::pair("Next", "暖阳坡"), std::pair("Previous", "Sunny Hollow")}) {
    ASSERT_TRUE(game.ChooseLanguage(arrow));
    ASSERT_TRUE(OpenStation());
    game.Rest(1);
    EXPECT_EQ(game.Read(Wagon(2, helper)), name);
    game.TakePicture(std::string("train helped ") + arrow);
    ASSERT_TRUE(game.Tap("UI Root/TrainStationPanel/CenterAnchor/Close"));
  }
  ASSERT_TRUE(OpenStation());
  // Wagon 2 is left out, because the friend has loaded it. With these two the train is full and
  // leaves.
  for (const int wagon : {1, 3}) ASSERT_TRUE(Load(wagon));
  ASSERT_TRUE(Is(TrainState::ArrivingWaitingReward));
  game.Rest(3);
}

// A friend loads the last wagon. The train goes and brings things back, also if the player doesn't look at
// the station.
TEST_F(TrainStory, LeavesWhenAFriendHasLoadedTheLastWagon)
{
  // This moves the clock to the latest departure. A train that still lacked a wagon would then go
  // to Preview, so the state checked afterwards shows whether the help counted.
  const auto wait = [this] { game.Pass(Train()->data->leftTime - ServerTime::Now()); };
  // Ben is a second player who talks to the server directly. He gives bread of his own for wagon 2
  // of Robin's train, and her game has to learn of it.
  const auto ben = [&] {
    Caller friendOfRobin(server, "Ben", {.level = 9, .items = {{bread, 9}}});
    friendOfRobin.Do("order.helpCommitTrainOrder", {AppData::USER_ID, Train()->data->orderType,
                                                    Train()->data->orderId, 2, 0, ServerTime::Now()});
    wait();
  };
  const auto neighbour = [&] { wait(); };  // helps after some minutes
  // An ASSERT in here leaves only the lambda, and the checks after help() still run. The hour
  // passes on the server alone, as Robin isn't in the game.
  const auto neighbourBeforeTheLogin = [&] {
    ASSERT_TRUE(game.Leave());
    server.Pass(hour);
    ASSERT_TRUE(game.LogIn("Robin"));
  };
  int number = 0;
  // The trace shows 0 for Ben, 1 for the neighbour, and 2 for help before the login.
  for (const auto& help : std::vector<std::function<void()>>{ben, neighbour, neighbourBeforeTheLogin}) {
    SCOPED_TRACE(number++);
    ASSERT_TRUE(Begin());
    for (const int wagon : {1, 3}) ASSERT_TRUE(Load(wagon));
    ASSERT_TRUE(game.Tap(Wagon(2, "Open/Sprite")));
    ASSERT_TRUE(game.Tap(tip + "CarbinTip/right/AskFriend"));
    ASSERT_TRUE(game.Tap("UI Root/TrainStationPanel/CenterAnchor/Close"));
    game.Rest(2);
    help();
    ASSERT_TRUE(Is(TrainState::ArrivingWaitingReward));
    game.Pass(hour);
    ASSERT_TRUE(Is(TrainState::Reward));
    ASSERT_TRUE(game.Leave());
  }
  // The last round ended with leaving. This login loads once more what the server has kept.
  ASSERT_TRUE(game.LogIn("Robin"));
}

// The player closes the game after loading the last wagon and comes back after three days. The reward must be
// there.
TEST_F(TrainStory, KeepsWhatWasEarnedForThreeDays)
{
  ASSERT_TRUE(Begin());
  for (const int wagon : {1, 2, 3}) ASSERT_TRUE(Load(wagon));
  // Two seconds let the loads reach the server before the game is left.
  game.Rest(2);
  ASSERT_TRUE(game.Leave());
  server.Pass(3 * day);
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(OpenStation());
  ASSERT_TRUE(Is(TrainState::Reward));
  // The count is taken after the login, so it shows what the claims add and nothing that came
  // before.
  const int before = Owned(deed);
  for (const int wagon : {1, 2, 3}) ASSERT_TRUE(Claim(wagon));
  EXPECT_EQ(Owned(deed), before + 1);
  ASSERT_TRUE(Is(TrainState::Preview));
  game.Rest(1);
}

// Even with connection errors, each wagon is paid once. The data is compared at the end.
TEST_F(TrainStory, IsPaidOnceWhateverTheLineDoes)
{
  // These are the four troubles: an answer 4 seconds late, a lost one, a doubled one and a garbled
  // one.
  const auto late = [](const Server& server, const CallFilter& calls) { server.Delay(4, calls); };
  const auto lost = [](const Server& server, const CallFilter& calls) { server.Lose(calls); };
  const auto doubled = [](const Server& server, const CallFilter& calls) { server.Double(calls); };
  const auto garbled = [](const Server& server, const CallFilter& calls) { server.Garble(calls); };
  // The plus turns each lambda into a plain function pointer. Without it the four would have
  // different types and couldn't stand in one list.
  for (const auto make : {+late, +lost, +doubled, +garbled}) {
    ASSERT_TRUE(Begin());
    const int before = Coins(), ownedDeeds = Owned(deed);
    // These three calls load, start and reward a train, so repeating one carelessly would pay
    // twice or lose something. Each is disturbed once, and the next try goes through.
    for (const char* call : {"order.commitTrainOrder", "order.startTrain", "order.claimTrainReward"})
      make(server, {.call = call, .times = 1});
    for (const int wagon : {1, 2, 3}) ASSERT_TRUE(Load(wagon));
    // A loaded wagon must not offer loading again, even while its answer is still under way.
    EXPECT_FALSE(game.Tap(Wagon(1, "Open/Sprite")));
    ASSERT_TRUE(Is(TrainState::ArrivingWaitingReward));
    // A minute is enough for the repeated calls to finish, so a second payment would show in the
    // sum.
    game.Rest(60);
    EXPECT_EQ(Coins(), before + Pay());
    game.Pass(hour);
    ASSERT_TRUE(Is(TrainState::Reward));
    for (const int wagon : {1, 2, 3}) ASSERT_TRUE(Claim(wagon));
    game.Rest(60);
    EXPECT_EQ(Owned(deed), ownedDeeds + 1);
    // Troubles that were not used up must not reach the logout or the next round.
    server.Behave();
    ASSERT_TRUE(game.Leave());
  }
  ASSERT_TRUE(game.LogIn("Robin"));
}

// Loads a wagon in the last second, and keeps the window open while the train leaves.
TEST_F(TrainStory, LoadsInTheLastSecond)
{
  ASSERT_TRUE(Begin());
  for (const int wagon : {1, 2}) ASSERT_TRUE(Load(wagon));
  game.Rest(2);
  ASSERT_TRUE(game.Tap(Wagon(3, "Open/Sprite")));
  // Two seconds are left before the departure, so the load and the departure can cross on their
  // way.
  game.Pass(Train()->data->leftTime - ServerTime::Now() - 2);
  const int before = Owned(honey);
  const bool isLoaded = static_cast<bool>(game.Tap(tip + "CarbinTip/right/FillButton"));
  game.Rest(20);
  // Both results are allowed, but not a mixture. If honey was taken, it must be exactly 2, and the
  // full train goes to earn its reward. If before is 4 and 4 are left, the train must have gone
  // without one, to Preview.
  EXPECT_EQ(Owned(honey), isLoaded && before != Owned(honey) ? before - 2 : before);
  const TrainState state = Train()->trainState();
  EXPECT_EQ(state, Owned(honey) < before ? TrainState::ArrivingWaitingReward : TrainState::Preview);
}

// The train whistles in the tunnel, drives to its place and stops there.
TEST_F(TrainStory, IsHeardBeforeItIsSeen)
{
  ASSERT_TRUE(Begin());
  ASSERT_TRUE(game.Tap("UI Root/TrainStationPanel/CenterAnchor/Close"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("train at the station"));
  // The message only plays the animation and leaves the order as it is. That is why the state is
  // still ArrivingWaitingLoad after both drives.
  Messenger::Broadcast(TrainOrderEvent::TrainLeavingAnimation, {normalBoard});
  for (const char* name : {"train drives 1", "train drives 2", "train drives 3"}) {
    game.Rest(2);
    EXPECT_TRUE(game.TakePicture(name));
  }
  ASSERT_TRUE(Is(TrainState::ArrivingWaitingLoad));
  Messenger::Broadcast(TrainOrderEvent::TrainArrivingAnimation, {normalBoard});
  // Half a second into the arrival the whistle must already sound, while the train still has no
  // width and can't be seen.
  game.Rest(0.5);
  const auto train = TrainCtrllerProxy::Instance()->GetTrain(normalBoard);
  EXPECT_TRUE(train->Find("TrainHead")->Get<AudioSource>()->isPlaying());
  EXPECT_EQ(train->localScale.x, 0);
  for (const char* name : {"train comes 0", "train comes 1", "train comes 2"}) {
    game.Rest(0.5);
    EXPECT_TRUE(game.TakePicture(name));
  }
  ASSERT_TRUE(Is(TrainState::ArrivingWaitingLoad));
}

TEST_F(TrainStory, HelpsANeighbour)
{
  // Robin brings several goods, as the neighbour's wagon decides what it takes. The test reads the
  // item from the wagon.
  const Start start{.level = 12, .items = {{bread, 9}, {42010003, 9}, {42040001, 9}}};
  ASSERT_TRUE(game.LogIn("Robin", start));
  DataManager::Instance()->EnterVisit(birchwater, 0);
  // The mode can change before the neighbour's train has arrived, so both are awaited.
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other && Train()->data; }));
  game.Rest(10);
  ASSERT_TRUE(OpenStation());
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("train of a neighbour"));
  // The same cabin is kept over the loading, and its own state must change to complete.
  const auto cabin = Train()->carbinInfo()[1];
  const int item = cabin->costEntity[0].itemDefId, before = Owned(item);
  EXPECT_FALSE(cabin->isComplete());
  ASSERT_TRUE(Load(2));
  game.Rest(3);
  EXPECT_TRUE(cabin->isComplete());
  EXPECT_EQ(Owned(item), before - cabin->costEntity[0].count);
  // The visit ends before the test does, so the game is back in Robin's own town with her own
  // data.
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Self; }));
  game.Rest(10);
}

}  // namespace
