/*
 * Plays the wishes of Clara at the café: the player serves, tears or hurries them, and the tests
 * compare goods, gems and friendship points before and after. A test usually calls Begin to log in
 * with chosen items, then taps the café, whose window holds the buttons used here, and only then
 * may it call Serve. Taps go through the game to the server, and the results are read back from
 * FunctionalBuildingProxy and the player's items. Many tests also change the records of the server
 * or disturb its answers, so that it and the game disagree, and move its clock to end a wait.
 */
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "net/records/orders.h"
#include "orders/houses/FunctionalBuildingProxy.h"
#include "orders/letters/TrackCtrller.h"
#include "orders/letters/TrackProxy.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Ui.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;
// The same number finds the record of the friendship and, among the items of a login, sets its
// points.
constexpr int friendship = 15000001;
// The paths below are built from this one when the program starts, so it has to be defined before
// them.
const std::string panel = "UI Root/ConstructionOrderUI/Frame/";
const std::string serve = panel + "Wish/Serve", tear = panel + "Wish/Tear", hurry = panel + "Wait/Hurry",
                  more = panel + "Wait/Reset/Button", take = panel + "Present/Get";

// Refers to the record itself and doesn't check that there is one, so it may only be called after
// the login.
Vo::OrderBuildingFriendship& Clara()
{
  return *FunctionalBuildingProxy::Instance()->GetBuildingFriendship(friendship);
}

REGISTER Books::Page<FunctionalBuildingProxy>("friendships", [] {
  const auto clara = FunctionalBuildingProxy::Instance()->GetBuildingFriendship(friendship);
  std::map<std::string, int> told;
  // Before there is a record the page is empty, while Clara() can't be used then.
  if (!clara) return told;
  told["points"] = clara->friendshipExp;
  told["level"] = clara->friendshipLevel;
  told["presents"] = static_cast<int>(clara->rewardRecord.size());
  return told;
});

// A player who makes friends with Clara.
class CafeStory : public Play {
 protected:
  // The points choose the scene. A served wish brings 10 and the first present comes at 40, so
  // with 30 it is one wish away and with 40 it is waiting already. Sixty of each of the café's
  // goods are there to pay for wishes.
  void Begin(int points)
  {
    std::map<int, int> items{{coins, 1000}, {gems, 100}, {friendship, points}};
    for (const int wished : goodsForCafe) items[wished] = 60;
    ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = items, .records = known_}));
    game.Rest(1);
  }
  // How many things that Clara may wish for the player has.
  static int Goods()
  {
    int count = 0;
    for (const int wished : goodsForCafe) count += Owned(wished);
    return count;
  }
  static std::shared_ptr<FunctionalBuildingOrderInfo> Wish()
  {
    return FunctionalBuildingProxy::Instance()->GetFunctionalBuildingInfo(cafe)->orderInfo();
  }
  // The player has delivered an order before, so the first delivery isn't celebrated.
  const Json known_ = Json::Object(
      {{"profileInfoList", Json::Object({{"111", Json::Object({{"infoType", 111}, {"info", "1"}})}})}});
  // Waits two seconds after the tap, so that the answer of the server has arrived when the caller
  // looks at goods or points.
  void Serve()
  {
    ASSERT_TRUE(game.Tap(serve));
    game.Rest(2);
  }
};

TEST_F(CafeStory, WinsAFriendAndHerPresent)
{
  Begin(30);
  game.TakePicture("cafe-bubble");
  ASSERT_TRUE(game.Tap(cafe));
  ASSERT_TRUE(game.Sees("ConstructionOrderUI"));
  game.Rest(1);
  game.TakePicture("cafe-wish");
  const int first = Goods();
  Serve();
  EXPECT_LT(Goods(), first);
  // 30 points and 10 for the wish make 40, which is level 1 and brings the present.
  EXPECT_EQ(Clara().friendshipExp, 40);
  EXPECT_EQ(Clara().friendshipLevel, 1);
  game.TakePicture("cafe-present");
  const int before = Gems();
  ASSERT_TRUE(game.Tap(take));
  game.Rest(2);
  EXPECT_EQ(Gems(), before + 5);
  game.TakePicture("cafe-next-kind");
  // The goods are counted again, because the first wish has already taken some.
  const int second = Goods();
  Serve();  // the order of the next friendship level
  EXPECT_LT(Goods(), second);
}

