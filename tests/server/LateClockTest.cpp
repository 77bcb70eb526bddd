/*
 * Checks that waits end on time when the game sends a time four seconds behind the server's. The
 * tests start a wait, move the server's clock with Pass and ask again. A refusal just before the
 * end proves that the wait is really kept. The lambdas call late() anew for each request, so the
 * lag stays the same while time passes.
 */
#include "tests/server/Caller.h"

namespace {

// After a slow answer the game's clock is some seconds late. A wait that is over on the server is over for
// this game too.
class LateClockTest : public AnswersTest {
 protected:
  int late() const { return now() - 4; }
};

}  // namespace

TEST_F(LateClockTest, EndsTheWaitOfAnEnlargedBarn)
{
  constexpr int wood = 41020001, nails = 41020002, house = 3, brick = 41020003;
  server_.Begin("Ann", {.level = 12, .items = {{wood, 50}, {nails, 50}, {brick, 50}}});
  const auto enlarge = [&] { return ann_.Refusal("building.upgrade", {"62x68", house, late()}); };
  EXPECT_EQ(enlarge(), 0);
  // The second that follows decides it: refused after 295 seconds, accepted after 296. The
  // accepted call still carries a time only 292 seconds past the server's time at the first call.
  server_.Pass(295);
  EXPECT_EQ(enlarge(), Caller::notPossible);
  server_.Pass(1);
  EXPECT_EQ(enlarge(), 0);
}

TEST_F(LateClockTest, BringsTheNextTrain)
{
  constexpr int slow = 10, express = 11;
  server_.Begin("Ann", {.level = 12});
  const auto ask = [&](int type) { return ann_.Do("order.flushTrainOrder", {type, late()}); };
  const Json train = ask(express);
  const auto load = [&] {
    return ann_.Refusal("order.commitTrainOrder", {express, train["orderId"], 1, 0, late()});
  };
  server_.Pass(train["arriveTime"].whole() - now() - 2);
  EXPECT_EQ(load(), Caller::notPossible);
  server_.Pass(2);
  // The train has arrived although late() is still four seconds before arriveTime. Now only the
  // goods are lacking, so the refusal is a different one.
  EXPECT_EQ(load(), Caller::notEnough);

  const Json first = ask(slow);
  server_.Pass(first["leftTime"].whole() - now());
  EXPECT_GT(ask(slow)["arriveTime"].whole(), now());
}

TEST_F(LateClockTest, BringsNewGoodsAndThePartner)
{
  constexpr int tulip = 40010001, period = 14400, rest = 7200, trial = 172800, dayOfWork = 86400;
  server_.Begin("Ann", {.level = 8, .items = {{Caller::gems, 9}}});
  const auto stall = [&] {
    return ann_.Do("flowerShop.getShopInfo", {100, late()})["flowerShop"]["lastTime"];
  };
  const auto partner = [&] {
    return ann_.Refusal("flowerShop.partner", {Json::List({tulip, tulip, tulip}), late()});
  };
  const auto goods = [&] { return ann_.Do("robot.getRandomShop", {late()})["randomShop"]["lastTime"]; };
  const Json atStall = stall(), atRobot = goods();
  EXPECT_EQ(partner(), 0);
  for (int place = 0; place < 3; place++) ann_.Do("flowerShop.getPartnerItem", {place, now()});
  server_.Pass(rest);
  EXPECT_EQ(partner(), 0);
  // Together with the rest this makes 7200 + 7196 = 14396 seconds, four short of the period.
  server_.Pass(period - rest - 4);
  EXPECT_NE(stall(), atStall);
  EXPECT_NE(goods(), atRobot);
  // Now 14396 + 158400 = 172796 seconds have passed, four short of the trial.
  server_.Pass(trial - period);
  EXPECT_EQ(ann_.Refusal("flowerShop.employPartnerTime", {dayOfWork, 1, late()}), 0);
}

TEST_F(LateClockTest, AllowsTheNextTravel)
{
  constexpr int coast = 92000001, threeDays = 259200;
  server_.Begin("Ann", {.level = 9});
  const auto travel = [&] { return ann_.Refusal("story.open", {coast, late()}); };
  EXPECT_EQ(travel(), 0);
  server_.Pass(threeDays - 4);
  EXPECT_EQ(travel(), Caller::notPossible);
  server_.Pass(1);
  EXPECT_EQ(travel(), 0);
}
