// The guild's big order, with two members on the same server.

#include "engine/UIModule.h"
#include "guild/COCBigOrderInfo.h"
#include "guild/COCHelper.h"
#include "guild/COCInfo.h"
#include "net/AppData.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Label.h"
#include "tests/play/Play.h"
#include "tests/server/Caller.h"
#include "ui/ItemInfoGoTipUI.h"

namespace {

using namespace Ids;
using KelEngine::UI::UIModule;
using Phase = COCBigOrderPhase;
constexpr int house = 28970001, done = 1, bouquet = 43010002;
const std::string order = "UI Root/COCBigOrderUI/Frame/", picker = "UI Root/SelectItemCountUI/Frame/",
                  dialog = "UI Root/GlobalBubble/Dialog/Box/",
                  rewards = "UI Root/COCBigOrderPersonalScoreRewardsUI/Frame/";

// June plays through the game while Ben acts straight on the server through a Caller, so a story
// can change the order behind her game's back. SetUp leaves June logged in, in Ben's guild, with
// the hand-in phase begun.
class GuildOrderStory : public Play {
 protected:
  static constexpr int goods = 100;

  // Ben founds a guild, and June joins it. Then time passes until members can hand in.
  void SetUp() override
  {
    // June's stock of no tulips is what LeadsToWhatIsMissing rests on; honey and bouquets are
    // there in plenty for the others.
    server.Begin("June", {.level = 9, .items = {{tulip, 0}, {honey, goods}, {bouquet, goods}}});
    server.Begin("Ben", {.level = 9, .items = {{coins, 2000}, {tulip, goods}, {bouquet, goods}}});
    const Json guild = ben.Do("coc.create", {"Ferns"})["cocId"];
    ben.Do("coc.saveOperate", {1, 1, 1, 1});
    // She joins through a Caller before her game logs in, so the login already finds her in the
    // guild.
    Caller(server, "June").Do("coc.request", {guild});
    ASSERT_TRUE(game.LogIn("June"));
    Await(Phase::BigOrder);
  }
  Json Round() { return ben.Do("coc.bigOrder"); }
  // Passes time until this phase has begun. The house asks the server by itself.
  void Await(Phase phase)
  {
    // bigOrderCd is a point in time, not a duration, so the server's time is taken off; the extra
    // second leads past the end of the phase. With an end at 1000 and the clock at 940, 61 seconds
    // pass. Other phases may lie between, hence the loop, and the rest gives the game frames in
    // which to ask. When the phase is already there, nothing passes.
    while (Round()["cocBigOrder"]["bigOrderCdType"] != static_cast<int>(phase)) {
      game.Pass(static_cast<double>(Round()["cocBigOrder"]["bigOrderCd"].whole()) - server.time() + 1);
      game.Rest(1);
    }
  }
  static std::string Text(const std::string& path)
  {
    // A missing object gives "", so that a comparison fails with a message.
    const auto object = Scene::Find(path);
    return object ? object->GetInChildren<Label>()[0]->text() : "";
  }
  static Ref<Object> Row(size_t place)
  {
    std::vector<Ref<Object>> rows;
    // Only visible rows count, so a place is what June sees from the top: 0 wants tulips, 1 honey,
    // 2 bouquets. The rows are gathered anew at each call, as they change with the order.
    for (Object* const row : Scene::Find(order + "Things/Grid")->children()) {
      if (row->activeInScene()) rows.emplace_back(row);
    }
    return place < rows.size() ? rows[place] : Ref<Object>();
  }
  // Chooses a number of things and hands them in.
  Player::Result HandIn(size_t place, int count)
  {
    // The window opens with one piece chosen, so a count of 5 takes four taps on Plus. Success
    // means only that the taps went through; whether the server took the things must be checked
    // afterwards.
    if (const auto result = game.Tap(Row(place)->Find("submit/btn_submit")); !result) return result;
    if (const auto result = game.Sees("SelectItemCountUI"); !result) return result;
    for (int i = 1; i < count; i++) {
      if (const auto result = game.Tap(picker + "Number/Plus"); !result) return result;
    }
    return game.Tap(picker + "Select");
  }
  int Submit(int request, int count)
  {
    // Goes past June's game by the id of the request, and not by a row as HandIn does.
    return static_cast<int>(ben.Do("coc.bigOrderSubmit", {request, count})["status"].whole());
  }
  static Ref<Object> TakeButton(size_t place)
  {
    // Unlike Row this counts hidden children too, so the place must be below the number of all
    // children.
    const auto rows = Scene::Find(rewards + "List/View/Grid")->children();
    return rows[place]->Find("button_accept_rewards/btn_accept_rewards");
  }
  // The order's entries in the game must be those of the server.
  void CompareOrder()
  {
    // Ben's call brings a fresh answer that lists all members by user id, and June's points are
    // looked up in it. Call this only after the game has had time to receive its own answer.
    const Json seen = Round();
    const auto guild = COCHelper::Instance()->myCOCInfo();
    EXPECT_EQ(guild->bigOrderScore(), seen["cocInfo"]["points"].whole());
    EXPECT_EQ(guild->cocExp(), seen["cocInfo"]["exp"].whole());
    EXPECT_EQ(COCHelper::Instance()->myMemberInfo()->bigOrderPoints(),
              seen["cocMemberList"][std::to_string(AppData::USER_ID)]["points"].whole());
  }

