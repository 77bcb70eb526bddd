/*
 * Plays the board of letters through the game's own widgets and checks the outcome in the order
 * data and the player's stock. A letter is chosen first, and then delivered or torn. Delivery
 * takes the flowers at once, but the coins come only when the returned truck is tapped. A torn
 * letter leaves its place cooling until time or gems bring the next one. Each story logs in anew,
 * mostly through Begin, whose record keeps the panel for the first letter away.
 */
#include "items/ItemProxy.h"
#include "items/UserDataManager.h"
#include "orders/OrderProxy.h"
#include "orders/TrackProxy.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/EventListener.h"
#include "tests/play/Play.h"

namespace {

constexpr int board = 28100001, tulip = 40010001, daisy = 40010002, coins = 11000001, gems = 10000001;
const std::string panel = "UI Root/OrderPanel/CenterAnchor/";
const std::string deliver = panel + "CompleteBtn", tear = panel + "DeleteBtn";

int Coins()
{
  return UserDataManager::Instance()->GetCurrency(coins);
}

int Gems()
{
  return UserDataManager::Instance()->GetCurrency(gems);
}

int Owned(int item)
{
  return ItemProxy::Instance()->GetItemCount(item);
}

// The place is the same number that On takes, so a story can tap a letter and look up its data
// with one number.
std::string Letter(int place)
{
  return panel + "LeftScrollView/children_" + std::to_string(place);
}

NormalOrderInfoPtr On(int place)
{
  return OrderProxy::Instance()->GetNormalOrderDataByPosition(0, place);
}

Target Truck()
{
  return TrackProxy::Instance()->GetTruck();
}

// Somebody who answers letters.
class LettersStory : public Play {
 protected:
  // The items come by value, so the coins can be added without touching the caller's map. They are
  // set to 1000 even if the caller gave another sum.
  void Begin(int level, std::map<int, int> items)
  {
    items[coins] = 1000;
    ASSERT_TRUE(game.LogIn("June", {.level = level, .items = items, .records = known_}));
    ASSERT_TRUE(game.Tap(board));
    ASSERT_TRUE(game.Sees("OrderPanel"));
    game.Rest(1);
  }
  // The first letter was celebrated long ago.
  const Json known_ = Json::Object(
      {{"profileInfoList", Json::Object({{"111", Json::Object({{"infoType", 111}, {"info", "1"}})}})}});
};

TEST_F(LettersStory, SendsFlowersAndGetsPaid)
{
  // Begin isn't used here: without its record this counts as the first letter, and the panel at
  // the end appears.
  ASSERT_TRUE(game.LogIn("June", {.level = 2, .items = {{coins, 1000}, {tulip, 10}}}));
  ASSERT_TRUE(game.Tap(board));
  ASSERT_TRUE(game.Sees("OrderPanel"));
  game.Rest(1);
  game.TakePicture("letters-board");
  // Read before the delivery, since the place may hold another letter afterwards.
  const int paid = On(1)->clientCompleteRewardEntitys().front().count;
  ASSERT_TRUE(game.Tap(Letter(1)));
  ASSERT_TRUE(game.Tap(deliver));
  EXPECT_EQ(Owned(tulip), 7);
  EXPECT_TRUE(game.Misses("OrderPanel"));
  game.Rest(0.6);
  game.TakePicture("letters-truck-loads");
  game.Rest(4);
  game.TakePicture("letters-truck-leaves");
  // The truck is still on its way, so nothing is paid yet.
  EXPECT_EQ(Coins(), 1000);
  game.Rest(23);
  game.TakePicture("letters-truck-is-back");
  ASSERT_TRUE(game.Tap(Truck()));
  ASSERT_TRUE(game.Sees("FirstOrderCompletePanel"));
  EXPECT_EQ(Coins(), 1000 + paid);
  game.Rest(1.5);
  game.TakePicture("letters-first");
  ASSERT_TRUE(game.Tap("UI Root/FirstOrderCompletePanel/Close"));
}

// Torn letters are followed by others after a while, or at once for gems.
TEST_F(LettersStory, TearsALetterAndHurriesTheNext)
{
  Begin(5, {{gems, 50}});
  ASSERT_TRUE(game.Tap(Letter(2)));
  ASSERT_TRUE(game.Tap(tear));
  game.Rest(2);
  game.TakePicture("letters-torn");
  EXPECT_TRUE(On(2)->isCoolDown());
  // After 2 + 300 seconds the place still cools, and after another 301, about 603 in all, it no
  // longer does. The wait thus ends between these two.
  game.Pass(300);
  EXPECT_TRUE(On(2)->isCoolDown());
  game.Pass(301);
  EXPECT_FALSE(On(2)->isCoolDown());
  // The letter isn't tapped again, so this relies on place 2 staying chosen when its letter is
  // replaced.
  ASSERT_TRUE(game.Tap(tear));
  game.Rest(2);
  const int price = On(2)->coolCost();
  EXPECT_GT(price, 0);
  ASSERT_TRUE(game.Tap(panel + "OrderCool/BuyBtn"));
  EXPECT_EQ(Gems(), 50 - price);
  EXPECT_FALSE(On(2)->isCoolDown());
}

// Two taps in one frame are one delivery, and the truck drives once.
TEST_F(LettersStory, SendsOnceForTwoTaps)
{
  Begin(2, {{tulip, 10}, {daisy, 10}});
  ASSERT_TRUE(game.Tap(Letter(1)));
  // The handler is called directly, because no frame may pass between the two clicks. One delivery
  // leaves 7 of 10 tulips, two would leave 4.
  const auto button = Scene::Find(deliver)->Get<EventListener>();
  button->onClick(nullptr);
  button->onClick(nullptr);
  game.Rest(2);
  EXPECT_EQ(Owned(tulip), 7);
  // Nor does anything leave while it is away.
  ASSERT_TRUE(game.Tap(board));
  ASSERT_TRUE(game.Tap(Letter(2)));
  game.Rest(1);
  game.TakePicture("letters-truck-is-away");
  Scene::Find(deliver)->Get<EventListener>()->onClick(nullptr);
  EXPECT_EQ(Owned(daisy), 10);
}

// The last flowers of a kind only go after a question, and what was missing can be bought.
TEST_F(LettersStory, AsksBeforeTheLastFlowersGo)
{
  Begin(2, {{daisy, 3}});
  ASSERT_TRUE(game.Tap(Letter(2)));
  ASSERT_TRUE(game.Tap(deliver));
  game.Rest(1);
  game.TakePicture("letters-last-flowers");
  // The tap on the button has gone through, yet nothing is taken before the question is answered.
  EXPECT_EQ(Owned(daisy), 3);
}

}  // namespace
