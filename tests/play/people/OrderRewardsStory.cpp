// The rewards of the guild's big order, and a whole round of it.

#include "core/news/Messenger.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCInfo.h"
#include "items/town/UserDataManager.h"
#include "missions/CocMissionEvent.h"
#include "net/AppData.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/GridLayout.h"
#include "session/DataManager.h"
#include "tests/play/people/GuildOrderPlay.h"

namespace {

using namespace Ids;
constexpr int hour = 3600;
const std::string ranking = "UI Root/COCBigOrderBonusUI/Frame/",
                  rewards = "UI Root/COCBigOrderGetBonusUI/Frame/";

// Brings a guild to the phase in which its rewards are chosen, and reads what comes of it in the
// windows and in June's letter. The first three tests begin with AwaitRewards; the other two need
// an earlier phase and build their guild themselves.
class OrderRewardsStory : public GuildOrderPlay {
 protected:
  // Ben has more points than Robin. Their guild has reached two stages.
  void AwaitRewards()
  {
    // The first player is Robin, the second Ben. Robin's 20 bouquets are all handed in below, and
    // her 50 gems can pay for other presents later.
    CreateGuild({.level = 9, .items = {{bouquet, 20}, {gems, 50}}},
                {.level = 9, .items = {{coins, 2000}, {honey, 50}, {tulip, 100}}});
    AwaitOrder();
    ASSERT_EQ(Submit(wantsHoney, 40), GuildStatus::Done);
    ASSERT_EQ(Submit(wantsTulips, 100), GuildStatus::Done);
    // Robin's game is still closed, so her part goes through a Caller. She logs in after the Bonus
    // phase has begun, and the game starts with the rewards ready.
    ASSERT_EQ(Caller(server, "Robin").Status("coc.bigOrderSubmit", {wantsBouquets, 20}), GuildStatus::Done);
    Await(Phase::Bonus);
    ASSERT_TRUE(game.LogIn("Robin"));
    OpenRewards();
  }
  void OpenRewards()
  {
    ASSERT_TRUE(game.Tap(house));
    ASSERT_TRUE(game.Sees("COCBigOrderBonusUI"));
    ASSERT_TRUE(game.Tap(ranking + "Scores/Guild/Choose"));
    ASSERT_TRUE(game.Sees("COCBigOrderGetBonusUI"));
    game.Rest(0.5);
  }
  // row and place count from 0, and the window must be open. The grid is read anew at each call,
  // because Others puts new presents in it.
  static Ref<Object> Present(int row, int place)
  {
    const auto rows = Scene::Find(rewards + "View/Grid")->Get<GridLayout>()->GetChildList();
    return rows[row]->Find("grid_rewards")->Get<GridLayout>()->GetChildList()[place];
  }
  static std::string ClaimText() { return Game::Read(rewards + "Take"); }
  // What June has sent for the guild, by entity.
  static Json Letter(Caller& caller)
  {
    caller.Town();  // as at the login
    Json things;
    const Json letters = caller.Do("mail.getUnreadList", {-1, 30})["unreadMailList"];
    // The last letter that fits wins. Letters with nothing attached are skipped, so without a
    // fitting one the result stays empty and has size 0.
    for (const auto& [number, letter] : letters.members()) {
      if (letter["title"] == "Your guild" && letter["annexList"].size() > 0) things = letter["annexList"];
    }
    return things;
  }
};

TEST_F(OrderRewardsStory, ChoosesAndTakesThem)
{
  AwaitRewards();
  EXPECT_TRUE(game.TakePicture("order-rewards"));
  EXPECT_EQ(ClaimText(), "Take (0/3)");
  EXPECT_EQ(game.AskWhy(rewards + "Take"), "Choose one from each row first.");
  // At midnight the game gets new missions, and with them Robin's entry in the guild.
  Messenger::Broadcast(CocMissionEvent::CocDailyRefMisson);
  game.Rest(1);
  // The count goes from 0 to 1 and stays there when place 2 replaces place 1 in the same row; the
  // second quick tap on place 2 is ignored. After a second's rest a tap on the chosen present does
  // take it back, to 0.
  ASSERT_TRUE(game.Tap(Present(0, 1)));
  for (int i = 0; i < 2; i++) ASSERT_TRUE(game.Tap(Present(0, 2)));
  EXPECT_EQ(ClaimText(), "Take (1/3)") << "a double tap must not take the choice back";
  game.Rest(1);
  ASSERT_TRUE(game.Tap(Present(0, 2)));
  EXPECT_EQ(ClaimText(), "Take (0/3)");

  // Two quick taps pay for one change.
  const int gemsBefore = Gems();
  const auto offered = [] {
    return COCHelper::Instance()->myMemberInfo()->listBaseBonusInfo()[0]->listBonusConfig();
  };
  const auto before = offered();
  // Holds back the first answer for five seconds, so the second tap falls while the change is
  // still on its way. One change costs 5 gems; two would cost 10.
  server.Delay(5, {.call = "coc.bigOrderRefresh"});
  for (int i = 0; i < 2; i++) ASSERT_TRUE(game.Pay(rewards + "Others"));
  EXPECT_TRUE(game.Until([&] { return offered() != before; }));
  server.Behave();
  game.Rest(2);
  EXPECT_EQ(Gems(), gemsBefore - 5);

  for (int row = 0; row < 3; row++) ASSERT_TRUE(game.Tap(Present(row, 0)));
  EXPECT_TRUE(game.TakePicture("order-rewards-chosen"));
  // The same for Take: the second tap comes before the answer to the first.
  server.Delay(2, {.call = "coc.bigOrderReceivePointsRankingAward"});
  for (int tap = 0; tap < 2; tap++) ASSERT_TRUE(game.Tap(rewards + "Take"));
  ASSERT_TRUE(game.Misses("COCBigOrderGetBonusUI"));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("order-ranking"));
  EXPECT_EQ(game.AskWhy(ranking + "Scores/Guild/Choose"), "Nothing is left to take.");
}