// If the player closes the window before the answer comes, the present must still appear.
TEST_F(CafeStory, BringsThePresentAfterTheWindow)
{
  Begin(30);
  ASSERT_TRUE(game.Tap(cafe));
  // The delay must be set before the tap. It holds only the next answer to an order for three
  // seconds, so the window is closed while that is still on its way.
  server.Delay(3, {.call = "order.complete", .times = 1});
  ASSERT_TRUE(game.Tap(serve));
  ASSERT_TRUE(game.Tap(panel + "Close"));
  // With the café's window gone, the present has to come in a window of its own.
  ASSERT_TRUE(game.Sees("ConstructionFriendlyRewardsUI"));
  game.Rest(1);
  game.TakePicture("cafe-present-alone");
  const int before = Gems();
  ASSERT_TRUE(game.Tap("UI Root/ConstructionFriendlyRewardsUI/Frame/Present/Get"));
  game.Rest(2);
  EXPECT_EQ(Gems(), before + 5);
  EXPECT_TRUE(game.Misses("ConstructionFriendlyRewardsUI"));
}

// The server has given the present already, but the game doesn't know it.
TEST_F(CafeStory, GoesOnWithoutAPresentThatWasTaken)
{
  Begin(40);
  ASSERT_TRUE(game.Tap(cafe));
  const Json taken = Json::Object({{"rewardRecord", Json::Object({{"1", 1}})}});
  // This comes after the login, so the game still shows the present while the server has it on
  // record as taken.
  server.Change(
      "Robin",
      Json::Object({{"orderBuildingFriendshipList", Json::Object({{std::to_string(friendship), taken}})}}));
  const int before = Gems();
  ASSERT_TRUE(game.Tap(take));
  game.Rest(2);
  // The tap on the present brings no gems, but it mustn't block the café either: the next wish
  // still counts, from 40 to 50.
  EXPECT_EQ(Gems(), before);
  Serve();
  EXPECT_EQ(Clara().friendshipExp, 50);
}

// Two taps in one frame must cost only once.
TEST_F(CafeStory, ServesOnceForTwoTaps)
{
  Begin(0);
  ASSERT_TRUE(game.Tap(cafe));
  game.Rest(1);
  int asked = 0;
  const auto wish = Wish();
  // The sum has to be taken before serving, while the wish still holds what it asks for.
  for (const auto& goods : wish->require()) asked += static_cast<int>(goods.count);
  const int before = Goods();
  const auto button = Scene::Find(serve)->Get<EventListener>();
  // Calling the listener directly, with no rest between, puts both clicks into one frame.
  button->onClick(nullptr);
  button->onClick(nullptr);
  game.Rest(2);
  // If the wish asks for 7 things, exactly 7 may be gone and not 14. In the same way the points
  // must be 10 and not 20.
  EXPECT_EQ(Goods(), before - asked);
  EXPECT_EQ(Clara().friendshipExp, 10);
}

TEST_F(CafeStory, HurriesWishesAndAsksForMoreOfThem)
{
  Begin(0);
  ASSERT_TRUE(game.Tap(cafe));
  Serve();
  game.TakePicture("cafe-wait");
  // A script opened it elsewhere.
  const auto house = FunctionalBuildingProxy::Instance()->GetFunctionalBuildingInfo(cafe);
  // Opens the window at another place first and closes it. After that it must come up at the
  // button that was tapped and not where it was last.
  KelEngine::UI::UIModule::Instance()
      ->GetWindow("ConstructionOrderRefreshUI")
      ->Open({house, Value(), Vec3(9, 9, 0)});
  game.Rest(1);
  KelEngine::UI::UIModule::Instance()->CloseWindow("ConstructionOrderRefreshUI");
  game.Rest(1);
  // The place is kept in pixels before the window opens, so that the second tap hits the same spot
  // even if something else lies there now.
  const Vec2 finger = Ui::camera()->WorldToScreen(Scene::Find(hurry)->position()).xy();
  ASSERT_TRUE(game.Tap(hurry));  // the first tap on the price
  ASSERT_TRUE(game.Sees("ConstructionOrderRefreshUI"));
  game.TakePicture("cafe-hurry");
  game.Rest(0.5);
  const int before = Gems();
  Finger::Tap(finger);
  game.Rest(1);
  EXPECT_LT(Gems(), before) << "the second tap, at the same place";
  // Hurrying one wish mustn't disturb the later ones, so three more are served, each followed by
  // its full wait.
  for (int i = 0; i < 3; i++) {
    Serve();
    game.Pass(1300);
  }
}

