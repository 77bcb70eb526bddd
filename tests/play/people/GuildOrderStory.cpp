// The guild's big order, with two members on the same server.

#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "map/ground/Focus.h"
#include "net/AppData.h"
#include "platform/scene/Scene.h"
#include "tests/play/people/GuildOrderPlay.h"
#include "ui/tips/ItemInfoGoTipUI.h"
#include "ui/tips/MapBubbleTipUI.h"

namespace {

using namespace Ids;
using KelEngine::UI::UIModule;
const std::string order = "UI Root/COCBigOrderUI/Frame/", picker = "UI Root/SelectItemCountUI/Frame/",
                  dialog = "UI Root/GlobalBubble/Dialog/Box/";

class GuildOrderStory : public GuildOrderPlay {
 protected:
  static constexpr int goods = 100;

  void SetUp() override
  {
    CreateGuild({.level = 9, .items = {{tulip, 0}, {honey, goods}, {bouquet, goods}}},
                {.level = 9, .items = {{coins, 2000}, {tulip, goods}, {bouquet, goods}}});
    ASSERT_TRUE(game.LogIn("Robin"));
    AwaitOrder();
  }
};

// The answer comes late, and the player taps twice.
TEST_F(GuildOrderStory, HandsInAndTakesRewards)
{
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("guild-order"));
  const auto truck = Scene::Find(order + "Road/Truck");
  const float before = truck->localPosition.x;
  const int honeys = Owned(honey), money = Coins();
  server.Delay(2, {.call = "coc.bigOrderSubmit"});
  ASSERT_TRUE(HandIn(1, 6));
  game.Tap(picker + "Select");
  ASSERT_TRUE(game.Misses("SelectItemCountUI"));
  EXPECT_EQ(Owned(honey), honeys - 6);
  game.Rest(0.3);
  EXPECT_GT(truck->localPosition.x, before + 5);
  EXPECT_TRUE(game.TakePicture("guild-order-drives"));
  game.Rest(2);
  EXPECT_EQ(game.Read(order + "Points/Value"), std::to_string(6 * Points(honey)));
  CompareOrder();

  ASSERT_TRUE(game.Tap(order + "Rewards"));
  ASSERT_TRUE(game.Sees("COCBigOrderPersonalScoreRewardsUI"));
  EXPECT_NE(game.AskWhy(TakeButton(1)), "");
  server.Delay(2, {.call = "coc.bigOrderReceiveAchievementAward"});
  ASSERT_TRUE(game.Tap(TakeButton(0)));
  game.Tap(TakeButton(0));
  game.Rest(3);
  EXPECT_EQ(Coins(), money + 200);
  EXPECT_FALSE(TakeButton(0)->activeInScene());
  EXPECT_TRUE(game.TakePicture("guild-order-own-rewards"));
}

// The second click comes while the window is being loaded.
TEST_F(GuildOrderStory, OpensWithADoubleClick)
{
  KelEngine::UI::UIModule::Instance()->DestroyWindow("COCBigOrderUI");
  const Ref<Object> shown = Target(house).object();
  Focus::I->SetPosition(shown->position());
  game.Rest(0.5);
  const auto spot = Finger::Find(*shown).point;
  ASSERT_TRUE(spot);
  for (int i = 0; i < 2; i++) {
    Finger::Tap(*spot);
    game.Rest(0.2);
  }
  EXPECT_TRUE(game.Sees("COCBigOrderUI"));
}

// Ben hands in the last pieces while Robin is still choosing. She keeps hers, and then sees the new order.
TEST_F(GuildOrderStory, KeepsWhatComesTooLate)
{
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderUI"));
  const int bouquets = Owned(bouquet);
  EXPECT_EQ(Submit(wantsBouquets, 20), GuildStatus::Done);
  ASSERT_TRUE(HandIn(2, 1));
  ASSERT_TRUE(game.Until([] { return Scene::Find(dialog + "Confirm")->activeInScene(); }));
  EXPECT_TRUE(game.TakePicture("guild-order-late"));
  ASSERT_TRUE(game.Tap(dialog + "Confirm"));
  ASSERT_TRUE(game.Misses("SelectItemCountUI"));
  game.Rest(1);
  EXPECT_EQ(Owned(bouquet), bouquets);
  EXPECT_TRUE(Row(2)->Find("complete_root")->activeInScene());
  CompareOrder();

  // Robin completes the order with the last honey.
  EXPECT_EQ(Submit(wantsTulips, 100), GuildStatus::Done);
  server.Begin("Ben", {.level = 9, .items = {{tulip, goods}, {honey, goods}}});
  EXPECT_EQ(Submit(wantsTulips, 20), GuildStatus::Done);
  EXPECT_EQ(Submit(wantsHoney, 39), GuildStatus::Done);
  ASSERT_TRUE(game.Tap(order + "Close"));
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(HandIn(1, 1));
  game.Rest(5);
  EXPECT_TRUE(game.TakePicture("guild-order-next"));
  EXPECT_EQ(game.Read(order + "Order"), "The longest picnic");
  EXPECT_FLOAT_EQ(Scene::Find(order + "Road/Truck")->localPosition.x, 536);  // in the middle of the road
  CompareOrder();
}