  Caller ben{server, "Ben"};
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
  // The two seconds keep the first answer out while the second tap comes. That tap's result is
  // ignored, since it may well find nothing to touch.
  server.Delay(2, {.call = "coc.bigOrderSubmit"});
  ASSERT_TRUE(HandIn(1, 5));
  game.Tap(picker + "Select");
  ASSERT_TRUE(game.Misses("SelectItemCountUI"));
  // One hand-in leaves 95 of 100 pieces of honey; a second one would leave 90.
  EXPECT_EQ(Owned(honey), honeys - 5);
  game.Rest(0.3);
  EXPECT_GT(truck->localPosition.x, before + 5);
  EXPECT_TRUE(game.TakePicture("guild-order-drives"));
  game.Rest(2);
  EXPECT_EQ(Text(order + "Points/Value"), "35");
  CompareOrder();

  ASSERT_TRUE(game.Tap(order + "Rewards"));
  ASSERT_TRUE(game.Sees("COCBigOrderPersonalScoreRewardsUI"));
  // The score is too low for the second reward, so its gray button must give a reason.
  EXPECT_NE(game.AskWhy(TakeButton(1)), "");
  server.Delay(2, {.call = "coc.bigOrderReceiveAchievementAward"});
  ASSERT_TRUE(game.Tap(TakeButton(0)));
  game.Tap(TakeButton(0));
  game.Rest(3);
  // The money was counted before the hand-in. One reward adds 200, and paying both taps would add
  // 400.
  EXPECT_EQ(Coins(), money + 200);
  EXPECT_FALSE(TakeButton(0)->activeInScene());
  EXPECT_TRUE(game.TakePicture("guild-order-own-rewards"));
}

// Ben hands in the last pieces while June is still choosing. She keeps hers, and then sees the new order.
TEST_F(GuildOrderStory, KeepsWhatComesTooLate)
{
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderUI"));
  const int bouquets = Owned(bouquet);
  // June's window is already open, so her game still offers the bouquets that Ben now completes.
  EXPECT_EQ(Submit(82010003, 20), done);
  // This succeeds although the server refuses the bouquet, because HandIn only reports on the
  // taps. The refusal shows in the dialog.
  ASSERT_TRUE(HandIn(2, 1));
  ASSERT_TRUE(game.Until([] { return Scene::Find(dialog + "Confirm")->activeInScene(); }));
  EXPECT_TRUE(game.TakePicture("guild-order-late"));
  ASSERT_TRUE(game.Tap(dialog + "Confirm"));
  ASSERT_TRUE(game.Misses("SelectItemCountUI"));
  game.Rest(1);
  EXPECT_EQ(Owned(bouquet), bouquets);
  EXPECT_TRUE(Row(2)->Find("complete_root")->activeInScene());
  CompareOrder();

  // June completes the order with the last honey.
  EXPECT_EQ(Submit(82010001, 100), done);
  // Ben's 100 tulips are used up and he never had honey, so he is supplied again. The order then
  // has 100 + 20 tulips and 39 pieces of honey, and June's one makes 40.
  server.Begin("Ben", {.level = 9, .items = {{tulip, goods}, {honey, goods}}});
  EXPECT_EQ(Submit(82010001, 20), done);
  EXPECT_EQ(Submit(82010002, 39), done);
  ASSERT_TRUE(game.Tap(order + "Close"));
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(HandIn(1, 1));
  game.Rest(5);
  EXPECT_TRUE(game.TakePicture("guild-order-next"));
  EXPECT_EQ(Text(order + "Order"), "The longest picnic");
  EXPECT_FLOAT_EQ(Scene::Find(order + "Road/Truck")->localPosition.x, 536);  // in the middle of the road
  CompareOrder();
}

// June has no tulips, so the game shows her where they grow.
TEST_F(GuildOrderStory, LeadsToWhatIsMissing)
{
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderUI"));
  ASSERT_TRUE(game.Tap(Row(0)->Find("submit/btn_submit")));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("guild-order-none"));
  // With nothing to hand in, the tip about the item comes instead of the picker.
  EXPECT_FALSE(UIModule::Instance()->IsOpen("SelectItemCountUI"));
  ASSERT_TRUE(game.Tap(ItemInfoGoTipUI::instance->object()->Find("Go")));
  EXPECT_TRUE(game.Misses("COCBigOrderUI"));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("guild-order-led"));
}

// The windows of a phase close with it, also when nobody touches the game.
TEST_F(GuildOrderStory, FollowsThePhases)
{
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderUI"));
  ASSERT_TRUE(HandIn(1, 5));
  ASSERT_TRUE(game.Misses("SelectItemCountUI"));
  // The picker is opened once more so that two windows are open when the phase ends. From here to
  // the checks only time passes.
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
  // Await returns at once if its phase is the current one. This reaches the next order only
  // because the bonus and advance phases were awaited before.
  Await(Phase::BigOrder);
  EXPECT_TRUE(game.Misses("COCBigOrderAdvanceUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("guild-order-bubble"));
}

}  // namespace