TEST_F(CafeStory, BuysMoreWishesForToday)
{
  constexpr int wishesADay = 5;
  Begin(40);
  // The wishes are counted by the day. Four waits of 1300 take 5200, and from the start of a day
  // they can't run into the next one, which would begin a new count.
  game.Pass(FunctionalBuildingProxy::NextDay() - server.time());  // begin at the start of a day
  ASSERT_TRUE(game.Tap(cafe));
  ASSERT_TRUE(game.Tap(take));
  game.Rest(2);
  for (int i = 0; i < wishesADay; i++) {
    // Time passes only between the wishes and not after the fifth, so the window is left at the
    // offer to buy more.
    if (i > 0) game.Pass(1300);
    Serve();
  }
  game.TakePicture("cafe-enough");
  EXPECT_EQ(Game::Read(more), "5 more wishes");
  const int before = Gems(), left = Goods();
  ASSERT_TRUE(game.Pay(more));
  EXPECT_LT(Gems(), before);
  game.Rest(2);
  Serve();
  EXPECT_LT(Goods(), left);
}

TEST_F(CafeStory, TearsAWish)
{
  Begin(0);
  ASSERT_TRUE(game.Tap(cafe));
  const auto wish = Wish();
  const std::string title = Game::Read(panel + "Wish/Title");
  ASSERT_TRUE(game.Tap(tear));
  game.Rest(1);
  game.TakePicture("cafe-question");
  // The first answer cancels and must leave the wish as it was. Without a second argument, as
  // below, the question is confirmed.
  ASSERT_TRUE(game.Answer("Throw this wish away?", "Cancel"));
  game.Rest(1);
  EXPECT_FALSE(wish->isCooling());
  ASSERT_TRUE(game.Tap(tear));
  ASSERT_TRUE(game.Answer("Throw this wish away?"));
  game.Rest(2);
  game.TakePicture("cafe-torn");
  EXPECT_TRUE(Scene::Find(hurry)->activeInScene());
  // After 585 the wait isn't over, but the button to hurry has gone already. Another 16 make 601,
  // and then the next wish is there.
  game.Pass(585);
  game.Rest(1);
  EXPECT_FALSE(Scene::Find(hurry)->activeInScene()) << "it asks to pay nothing";
  game.Pass(16);
  game.Rest(1);
  game.TakePicture("cafe-other-wish");
  EXPECT_NE(Game::Read(panel + "Wish/Title"), title);
  Serve();
  EXPECT_EQ(Clara().friendshipExp, 10);
}

// The server has another wish than the game.
TEST_F(CafeStory, FetchesAWishThatItHasMissed)
{
  Begin(0);
  ASSERT_TRUE(game.Tap(cafe));
  // Picks an order that the game surely doesn't have: if its wish is 80210003 the server gets
  // 80210001, otherwise 80210003.
  const int other = Wish()->orderConfig()->orderId == 80210003 ? 80210001 : 80210003;
  server.Change("Robin",
                Json::Object({{"orderList", Json::Object({{"21", Json::Object({{"orderId", other}})}})}}));
  // The first try meets the other wish on the server and brings no points, but the game then
  // learns of it. The second one counts, so the sum is 10 and not 20.
  Serve();
  Serve();
  EXPECT_EQ(Clara().friendshipExp, 10);
}

// Clara also wishes for the player's last sunflowers. The game asks before the player buys the rest, and then
// Clara gets everything at once.
TEST_F(CafeStory, AsksAboutTheLastFlowersBeforeTheRestIsBought)
{
  // Begin would give 60 of each of the goods. Here some must be missing, and the sunflowers must
  // be just the three that the wish takes.
  ASSERT_TRUE(game.LogIn("Robin",
                         {.level = 8, .items = {{tulip, 5}, {sunflower, 3}, {gems, 50}}, .records = known_}));
  ASSERT_TRUE(game.Leave());
  const Json flowers = Json::Object({{"7401" + std::to_string(sunflower), 3}});
  // The wish is changed while the player is away, so the next login brings it.
  server.Change("Robin",
                Json::Object({{"orderList", Json::Object({{"21", Json::Object({{"target", flowers}})}})}}));
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(game.Tap(cafe));
  ASSERT_TRUE(game.Sees("ConstructionOrderUI"));
  game.Rest(1);
  game.TakePicture("cafe-missing");
  ASSERT_TRUE(game.Tap(serve));
  // "No" must lead back to the purchase, where the second round pays again without a new tap on
  // Serve. In both rounds the 50 gems are still there when the question appears, so nothing is
  // paid before "Yes".
  for (const std::string answer : {"No", "Yes"}) {
    ASSERT_TRUE(game.Pay("UI Root/BuyMaterialPanel/Frame/Buy"));
    game.Rest(1);
    game.TakePicture("cafe-last-flowers");
    EXPECT_EQ(Gems(), 50);
    ASSERT_TRUE(game.Tap("UI Root/ConsumeMaterialPanel/Frame/" + answer));
  }
  game.Rest(2);
  EXPECT_LT(Gems(), 50);
  EXPECT_EQ(Owned(sunflower), 0);
  EXPECT_EQ(Clara().friendshipExp, 10);
}

