#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int day = 86400, tulip = 40010001, week = 1;

class PresentAnswersTest : public AnswersTest {
 protected:
  Json Signed() { return ann_.Town()["activitySignedInfo"]["0"]; }
  bool Sign() { return ann_.Refusal("activity.signed", {now()}) == 0; }
  // The records of a town that has taken so many presents.
  static Json Taken(int presents)
  {
    const Json record = Json::Object({{"currSignedCount", presents}});
    return Json::Object({{"activitySignedInfo", Json::Object({{"0", record}})}});
  }
  bool Take(int wanted) { return ann_.Refusal("activity.getLoginRewards", {1, wanted}) == 0; }
};

}  // namespace

TEST_F(PresentAnswersTest, GivesOneADayAndThoseInTheirOrder)
{
  server_.Begin("Ann", {.items = {{Caller::coins, 0}, {tulip, 0}}});
  EXPECT_TRUE(Sign());
  EXPECT_FALSE(Sign());
  EXPECT_EQ(ann_.Owned(Caller::coins), 60);
  server_.Pass(3 * 3600);  // now it is after midnight
  EXPECT_TRUE(Sign());
  server_.Pass(2 * day);  // one day without a present
  EXPECT_TRUE(Sign());
  EXPECT_EQ(ann_.Owned(tulip), 5);
  EXPECT_EQ(Signed()["currSignedCount"], 3);
}

// After two months the presents of the second one come again, not the small ones of the first days.
TEST_F(PresentAnswersTest, GoesOnWithTheLastMonth)
{
  for (const int presents : {30, 60, 360}) {
    server_.Begin("Ann", {.items = {{Caller::coins, 0}}, .records = Taken(presents)});
    EXPECT_TRUE(Sign());
    EXPECT_EQ(ann_.Owned(Caller::coins), 1200) << presents;
  }
}

TEST_F(PresentAnswersTest, WaitsWhileTheDepotIsFull)
{
  server_.Begin("Ann", {.items = {{tulip, 200}}, .records = Taken(1)});
  EXPECT_FALSE(Sign());
  EXPECT_EQ(Signed()["currSignedCount"], 1);
}

TEST_F(PresentAnswersTest, HasSevenPresentsForTheFirstWeek)
{
  server_.Begin("Ann", {.level = 2, .items = {{Caller::coins, 0}}});
  EXPECT_FALSE(Take(1));
  server_.Begin("Ann", {.level = 3, .items = {{Caller::coins, 0}}});
  EXPECT_TRUE(Take(1));  // works even if the game hasn't asked for the week before
  EXPECT_FALSE(Take(1));
  EXPECT_FALSE(Take(2));
  EXPECT_EQ(ann_.Owned(Caller::coins), 100);
  const Json begun = ann_.Do("activity.getLoginInfo", {week, now()});
  EXPECT_EQ(begun["lastLoginTime"], now());
  server_.Pass(2 * day);
  EXPECT_TRUE(Take(3));
  EXPECT_TRUE(Take(2));
  const Json info = ann_.Do("activity.getLoginInfo", {week, now()});
  EXPECT_EQ(info["day"], 3);
  EXPECT_EQ(info["lastLoginTime"], begun["lastLoginTime"]);
  EXPECT_EQ(info["rewardDays"], Json::Object({{"0", 1}, {"1", 3}, {"2", 2}}));
  server_.Pass(5 * day);
  EXPECT_FALSE(Take(4));
}

// The game doesn't tell the server that the offer has begun.
TEST_F(PresentAnswersTest, OffersPipsCrateOnce)
{
  const auto offer = [&] { return ann_.Town()["activityList"]["2"]; };
  server_.Begin("Ann", {.level = 6});
  const Json first = offer();
  EXPECT_EQ(first["expireTime"], now() + 2 * day);
  server_.Pass(day);
  EXPECT_EQ(offer(), first);
  server_.Begin("Ann", {.level = 7});
  EXPECT_TRUE(offer().isNone());
}
