// The store: gems for real money, coins for gems, Pip's pack, and the presents for payments.

#include <gtest/gtest.h>

#include "accounts/DIDAZIziz.h"
#include "config/ConfigManager.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "events/presents/ActivityManager.h"
#include "events/presents/ActivityProxy.h"
#include "events/store/RechargePanel.h"
#include "events/store/RechargeResultPanel.h"
#include "platform/scene/Scene.h"
#include "sdk/PracticeKit.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;
// Times in these tests are in seconds. The handful is what product 1 of the gems brings.
constexpr int handful = 60, hour = 3600;
const std::string more = "UI Root/GameMainUI/TopLeftAnchor/", store = "UI Root/RechargePanel/";
const std::string question = "UI Root/KitScreen/Questions/Pay/Frame/";
const std::string result = "UI Root/RechargeResultPanel/Frame/Ok",
                  crate = "UI Root/ActivityLevelGiftPackPanel/";

// The tests tap their way through real windows by scene path. A purchase for money takes three
// steps: the Buy button, the answer to the payment question, and the Ok in the result window.
// Skipping the last step leaves that window over whatever is tapped next.
class StoreStory : public Play {
 protected:
  // Player::isCurious is static, so a value set by one test would last into the next. The
  // destructor also runs when an ASSERT ends a test early.
  ~StoreStory() override { Player::isCurious = false; }

  // The sum comes from the activity's record, not from the store. The whole chain of pointers must
  // exist, so call this only after a login.
  static double Paid()
  {
    return ActivityProxy::Instance()
        ->GetActivityData(ActivityType::RechargeRewards)
        ->recharge.record->extra->totalPrice;
  }
  // Success means only that the Buy button was tapped. Nothing is paid until the caller answers
  // the question with "Yes".
  Player::Result Take(int product)
  {
    return game.Tap(store + "Gems/Grid/item" + std::to_string(product) + "/Buy");
  }
};

TEST_F(StoreStory, SellsGemsForMoneyAndCoinsForGems)
{
  // Starting from zero makes the later amounts exact: 60 gems bought, 20 of them spent, 500 coins
  // received.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{gems, 0}, {coins, 0}}}));
  EXPECT_FALSE(ActivityProxy::Instance()->rechargeRewardState()) << "a red dot for who has paid nothing";
  ASSERT_TRUE(game.Tap(more + "Coins/More"));
  ASSERT_TRUE(game.Tap(store + "Coins/Grid/item1/Buy"));  // Robin has no gems, so a dialog leads her to them
  ASSERT_TRUE(game.Tap(GlobalBubble::I->Dialog->ConfirmBtn));
  ASSERT_TRUE(Take(1));
  ASSERT_TRUE(game.Tap(question + "No"));  // after "No" the store stays open
  ASSERT_TRUE(Take(1));
  ASSERT_TRUE(game.Tap(question + "Yes"));
  ASSERT_TRUE(game.Sees("RechargeResultPanel"));
  EXPECT_TRUE(game.TakePicture("store result"));
  ASSERT_TRUE(game.Tap(result));
  EXPECT_EQ(Gems(), handful);
  // Take ran twice, but the order answered with "No" must not count, so the sum is one price and
  // not 1.98.
  EXPECT_DOUBLE_EQ(Paid(), 0.99);
  ASSERT_TRUE(game.Tap(more + "Coins/More"));
  ASSERT_TRUE(game.Pay(store + "Coins/Grid/item1/Buy"));
  ASSERT_TRUE(game.Tap(result));
  EXPECT_EQ(Gems(), handful - 20);
  EXPECT_EQ(Coins(), 500);

  // Presents for payments. Robin takes the daily one before.
  const std::string button = "UI Root/GameMainUI/TopRightAnchor/ActivityButton";
  ASSERT_TRUE(game.Tap(button));
  const std::string window = "UI Root/SignInPanel/CenterAnchor/",
                    thanks = window + "Icons/View/Lines/line2/Tab";
  ASSERT_TRUE(game.Tap(window + "Sign in/DayGridList/children_1"));
  // The daily present has a hint of its own. It must be gone first, or the last check of the
  // button couldn't tell which present is still waiting.
  ASSERT_TRUE(game.Until([] { return !ActivityProxy::Instance()->loginHintState(); }));
  ASSERT_TRUE(game.Tap(thanks));
  ASSERT_TRUE(game.Tap(window + "RechargeRewards/List/View/Grid/Step/button/state2/Take"));
  // The first 20 is the price of the coins, the second is the present: 60 - 20 + 20 = 60.
  ASSERT_TRUE(game.Until([] { return Gems() == handful - 20 + 20; }));
  EXPECT_TRUE(game.TakePicture("store thanks"));
  // 500 coins came from the store. The other 560 were added by what Robin took since then.
  EXPECT_EQ(Coins(), 1060);
  game.Rest(1.5);
  EXPECT_FALSE(Scene::Find(thanks + "/hint")->activeInScene());
  EXPECT_FALSE(Scene::Find(button + "/Hint")->activeSelf()) << "nothing is left to take";
}

