/*
 * Checks the flower shop in its two halves: the stall, where a player buys goods for coins, and
 * the partner, who is sent for things and brings them back. Stall and Partner fetch the present
 * state; Collect and Send return a refusal code, 0 meaning accepted. Two tests begin with just the
 * gems they will spend, so a balance of 0 at the end proves the prices.
 */
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int cloverdale = 1002, tulip = 40010001, coupon = 18000003, alreadySold = 22523,
              noMoreCounters = 22521;
// In seconds: 4 hours, 2 days, 1 day and 2 hours.
constexpr int period = 14400, trial = 172800, dayOfWork = 86400, rest = 7200;

class FlowerShopAnswersTest : public AnswersTest {
 protected:
  void Begin(int gems, int coins = 1000, int level = 8)
  {
    server_.Begin("Ann",
                  {.level = level, .items = {{Caller::gems, gems}, {Caller::coins, coins}, {coupon, 2}}});
  }
  Json Stall() { return ann_.Do("flowerShop.getShopInfo", {100, now()})["flowerShop"]; }
  Json Partner() { return ann_.Do("flowerShop.getPartnerInfo", {now()})["partnerShop"]; }
  int Collect(int place) { return ann_.Refusal("flowerShop.getPartnerItem", {place, now()}); }
  int Send(int item) { return ann_.Refusal("flowerShop.partner", {Json::List({item, item, item}), now()}); }
};

}  // namespace

TEST_F(FlowerShopAnswersTest, SellsEachThingOnceAPeriod)
{
  Begin(0);
  const Json stall = Stall();
  ASSERT_EQ(stall["flowerItemList"].size(), 3u);
  const int price = static_cast<int>(stall["flowerItemList"]["1"]["priceCount"].whole());
  // Places count from 0 in the request but from 1 in the list: place 0 is entry "1", and with
  // three goods place 3 is already past the end.
  EXPECT_EQ(ann_.Refusal("flowerShop.buyItem", {0, now()}), 0);
  EXPECT_EQ(ann_.Refusal("flowerShop.buyItem", {0, now()}), alreadySold);
  EXPECT_EQ(ann_.Refusal("flowerShop.buyItem", {3, now()}), Caller::notPossible);
  EXPECT_EQ(ann_.Owned(Caller::coins), 1000 - price);
  EXPECT_EQ(Stall()["flowerItemList"]["1"]["status"], 1);
  server_.Pass(period);
  const Json next = Stall();
  EXPECT_EQ(next["flowerItemList"]["1"]["status"], 0);
  EXPECT_NE(next["lastTime"], stall["lastTime"]);
}

TEST_F(FlowerShopAnswersTest, OpensCountersForGemsAndFriends)
{
  // Three counters for 10, 20 and 40 gems and one renewal for 5: 75 in all, so nothing is left for
  // a second renewal.
  Begin(10 + 20 + 40 + 5);
  EXPECT_EQ(Stall()["friendCount"], 0);  // the server counts friends by itself
  ann_.Do("friend.follow", {cloverdale, 0});
  EXPECT_EQ(Stall()["flowerItemList"].size(), 4u);
  ann_.Do("friend.unfollow", {cloverdale, 0});
  EXPECT_EQ(Stall()["friendCount"], 1);  // losing a friend closes no counter
  for (int i = 0; i < 3; i++) EXPECT_EQ(ann_.Refusal("flowerShop.buyCounter", {now()}), 0);
  EXPECT_EQ(ann_.Refusal("flowerShop.buyCounter", {now()}), noMoreCounters);
  const Json renewed = ann_.Do("flowerShop.flushCounter", {now()})["flowerShop"];
  // 3 counters at first, 1 for the friend and 3 bought make 7.
  EXPECT_EQ(renewed["flowerItemList"].size(), 7u);
  EXPECT_EQ(ann_.Owned(Caller::gems), 0);
  EXPECT_EQ(ann_.Refusal("flowerShop.flushCounter", {now()}), Caller::notEnough);
}