// June's letter brings what Robin hasn't taken.
TEST_F(OrderRewardsStory, EndWhileThePlayerChooses)
{
  AwaitRewards();
  ASSERT_TRUE(game.Tap(Present(0, 0)));
  // One row of three is chosen but nothing is taken, so the letter must bring at least three
  // things, one for each row.
  game.Pass(SecondsLeft());
  EXPECT_TRUE(game.Misses("COCBigOrderGetBonusUI"));
  EXPECT_TRUE(game.Misses("COCBigOrderBonusUI"));
  game.Rest(0.3);
  EXPECT_TRUE(game.TakePicture("order-rewards-over"));
  ASSERT_TRUE(game.Leave());
  Caller robin(server, "Robin");
  EXPECT_GE(Letter(robin).size(), 3u);
}

// The guild has removed the player, but the game doesn't know it yet.
TEST_F(OrderRewardsStory, AreSentToWhoHasLeft)
{
  AwaitRewards();
  ben.Do("coc.remove", {AppData::USER_ID});
  // The answer to this call is how the game learns that Robin is no longer in the guild. The 50
  // gems she began with must all be there afterwards.
  ASSERT_TRUE(game.Pay(rewards + "Others"));
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  EXPECT_TRUE(game.Misses("COCBigOrderGetBonusUI"));
  EXPECT_TRUE(game.Misses("COCBigOrderBonusUI"));
  EXPECT_EQ(Gems(), 50);
  ASSERT_TRUE(game.Leave());
  Caller robin(server, "Robin");
  EXPECT_GE(Letter(robin).size(), 3u);
}

TEST_F(OrderRewardsStory, TellWhoHasHelped)
{
  const std::string helpers = "UI Root/COCBigOrderMemberLeaderboardUI/Frame/";
  CreateGuild({.level = 9, .items = {{bouquet, 5}}}, {.level = 9, .items = {{coins, 2000}, {honey, 5}}});
  AwaitOrder();
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Tap("UI Root/COCBigOrderUI/Frame/Helpers"));
  ASSERT_TRUE(game.Sees("COCBigOrderMemberLeaderboardUI"));
  EXPECT_EQ(game.Read(helpers + "NoData"), "Nobody has handed anything in yet. Be the first!");
  ASSERT_TRUE(game.Tap(helpers + "Close"));
  ASSERT_TRUE(HandIn(2, 5));
  ASSERT_TRUE(game.Misses("SelectItemCountUI"));
  // Ben's goods reach the server without Robin's game, so the order is closed and opened again
  // before the helpers are read.
  EXPECT_EQ(Submit(wantsHoney, 5), GuildStatus::Done);
  ASSERT_TRUE(game.Tap("UI Root/COCBigOrderUI/Frame/Close"));
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Tap("UI Root/COCBigOrderUI/Frame/Helpers"));
  ASSERT_TRUE(game.Sees("COCBigOrderMemberLeaderboardUI"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("order-helpers"));
  const auto rows = Scene::Find(helpers + "Members/View/Grid")->children();
  ASSERT_EQ(rows.size(), 2u);
  // The second row is Ben's, as the id of the visited neighbour shows below.
  ASSERT_TRUE(game.Tap(rows[1]->Find("Head/user_head_icon")));
  EXPECT_TRUE(game.Until([] { return Session::Mode() == GameMode::Other; }));
  game.Rest(5);
  EXPECT_EQ(UserDataManager::Neighbor()->user->userId, ben.userId);
  EXPECT_TRUE(game.Misses("COCBigOrderMemberLeaderboardUI"));
  DataManager::Instance()->ExitVisit();
  EXPECT_TRUE(game.Until([] { return Session::Mode() == GameMode::Self; }));
  game.Rest(5);
}

