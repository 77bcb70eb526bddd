// The store: gems for real money, coins for gems, Pip's pack, and the presents for payments.

#include <gtest/gtest.h>

#include "engine/messages/GlobalBubble.h"
#include "events/presents/ActivityManager.h"
#include "events/presents/ActivityProxy.h"
#include "events/store/RechargePanel.h"
#include "platform/scene/Scene.h"
#include "sdk/PracticeKit.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;
constexpr int handful = 60, hour = 3600;
const std::string more = "UI Root/GameMainUI/TopLeftAnchor/", store = "UI Root/RechargePanel/";
const std::string question = "UI Root/KitScreen/Questions/Pay/Frame/";
const std::string result = "UI Root/RechargeResultPanel/Frame/Ok",
                  crate = "UI Root/ActivityLevelGiftPackPanel/";

class StoreStory : public Play {
 protected:
  static double Paid()
  {
    return ActivityProxy::Instance()
        ->GetActivityData(ActivityType::RechargeRewards)
        ->recharge.record->extra->totalPrice;
  }
  Player::Result Take(int product)
  {
    return game.Tap(store + "Gems/Grid/item" + std::to_string(product) + "/Buy");
  }
};

TEST_F(StoreStory, SellsGemsForMoneyAndCoinsForGems)
{
  ASSERT_TRUE(game.LogIn("June", {.level = 4, .items = {{gems, 0}, {coins, 0}}}));
  EXPECT_FALSE(ActivityProxy::Instance()->rechargeRewardState()) << "a red dot for who has paid nothing";
  ASSERT_TRUE(game.Tap(more + "Coins/More"));
  ASSERT_TRUE(game.Tap(store + "Coins/Grid/item1/Buy"));  // June has no gems, so a dialog leads her to them
  ASSERT_TRUE(game.Tap(GlobalBubble::I->Dialog->ConfirmBtn));
  ASSERT_TRUE(Take(1));
  ASSERT_TRUE(game.Tap(question + "No"));  // after "No" the store stays open
  ASSERT_TRUE(Take(1));
  ASSERT_TRUE(game.Tap(question + "Yes"));
  ASSERT_TRUE(game.Sees("RechargeResultPanel"));
  EXPECT_TRUE(game.TakePicture("store result"));
  ASSERT_TRUE(game.Tap(result));
  EXPECT_EQ(Gems(), handful);
  EXPECT_DOUBLE_EQ(Paid(), 0.99);
  ASSERT_TRUE(game.Tap(more + "Coins/More"));
  ASSERT_TRUE(game.Pay(store + "Coins/Grid/item1/Buy"));
  ASSERT_TRUE(game.Tap(result));
  EXPECT_EQ(Gems(), handful - 20);
  EXPECT_EQ(Coins(), 500);

  // Presents for payments. June takes the daily one before.
  const std::string button = "UI Root/GameMainUI/TopRightAnchor/ActivityButton";
  ASSERT_TRUE(game.Tap(button));
  const std::string window = "UI Root/SignInPanel/CenterAnchor/",
                    thanks = window + "Icons/View/Lines/line2/Tab";
  ASSERT_TRUE(game.Tap(window + "Sign in/DayGridList/children_1"));
  ASSERT_TRUE(game.Until([] { return !ActivityProxy::Instance()->loginHintState(); }));
  ASSERT_TRUE(game.Tap(thanks));
  ASSERT_TRUE(game.Tap(window + "RechargeRewards/List/View/Grid/Step/button/state2/Take"));
  ASSERT_TRUE(game.Until([] { return Gems() == handful - 20 + 20; }));
  EXPECT_TRUE(game.TakePicture("store thanks"));
  EXPECT_EQ(Coins(), 1060);
  game.Rest(1.5);
  EXPECT_FALSE(Scene::Find(thanks + "/hint")->activeInScene());
  EXPECT_FALSE(Scene::Find(button + "/Hint")->activeSelf()) << "nothing is left to take";
}

// June buys the pack just before the offer ends, and the payment is confirmed after its end.
TEST_F(StoreStory, SellsPipsCrateToTheLastMinute)
{
  ASSERT_TRUE(game.LogIn("June", {.level = 6, .items = {{gems, 0}}}));
  game.Pass(24 * hour);
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("June"));
  game.Pass(24 * hour - 60);
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/TopRightAnchor/Gift"));
  game.Rest(1.5);
  EXPECT_TRUE(game.TakePicture("store crate"));
  PracticeKit::troubles["pay"] = {.delay = 90};
  ASSERT_TRUE(game.Tap(crate + "Frame/Buy"));
  ASSERT_TRUE(game.Tap(question + "Yes"));
  game.Rest(95);
  ASSERT_TRUE(game.Tap(result));
  EXPECT_EQ(Gems(), 200);
  EXPECT_FALSE(ActivityManager::Instance()->GetNPC(GEType::LevelGiftPack));
  EXPECT_FALSE(ActivityManager::Instance()->HasLevelGiftPackActivity());
}

// The game ends before it knows that the payment succeeded. After the next login June has the gems, and only
// once.
TEST_F(StoreStory, KeepsWhatWasPaidWhenTheGameEnds)
{
  ASSERT_TRUE(game.LogIn("June", {.level = 4, .items = {{gems, 0}}}));
  ASSERT_TRUE(game.Tap(more + "Gems/More"));
  PracticeKit::troubles["pay"] = {.answers = 0};
  ASSERT_TRUE(Take(1));
  ASSERT_TRUE(game.Tap(question + "Yes"));
  game.Rest(1);
  game.Restart();
  ASSERT_TRUE(game.LogIn("June"));
  game.Rest(60);
  EXPECT_EQ(Gems(), handful);
  EXPECT_DOUBLE_EQ(Paid(), 0.99);
}

}  // namespace
