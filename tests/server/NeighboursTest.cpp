/*
 * Tests the steps that neighbours take as the server's time passes. Ask gives a neighbour a task
 * that falls due after some seconds, Pass moves the clock, and Look shows the shared page and the
 * steps of one neighbour. A code other than 0 makes the task fail.
 */
#include "tests/server/Caller.h"

namespace {

// What neighbours do between the calls of players, tried with one who writes on a page when asked.
class NeighboursTest : public AnswersTest {
 protected:
  static constexpr int cloverdale = 1002, birchwater = 1003, minute = 60, day = 86400;

  void Ask(int neighbour, int seconds, int code = 0)
  {
    ann_.Do("test.askNeighbour", {neighbour, "page", seconds, code});
  }
  Json Look(int neighbour) { return ann_.Do("test.look", {"page", neighbour}); }
  // The page is common to all, so no particular neighbour is needed here.
  Json Writers() { return Look(0)["page"]["writers"]; }
};

TEST_F(NeighboursTest, ActInTheirTimeForAllPlayers)
{
  const int start = static_cast<int>(server_.time());
  Ask(cloverdale, 600);
  Ask(birchwater, 300);
  server_.Pass(240);
  EXPECT_EQ(Writers().size(), 0u);
  server_.Pass(3600);
  const Json page = Caller(server_, "Ben").Do("test.look", {"page", 0})["page"];
  EXPECT_EQ(page["writers"], Json::List({birchwater, cloverdale}));
  // These are the times at which the tasks fell due, not the time of Ben's call, and they are in
  // that order although Cloverdale was asked first.
  EXPECT_EQ(page["times"], Json::List({start + 300, start + 600}));
  server_.Pass(3600);
  EXPECT_EQ(Look(0)["page"], page);
}

TEST_F(NeighboursTest, TakeOneStepAMinuteAndCatchUpWithAWeek)
{
  // Due long after this test ends, so only the steps themselves are seen.
  Ask(cloverdale, 90 * day);
  for (int i = 0; i < 10; i++) Look(cloverdale);
  EXPECT_EQ(Look(cloverdale)["steps"].size(), 0u);
  server_.Pass(minute);
  for (int i = 0; i < 10; i++) Look(cloverdale);
  server_.Pass(30 * day);
  server_.Restart();
  // Twenty looks added just one step of 60 seconds. Of the 30 days away only seven are caught up,
  // in a single step, and the earlier step has survived the restart.
  EXPECT_EQ(Look(cloverdale)["steps"], Json::List({minute, 7 * day}));
}

TEST_F(NeighboursTest, FailAloneAndAsAWhole)
{
  constexpr int broken = -1, refused = 20351;
  Ask(cloverdale, minute, broken);
  Ask(birchwater, minute, refused);
  Ask(1004, minute);
  server_.Pass(minute);
  EXPECT_EQ(Writers(), Json::List({1004}));
  // The broken step leaves no trace, while the refused one is counted without its writing. The
  // third neighbour isn't affected by either.
  EXPECT_EQ(Look(cloverdale)["steps"].size(), 0u);
  EXPECT_EQ(Look(birchwater)["steps"].size(), 1u);
}

TEST_F(NeighboursTest, NeverRunOutOfMoneyAndGoods)
{
  constexpr int tulip = 40010001;
  Ask(birchwater, minute);
  server_.Pass(minute);
  const Json town = ann_.Do("visit.init", {birchwater, 0});
  EXPECT_GT(town["profile"]["token"].whole(), 100'000);
  const std::string id = std::to_string(tulip);
  EXPECT_GE(town["itemList"][id][id]["count"].whole(), 50);
}

TEST_F(NeighboursTest, SellFlowersWheneverSomebodyComes)
{
  const auto standsOf = [&](int userId) { return ann_.Do("visit.init", {userId, 0})["goodsList"]; };
  for (int visit = 0; visit < 2; visit++) {
    const Json stands = standsOf(birchwater);
    EXPECT_GE(stands.size(), 2u);
    for (const auto& [id, goods] : stands.members())
      EXPECT_GT(goods["harvestTime"].whole(), server_.time() + 600);
    server_.Pass(3600);
    EXPECT_EQ(standsOf(birchwater), stands) << "the sale goes on";
    // By now the first sale should be over, so the second round checks that new stands appear.
    server_.Pass(3 * day);
  }
  EXPECT_EQ(standsOf(Caller(server_, "Ben").userId).size(), 0u) << "players sell their own flowers";
}

}  // namespace