// Robin has no tulips, so the game shows her where they grow.
TEST_F(GuildOrderStory, LeadsToWhatIsMissing)
{
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderUI"));
  ASSERT_TRUE(game.Tap(Row(0)->Find("submit/btn_submit")));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("guild-order-none"));
  EXPECT_FALSE(UIModule::Instance()->IsOpen("SelectItemCountUI"));
  ASSERT_TRUE(game.Tap(ItemInfoGoTipUI::instance->Description)) << "this closes only the tip";
  EXPECT_FALSE(ItemInfoGoTipUI::instance->object()->activeInScene());
  ASSERT_TRUE(game.Tap(Row(0)->Find("submit/btn_submit")));
  ASSERT_TRUE(game.Tap(ItemInfoGoTipUI::instance->object()->Find("Go")));
  EXPECT_TRUE(game.Misses("COCBigOrderUI"));
  ASSERT_TRUE(game.Sees("PlantUI"));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("guild-order-led"));
}

// Robin is removed from the guild while she is looking at its order.
TEST_F(GuildOrderStory, LeadsToGuildsWhoHasNone)
{
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderUI"));
  const int bouquets = Owned(bouquet);
  ben.Do("coc.remove", {AppData::USER_ID});
  ASSERT_TRUE(HandIn(2, 1));
  ASSERT_TRUE(game.Tap(dialog + "Confirm"));
  EXPECT_TRUE(game.Misses("COCBigOrderUI"));
  EXPECT_TRUE(game.Misses("SelectItemCountUI"));
  EXPECT_EQ(Owned(bouquet), bouquets);
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Tap(dialog + "Confirm"));
  EXPECT_TRUE(game.Sees("COCNoCOCUI"));
}

// The server counts the honey, but its answer is lost. When the game gets it again, the phase is over and the
// window is closed.
TEST_F(GuildOrderStory, CountsWhatWasOnItsWay)
{
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderUI"));
  const int honeys = Owned(honey);
  game.Pass(static_cast<double>(Round()["cocBigOrder"]["bigOrderCd"].whole()) - server.time() - 5);
  server.Lose({.call = "coc.bigOrderSubmit", .times = 1});
  ASSERT_TRUE(HandIn(1, 1));
  game.Rest(30);
  EXPECT_TRUE(game.Misses("COCBigOrderUI"));
  EXPECT_EQ(Owned(honey), honeys - 1);
  CompareOrder();
}

// The windows of a phase close with it, also when nobody touches the game.
TEST_F(GuildOrderStory, FollowsThePhases)
{
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderUI"));
  ASSERT_TRUE(HandIn(1, 5));
  ASSERT_TRUE(game.Misses("SelectItemCountUI"));
  ASSERT_TRUE(game.Tap(Row(2)->Find("submit/btn_submit")));
  ASSERT_TRUE(game.Sees("SelectItemCountUI"));
  Await(Phase::Bonus);
  EXPECT_TRUE(game.Misses("COCBigOrderUI"));
  EXPECT_TRUE(game.Misses("SelectItemCountUI"));
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderBonusUI"));
  EXPECT_TRUE(game.TakePicture("guild-order-bonus"));
  Await(Phase::Advance);
  EXPECT_TRUE(game.Misses("COCBigOrderBonusUI"));
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderAdvanceUI"));
  Await(Phase::BigOrder);
  EXPECT_TRUE(game.Misses("COCBigOrderAdvanceUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("guild-order-bubble"));
  // The bubble for the new order is gone when it was tapped, also after the next login.
  const auto bubble = [] {
    for (const auto& tip : Scene::Find("UI Root")->GetInChildren<MapBubbleSpriteTipUI>()) {
      for (const auto& each : tip->listBubble()) {
        if (each->activeInScene()) return each->Find("btn_bubble");
      }
    }
    return Ref<Object>();
  };
  // The newest state of the order comes while Robin hands something in.
  server.Delay(2, {.call = "coc.bigOrder", .times = 1});
  ASSERT_TRUE(game.Tap(bubble()));
  ASSERT_TRUE(HandIn(2, 1));
  EXPECT_FALSE(bubble());
  ASSERT_TRUE(game.Misses("SelectItemCountUI"));
  CompareOrder();
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  game.Rest(2);
  EXPECT_FALSE(bubble());
}

}  // namespace