// Clara's next wish becomes ready while the player reads the letters of the order board. It isn't one of
// them.
TEST_F(CafeStory, KeepsWishesOffTheOrderBoard)
{
  // Counts only the cells that are shown, as the list may also hold hidden ones.
  const auto letters = [] {
    const auto cells = Scene::Find("UI Root/OrderPanel/CenterAnchor/LeftScrollView")->children();
    return std::ranges::count_if(cells, [](const Object* cell) { return cell->activeInScene(); });
  };
  Begin(0);
  ASSERT_TRUE(game.Tap(cafe));
  Serve();
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(game.Tap(board));
  ASSERT_TRUE(game.Sees("OrderPanel"));
  game.Rest(1);
  const auto before = letters();
  // This ends the wait for Clara's next wish while the board is open. If it were taken for a
  // letter, the number of cells would grow.
  game.Pass(1300);
  game.Rest(2);
  EXPECT_EQ(letters(), before);
}

// The rewards of a letter and of a wish wait on the truck. Each tap takes one.
TEST_F(CafeStory, LeavesNoRewardOnTheTruck)
{
  // Builds a reward as the server keeps it: the place it belongs to, its order and the money.
  const auto reward = [](int position, int orderId, int money) {
    return Json::Object({{"position", position},
                         {"orderId", orderId},
                         {"reward", Json::Object({{std::to_string(721111000001), money}})}});
  };
  Begin(0);
  ASSERT_TRUE(game.Leave());
  // The rewards are put in before the login, so the truck has both when the player comes.
  server.Change("Robin", Json::Object({{"orderBoardReward", Json::Object({{"1", reward(1, 1, 30)},
                                                                          {"21", reward(21, 1, 50)}})}}));
  ASSERT_TRUE(game.LogIn("Robin"));
  const int before = Coins();
  for (int i = 0; i < 2; i++) {
    game.Rest(2);
    ASSERT_TRUE(game.Tap(TrackProxy::Instance()->GetTruck()));
  }
  game.Rest(2);
  // The exact sum shows that both were paid and neither twice: 30 + 50 = 80.
  EXPECT_EQ(Coins(), before + 30 + 50);
}

// Whatever happens to the calls and answers, each wish costs and pays once.
TEST_F(CafeStory, ServesOnceThroughAllFaults)
{
  Begin(40);
  ASSERT_TRUE(game.Tap(cafe));
  ASSERT_TRUE(game.Tap(take));
  game.Rest(2);
  // Each entry only sets up a fault and is called just before the tap. Those without a call name
  // hit the next three calls, whichever they are.
  const std::vector<std::function<void()>> faults{
      [this] { server.Lose({.call = "order.complete", .times = 1}); },
      [this] { server.Lose({.call = "order.getReward", .times = 1}); },
      [this] { server.Garble({.call = "order.getReward", .times = 1}); },
      [this] { server.Double({.times = 3}); },
      [this] { server.Delay(4, {.times = 3}); },
  };
  for (const auto& begin : faults) {
    const int before = Clara().friendshipExp, left = Goods();
    begin();
    ASSERT_TRUE(game.Tap(serve));
    // Thirty seconds are far more than the longest delay of 4, so the game has time to ask again
    // and recover.
    game.Rest(30);
    // Ends what is left of the fault, so that it can't reach into the next round.
    server.Behave();
    EXPECT_GT(Clara().friendshipExp, before);
    EXPECT_LT(Goods(), left);
    // The wait has to be over before the next round, or there would be no wish to serve.
    game.Pass(1300);
    game.Rest(2);
  }
}

}  // namespace
