// The rewards of the guild's big order.

#include "engine/UIModule.h"
#include "guild/COCHelper.h"
#include "guild/COCInfo.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "tests/play/Play.h"
#include "tests/server/Caller.h"

namespace {

using namespace Ids;
using KelEngine::UI::UIModule;
constexpr int orderHouse = 28970001, bouquet = 43010002, honeyWanted = 82010002, bouquetsWanted = 82010003;
// The first two are statuses that the server answers with; the other two are values of
// bigOrderCdType, for which Await looks.
constexpr int done = 1, joined = 18, handIn = 2, bonus = 3;
const std::string ranking = "UI Root/COCBigOrderBonusUI/Frame/",
                  rewards = "UI Root/COCBigOrderGetBonusUI/Frame/";

// The guild's whole history is played by Callers before June logs in, so her game starts right in
// the bonus phase. The stories therefore call HandIn, LogIn and OpenRewards in this order.
class OrderRewardsStory : public Play {
 protected:
  static int Status(Caller& caller, const std::string& call, Caller::Parameters parameters = {})
  {
    return static_cast<int>(caller.Do(call, std::move(parameters))["status"].whole());
  }
  static std::string Text(const std::string& path)
  {
    const auto object = Scene::Find(path);
    return object ? object->GetInChildren<Label>()[0]->text() : "";
  }
  // Passes time until the guild can hand in things for the order that wants honey and bouquets.
  void Await(Caller& caller, int phase)
  {
    // Each turn leads to the end of the current phase. The limit makes a phase that never comes a
    // failure instead of an endless loop.
    for (int i = 0; i < 6; i++) {
      const Json answer = caller.Do("coc.bigOrder");
      // Only handing in depends on which order is running, because the requests in HandIn belong
      // to this one. For any other phase the order doesn't matter.
      const bool isWanted = phase != handIn || answer["cocInfo"]["bigOrderId"] == 82000001;
      if (answer["cocBigOrder"]["bigOrderCdType"] == phase && isWanted) return;
      server.Pass(static_cast<double>(answer["cocBigOrder"]["bigOrderCd"].whole()) - server.time());
    }
    FAIL() << "there is no such phase";
  }
  // June and Ben are in a guild that has reached two stages. June is second.
  void HandIn()
  {
    Caller ben(server, "Ben", {.level = 9, .items = {{coins, 2000}, {honey, 50}}});
    Caller june(server, "June", {.level = 9, .items = {{bouquet, 20}, {gems, 50}}});
    const Json guild = ben.Do("coc.create", {"Moss"})["cocId"];
    ASSERT_EQ(Status(ben, "coc.saveOperate", {1, 1, 1, 1}), done);
    ASSERT_EQ(Status(june, "coc.request", {guild}), joined);
    // Things are accepted only in this phase, so the wait has to come between joining and handing
    // in.
    Await(ben, handIn);
    ASSERT_EQ(Status(ben, "coc.bigOrderSubmit", {honeyWanted, 40}), done);
    ASSERT_EQ(Status(june, "coc.bigOrderSubmit", {bouquetsWanted, 20}), done);
    Await(ben, bonus);
  }
  void OpenRewards()
  {
    ASSERT_TRUE(game.Tap(orderHouse));
    ASSERT_TRUE(game.Sees("COCBigOrderBonusUI"));
    ASSERT_TRUE(game.Tap(ranking + "Scores/Guild/Choose"));
    ASSERT_TRUE(game.Sees("COCBigOrderGetBonusUI"));
    game.Rest(0.5);
  }
  static Ref<Object> Present(int row, int place)
  {
    // The grids are looked up at each call, so this also finds the presents that are there after a
    // change of the offer.
    const auto rows = Scene::Find(rewards + "View/Grid")->Get<GridLayout>()->GetChildList();
    return rows[row]->Find("grid_rewards")->Get<GridLayout>()->GetChildList()[place];
  }
  static std::string ClaimText() { return Text(rewards + "Take"); }
  static std::shared_ptr<COCMemberInfo> Me() { return COCHelper::Instance()->myMemberInfo(); }
};

TEST_F(OrderRewardsStory, ChoosesAndTakesThem)
{
  HandIn();
  ASSERT_TRUE(game.LogIn("June"));
  OpenRewards();
  EXPECT_TRUE(game.TakePicture("order-rewards"));
  // There are three rows with one choice each, and the button counts the rows that have one.
  EXPECT_EQ(ClaimText(), "Claim(0/3)");
  EXPECT_EQ(game.AskWhy(rewards + "Take"), "Choose one from each row first.");
  ASSERT_TRUE(game.Tap(Present(0, 1)));
  // A second present in the same row replaces the first, so the count stays at 1. Tapping the
  // chosen one again takes the choice back.
  ASSERT_TRUE(game.Tap(Present(0, 2)));
  EXPECT_EQ(ClaimText(), "Claim(1/3)");
  ASSERT_TRUE(game.Tap(Present(0, 2)));
  EXPECT_EQ(ClaimText(), "Claim(0/3)");

  // Two quick taps pay for one change.
  const int gemsBefore = Gems();
  const auto offered = [] { return Me()->listBaseBonusInfo()[0]->listBonusConfig(); };
  // This is a copy, since the lambda returns by value; the comparison below needs the offer as it
  // was before the change.
  const auto before = offered();
  // Both taps fall into the two seconds without an answer. Resting for four lets the answer arrive
  // before the gems are counted: one change costs 5, two would cost 10.
  server.Delay(2, {.call = "coc.bigOrderRefresh"});
  for (int tap = 0; tap < 2; tap++) ASSERT_TRUE(game.Tap(rewards + "Others"));
  game.Rest(4);
  EXPECT_EQ(Gems(), gemsBefore - 5);
  EXPECT_NE(offered(), before);

  // No row has a choice at this point, so each tap chooses a present; on a chosen one it would
  // undo the choice.
  for (int row = 0; row < 3; row++) ASSERT_TRUE(game.Tap(Present(row, 0)));
  EXPECT_TRUE(game.TakePicture("order-rewards-chosen"));
  server.Delay(2, {.call = "coc.bigOrderReceivePointsRankingAward"});
  // Both taps must succeed, so the window has to stay open and touchable until the delayed answer
  // comes.
  for (int tap = 0; tap < 2; tap++) ASSERT_TRUE(game.Tap(rewards + "Take"));
  ASSERT_TRUE(game.Misses("COCBigOrderGetBonusUI"));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("order-ranking"));
  EXPECT_EQ(game.AskWhy(ranking + "Scores/Guild/Choose"), "Taken already.");
}

// June's letter has what she hasn't taken.
TEST_F(OrderRewardsStory, EndWhileThePlayerChooses)
{
  HandIn();
  ASSERT_TRUE(game.LogIn("June"));
  OpenRewards();
  // A present is chosen but never claimed, so the choice alone must not count as taking it.
  ASSERT_TRUE(game.Tap(Present(0, 0)));
  // Twelve hours lead past the end of the bonus phase, which must close both windows without a
  // tap.
  game.Pass(12 * 3600);
  EXPECT_TRUE(game.Misses("COCBigOrderGetBonusUI"));
  EXPECT_TRUE(game.Misses("COCBigOrderBonusUI"));
  ASSERT_TRUE(game.Leave());
  Caller june(server, "June");
  const Json letters = june.Do("mail.getUnreadList", {-1, 30})["unreadMailList"];
  EXPECT_NE(letters.ToText().find("for your help with its order"), std::string::npos);
}

}  // namespace