// The phases change while Robin waits for them, while her goods are on their way, and while nobody plays.
TEST_F(OrderRewardsStory, EndARoundThatTwoHavePlayed)
{
  CreateGuild({.level = 9, .items = {{honey, 20}, {gems, 50}}},
              {.level = 9, .items = {{coins, 2000}, {honey, 20}, {bouquet, 20}}});
  AwaitOrder();
  Await(Phase::Bonus);
  Await(Phase::BigOrder);  // the other order, so the next round begins with the first one again
  Await(Phase::Advance);
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderAdvanceUI"));
  game.Pass(SecondsLeft());
  EXPECT_TRUE(game.Misses("COCBigOrderAdvanceUI"));

  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderUI"));
  ASSERT_TRUE(HandIn(1, 9));
  ASSERT_TRUE(game.Misses("SelectItemCountUI"));
  EXPECT_EQ(Submit(wantsBouquets, 20), GuildStatus::Done);
  // Six seconds are left and the answer takes seven, so the phase ends while the goods are on
  // their way.
  game.Pass(SecondsLeft() - 6);
  server.Delay(7, {.call = "coc.bigOrderSubmit"});
  const int had = Owned(honey);
  ASSERT_TRUE(HandIn(1, 1));
  EXPECT_GT(SecondsLeft(), 0);
  EXPECT_TRUE(game.Until([&] { return Owned(honey) == had - 1; }));
  server.Behave();
  game.Rest(3);
  EXPECT_EQ(Round()["cocBigOrder"]["bigOrderCdType"], static_cast<int>(Phase::Bonus));
  EXPECT_TRUE(game.Misses("COCBigOrderUI"));
  EXPECT_NE(Submit(wantsHoney, 1), GuildStatus::Done);
  EXPECT_EQ(ben.Owned(honey), 20);
  CompareOrder();
  // The 10 honey are the 9 from before and the 1 sent in the last seconds, which must count
  // although its answer came after the end. The honey Ben offered too late is not in the sum.
  EXPECT_EQ(COCHelper::Instance()->myCOCInfo()->bigOrderScore(),
            10 * Points(honey) + 20 * Points(bouquet) + 90);

  EXPECT_TRUE(game.TakePicture("order-has-rewards"));
  const int coinsBefore = Coins();
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderBonusUI"));
  ASSERT_TRUE(game.Tap(ranking + "Scores/Me/Rewards"));
  ASSERT_TRUE(game.Sees("COCBigOrderPersonalScoreRewardsUI"));
  ASSERT_TRUE(game.Tap(TakeButton(0)));
  game.Rest(1);
  EXPECT_EQ(Coins(), coinsBefore + 200);
  EXPECT_TRUE(game.TakePicture("order-own-rewards"));
  ASSERT_TRUE(game.Tap("UI Root/COCBigOrderPersonalScoreRewardsUI/Frame/Close"));
  ASSERT_TRUE(game.Tap(ranking + "Scores/Guild/Choose"));
  ASSERT_TRUE(game.Sees("COCBigOrderGetBonusUI"));
  ASSERT_TRUE(game.Tap(rewards + "Others"));
  game.Rest(1);
  // Two rows make up the whole choice here, while the guild of AwaitRewards has three.
  for (int row = 0; row < 2; row++) ASSERT_TRUE(game.Tap(Present(row, 0)));
  ASSERT_TRUE(game.Tap(rewards + "Take"));
  ASSERT_TRUE(game.Misses("COCBigOrderGetBonusUI"));
  ASSERT_TRUE(game.Leave());

  // The phases go on while the game is closed. Robin has taken her presents and gets none by
  // letter; Ben has taken nothing and gets at least two, one for each row.
  server.Pass(13 * hour);
  Caller robin(server, "Robin");
  EXPECT_EQ(Letter(robin).size(), 0u);
  EXPECT_GE(Letter(ben).size(), 2u);
  // The game hasn't seen the phases change and must still open the new order and agree with the
  // server about it.
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCBigOrderUI"));
  CompareOrder();
}

}  // namespace