TEST_F(FlowerShopAnswersTest, LetsThePartnerWorkAndRest)
{
  Begin(6);
  EXPECT_EQ(Partner()["isFreeMode"], 0);
  EXPECT_EQ(Send(42170002), Caller::notPossible);  // still locked at this level
  ASSERT_EQ(Send(tulip), 0);
  EXPECT_EQ(Send(tulip), Caller::notPossible);  // he is busy already
  // Counted after he was sent, so that only what he brings makes the difference.
  const int owned = ann_.Owned(tulip);
  for (int place = 0; place < 3; place++) EXPECT_EQ(Collect(place), 0);
  EXPECT_EQ(Collect(2), alreadySold);
  EXPECT_EQ(ann_.Owned(tulip), owned + 1 + 2 + 3);
  // His rest begins with the last thing taken. No time has passed in this test, so it ends `rest`
  // seconds from now.
  EXPECT_EQ(Partner()["partnerCd"], now() + rest);
  EXPECT_EQ(Send(tulip), Caller::notPossible);
  server_.Pass(rest);
  EXPECT_EQ(Send(tulip), 0);
}

TEST_F(FlowerShopAnswersTest, HiresThePartnerOnce)
{
  Begin(6);
  Partner();
  // Type 1 pays with gems, type 0 with coupons.
  const auto hire = [&](int time, int type) {
    return ann_.Refusal("flowerShop.employPartnerTime", {time, type, now()});
  };
  EXPECT_EQ(hire(dayOfWork, 1), Caller::notPossible);  // his trial isn't over
  server_.Pass(trial);
  EXPECT_EQ(Send(tulip), Caller::notPossible);
  EXPECT_EQ(hire(dayOfWork + 1, 1), Caller::notPossible);
  EXPECT_EQ(hire(dayOfWork, 1), 0);
  EXPECT_EQ(hire(dayOfWork, 1), Caller::notPossible);
  EXPECT_EQ(ann_.Owned(Caller::gems), 0);
  EXPECT_EQ(Partner()["expireTime"], now() + dayOfWork);
  server_.Pass(dayOfWork);
  // The first day used up the 6 gems, so gems fail now, and the 2 coupons from Begin pay for the
  // second day.
  EXPECT_EQ(hire(dayOfWork, 1), Caller::notEnough);
  EXPECT_EQ(hire(dayOfWork, 0), 0);
  EXPECT_EQ(ann_.Town()["profileInfoList"]["69"]["info"], "0");  // the number of coupons left
}

// The moonflower and the silver pear are of no use before their collections are finished.
TEST_F(FlowerShopAnswersTest, OffersNothingThatIsStillToBeCollected)
{
  constexpr int moonflower = 40010012, silverPear = 40050001, silverSeed = 12000002;
  server_.Begin("Ann", {.level = 18, .items = {{Caller::gems, 200}, {silverSeed, 10}}});
  Stall();
  // 200 gems pay for just 40 renewals at 5 each. A single stall shows few goods and would prove
  // little.
  for (int i = 0; i < 40; i++) {
    const Json stall = ann_.Do("flowerShop.flushCounter", {now()})["flowerShop"];
    for (const auto& [place, goods] : stall["flowerItemList"].members()) {
      EXPECT_NE(goods["id"], moonflower);
      EXPECT_NE(goods["id"], silverPear);
    }
  }
  Partner();
  EXPECT_EQ(Send(moonflower), Caller::notPossible);
  EXPECT_EQ(Send(silverPear), Caller::notPossible);
  // Nothing but the collection changes between the two requests for the pear, so it alone makes
  // the difference.
  ann_.Do("collection.finishCollection", {26020001, now()});
  EXPECT_EQ(Send(silverPear), 0);
}

TEST_F(FlowerShopAnswersTest, OpensAtItsLevels)
{
  // With level 5 instead of Begin's usual 8, both halves refuse.
  Begin(0, 0, 5);
  EXPECT_EQ(ann_.Refusal("flowerShop.getShopInfo", {0, now()}), Caller::notPossible);
  EXPECT_EQ(ann_.Refusal("flowerShop.getPartnerInfo", {now()}), Caller::notPossible);
}