TEST(StoreTest, WritesSumsOfPricesShort)
{
  // 1.99 has no exact binary form, so adding it 46 times gathers rounding errors. The text must
  // still be 91.54, and a whole sum must have no decimals.
  double sum = 0;
  for (int payments = 0; payments < 46; payments++) sum += 1.99;
  EXPECT_EQ(RechargeInfo::ToText(3 * 0.99), "2.97");
  EXPECT_EQ(RechargeInfo::ToText(sum), "91.54");
  EXPECT_EQ(RechargeInfo::ToText(100000), "100000");
}

// Robin buys the pack just before the offer ends, and the payment is confirmed after its end.
TEST_F(StoreStory, SellsPipsCrateToTheLastMinute)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 6, .items = {{gems, 0}}}));
  game.Pass(24 * hour);
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  // Together with the first day, 48 hours less one minute have now passed, so the offer is in its
  // last minute.
  game.Pass(24 * hour - 60);
  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/TopRightAnchor/Gift"));
  game.Rest(1.5);
  EXPECT_TRUE(game.TakePicture("store crate"));
  // The delay of 90 seconds is longer than the minute that is left, so the confirmation comes
  // about half a minute after the end. The rest of 95 seconds below outlasts it.
  PracticeKit::faults["pay"] = {.delay = 90};
  ASSERT_TRUE(game.Tap(crate + "Frame/Buy"));
  ASSERT_TRUE(game.Tap(question + "Yes"));
  game.Rest(95);
  ASSERT_TRUE(game.Tap(result));
  EXPECT_EQ(Gems(), 200);
  // The late payment must still bring the gems, and the offer must be gone from both places that
  // know of it.
  EXPECT_FALSE(ActivityManager::Instance()->GetNPC(GEType::LevelGiftPack));
  EXPECT_FALSE(ActivityManager::Instance()->HasLevelGiftPackActivity());
}

// Robin buys in pop-ups after the login or a new level. The next one comes when she has seen the result.
TEST_F(StoreStory, LetsTheNextPopUpWaitForThePayment)
{
  Player::isCurious = true;
  ASSERT_TRUE(game.LogIn("Robin", {.level = 6}));
  // The arguments below copy lgpConfig, so it must have arrived before they are built.
  ASSERT_TRUE(game.Until([] { return ActivityManager::Instance()->lgpConfig; }));
  auto* const popups = PopupProxy::Instance();
  const Args kind{RechargeInfo::RechargeType::Diamond},
      offer{ActivityManager::Instance()->lgpConfig, static_cast<int>(server.time()) + hour};
  for (const auto& [shop, button, args] :
       {std::tuple("RechargePanel", store + "Gems/Grid/item1/Buy", kind),
        std::tuple("ActivityLevelGiftPackPanel", crate + "Frame/Buy", offer)}) {
    // Windows left from the login or the previous round would cover the one under test.
    KelEngine::UI::UIModule::Instance()->CloseAllWindows(false);
    // The callback keeps a reference to this variable, so the queue has to end within the same
    // round.
    bool isOver = false;
    popups->AddPopUpPanel(shop, PopupPriority::SignInPanel, args);
    popups->StartPopUp([&] { isOver = true; });
    ASSERT_TRUE(game.Tap(button));
    ASSERT_TRUE(game.Tap(question + "Yes"));
    ASSERT_TRUE(game.Sees("RechargeResultPanel"));
    // Seeing the result isn't enough to end the queue. Only the tap on Ok may do that.
    EXPECT_FALSE(isOver) << shop;
    ASSERT_TRUE(game.Tap(result));
    EXPECT_TRUE(isOver) << shop;
  }
}

// The game ends before it knows that the payment succeeded. After the next login Robin has the gems, and only
// once.
TEST_F(StoreStory, KeepsWhatWasPaidWhenTheGameEnds)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 4, .items = {{gems, 0}}}));
  ASSERT_TRUE(game.Tap(more + "Gems/More"));
  PracticeKit::faults["pay"] = {.answers = 0};
  ASSERT_TRUE(Take(1));
  ASSERT_TRUE(game.Tap(question + "Yes"));
  game.Rest(1);
  game.Restart();
  ASSERT_TRUE(game.LogIn("Robin"));
  // A minute leaves time for the order to be found again, and for a wrong second delivery to show
  // as 120 gems.
  game.Rest(60);
  EXPECT_EQ(Gems(), handful);
  EXPECT_DOUBLE_EQ(Paid(), 0.99);
}

// Robin reads that the payment has failed. Meanwhile the order is found.
TEST_F(StoreStory, TellsOfAnOrderThatIsFoundLater)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 6}));
  game.Rest(1);
  game.exceptions = {"currencies"};  // the server doesn't know the order
  auto* const popups = PopupProxy::Instance();
  popups->AddPopUpPanel("RechargePanel", PopupPriority::SignInPanel, {RechargeInfo::RechargeType::Diamond});
  popups->StartPopUp();
  const std::string product = ConfigManager::FindAll<Vd_game_payConfig>()[0]->productId;
  // The two reports are sent by hand for the same product, first a failure and then a success,
  // while the result window stays open. It must change over to sCon.
  DIDAZIziz::NotifyGameContent(product, false, 1, "");
  ASSERT_TRUE(game.Sees("RechargeResultPanel"));
  DIDAZIziz::NotifyGameContent(product, true, 0, "");
  EXPECT_TRUE(Scene::FindComponent<RechargeResultPanel>()->sCon->activeInScene());
}

}  // namespace
