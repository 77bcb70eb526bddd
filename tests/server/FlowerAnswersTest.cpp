/*
 * Checks how the server answers when a player binds flowers into bouquets, pays to get them
 * sooner, and collects them. SetUp gives Ann a small stock that the tests count down exactly. Make
 * starts a posy and returns its entry, whose produceId Finish needs to collect it. In between,
 * server_.Pass lets time go by.
 */
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int bouquetTable = 27010001, tulip = 40010001, daisy = 40010002, sunflower = 40010003;
constexpr int posy = 43010001, bunch = 43010002, layer = 3;
constexpr const char* cell = "50x58";

class FlowerAnswersTest : public AnswersTest {
 protected:
  void SetUp() override
  {
    server_.Begin("Ann",
                  {.level = 4, .items = {{tulip, 20}, {daisy, 3}, {sunflower, 2}, {Caller::gems, 50}}});
  }
  Caller::Parameters Bouquet(int id, const std::vector<Json>& parts) const
  {
    return {cell, layer, id, Json::List(parts), now()};
  }
  Json Make() { return ann_.Do("flower.make", Bouquet(posy, {10 * posy + 1}))["flowerProduceInfo"]; }
  int Finish(const Json& bouquet)
  {
    return ann_.Refusal("flower.finish", {cell, layer, bouquet["produceId"], now()});
  }
};

TEST_F(FlowerAnswersTest, BindsOneAfterTheOther)
{
  const Json first = Make(), second = Make();
  EXPECT_EQ(ann_.Owned(tulip), 20 - 2 * 4);
  EXPECT_EQ(first["finishTime"], now() + 90);
  // The second posy waits for the first: 90 seconds for one, 90 + 90 = 180 for the other.
  EXPECT_EQ(second["finishTime"], now() + 180);
  EXPECT_EQ(ann_.Refusal("flower.make", Bouquet(posy, {10 * posy + 1})), Caller::notPossible) << "two slots";
  EXPECT_EQ(Finish(first), Caller::notPossible);
  server_.Pass(90);
  EXPECT_EQ(Finish(first), 0);
  EXPECT_EQ(Finish(first), Caller::notPossible);
  EXPECT_EQ(ann_.Owned(posy), 1);
  EXPECT_EQ(ann_.Town()["flowerArrangementList"][std::to_string(posy)]["count"], 2);
}

TEST_F(FlowerAnswersTest, WantsEachPart)
{
  EXPECT_EQ(ann_.Refusal("flower.make", Bouquet(bunch, {10 * bunch + 1})), Caller::notPossible);
  EXPECT_EQ(ann_.Refusal("flower.make", Bouquet(43010004, {430100041, 430100042})), Caller::notPossible)
      << "only from level 9 on";
  ann_.Do("flower.make", Bouquet(bunch, {10 * bunch + 1, 10 * bunch + 2}));
  // The bunch takes Ann's 3 daisies and 2 sunflowers, so the same call now fails for want of
  // flowers, not for a missing part.
  EXPECT_EQ(ann_.Owned(daisy), 0);
  EXPECT_EQ(ann_.Owned(sunflower), 0);
  EXPECT_EQ(ann_.Refusal("flower.make", Bouquet(bunch, {10 * bunch + 1, 10 * bunch + 2})), Caller::notEnough);
}

TEST_F(FlowerAnswersTest, TakesGemsForTimeAndSlots)
{
  const Json first = Make();
  Make();
  ann_.Do("flower.unlockQueue", {cell, layer, now()});
  EXPECT_EQ(ann_.Owned(Caller::gems), 50 - 6);
  // Two slots are full, so the third posy needs the one just unlocked.
  const Json third = Make();
  const Caller::Parameters hurry{cell, layer, first["produceId"], 1, now()};
  ann_.Do("flower.payForSpeedUp", hurry);
  EXPECT_EQ(ann_.Owned(Caller::gems), 50 - 6 - 1);
  EXPECT_EQ(ann_.Refusal("flower.payForSpeedUp", hurry), Caller::notPossible);
  EXPECT_EQ(Finish(first), 0);
  // Unhurried, the third would take until 3 * 90 = 270. With the first one done at once the others
  // move up, and 180 is enough.
  server_.Pass(180);
  EXPECT_EQ(Finish(third), 0) << "it began earlier, too";
}

}  // namespace
