#include "config/ConfigManager.h"
#include "config/data/ground.h"
#include "tests/config/GameData.h"
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int tulip = 40010001, daisy = 40010002, waterLily = 40020001, bed = 21010001;
constexpr const char* cell = "72x64";

class PlantAnswersTest : public AnswersTest {
 protected:
  void Begin(int tulips, int daisies = 6)
  {
    GameData::UseReal();
    grows_ = ConfigManager::Find(&Vd_plant_cropConfig::seedId, tulip)->growth;
    server_.Begin("Ann", {.items = {{tulip, tulips}, {daisy, daisies}, {waterLily, 1}, {Caller::gems, 9}},
                          .things = {{bed, {72, 64}}}});
    experience_ = static_cast<int>(ann_.Town()["profile"]["exp"].whole());
  }
  // Returns when the tulip is ripe.
  int Sow(int time) { return ann_.Do("plant.plant", {cell, tulip, time})["plant"]["harvestTime"].whole(); }

  int experience_ = 0;
  int grows_ = 0;  // the seconds that a tulip needs
};

}  // namespace

TEST_F(PlantAnswersTest, SowsAndHarvestsInTime)
{
  Begin(5);
  const Json plant = ann_.Do("plant.plant", {cell, tulip, now()})["plant"];
  EXPECT_EQ(plant["harvestTime"], now() + grows_);
  EXPECT_EQ(ann_.Owned(tulip), 4);
  // The bed has a plant already.
  EXPECT_EQ(ann_.Refusal("plant.plant", {cell, tulip, now()}), Caller::notPossible);
  server_.Pass(grows_ - 1);
  EXPECT_EQ(ann_.Refusal("plant.harvest", {cell, now()}), Caller::notPossible);
  server_.Pass(1);
  ann_.Do("plant.harvest", {cell, now()});
  EXPECT_EQ(ann_.Refusal("plant.harvest", {cell, now()}), Caller::notPossible);
  const Json town = ann_.Town();
  EXPECT_EQ(ann_.Owned(tulip), 7);
  EXPECT_EQ(town["profile"]["exp"], experience_ + 2);
  EXPECT_EQ(town["dropList"]["16980102"]["behaviour"], 1);
}

TEST_F(PlantAnswersTest, TakesNoSeedThatIsNotThereOrDoesNotGrowHere)
{
  Begin(0);
  EXPECT_EQ(ann_.Refusal("plant.plant", {cell, tulip, now()}), Caller::notEnough);
  EXPECT_EQ(ann_.Refusal("plant.plant", {cell, waterLily, now()}), Caller::notPossible);
  EXPECT_EQ(ann_.Refusal("plant.plant", {"73x64", tulip, now()}), Caller::notPossible);
}

// Flowers are their own seeds, so a player without any couldn't go on.
TEST_F(PlantAnswersTest, BringsSeedsWhenNothingCanBeSown)
{
  const auto news = [this] { return ann_.Do("game.bubble"); };
  Begin(1, 0);
  ann_.Do("plant.plant", {cell, tulip, now()});
  EXPECT_TRUE(news()["seedGiftCount"].isNone()) << "something grows";
  server_.Change("Ann", Json::Parse(R"({"plantList": []})").value());
  const Json gift = news();
  EXPECT_EQ(gift["seedGiftItem"], tulip);
  EXPECT_EQ(gift["seedGiftCount"], 3);
  EXPECT_EQ(ann_.Owned(tulip), 3);
  EXPECT_TRUE(news()["seedGiftCount"].isNone()) << "she has some now";
}

// What counts is the time at which the player tapped, however late the call arrives. But that time must not
// lie in the future.
TEST_F(PlantAnswersTest, GoesByTheTimeOfTheTap)
{
  Begin(5);
  ann_.Do("plant.plant", {cell, tulip, now()});
  const int tapped = now() + grows_ - 19;
  server_.Pass(grows_ + 10);
  ann_.Do("plant.payForSpeedUp", {cell, 1, tapped});
  EXPECT_EQ(ann_.Owned(Caller::gems), 9);  // less than 20 seconds are free
  ann_.Do("plant.harvest", {cell, tapped});
  ann_.Do("plant.plant", {cell, tulip, now()});
  EXPECT_EQ(ann_.Refusal("plant.harvest", {cell, now() + 1000}), Caller::notPossible);
}

TEST_F(PlantAnswersTest, OverfillsADepotOnlyOnce)
{
  Begin(53);  // with 6 daisies and a water lily the cellar is full
  const auto grow = [&] {
    GrowTulip(ann_, cell);
    return ann_.Refusal("plant.harvest", {cell, now()});
  };
  EXPECT_EQ(grow(), 0);
  EXPECT_EQ(grow(), Caller::notPossible);
  EXPECT_EQ(ann_.Owned(tulip), 54);
}

TEST_F(PlantAnswersTest, RipensOnceForEachBedWithoutGems)
{
  constexpr int beds = 7;  // including those that every new town has
  Begin(5);
  ann_.Do("plant.freeSpeedUp", {"48x54", now()});  // this plant is ripe already
  for (int i = 0; i < beds; i++) {
    ann_.Do("plant.plant", {cell, tulip, now()});
    ann_.Do("plant.freeSpeedUp", {cell, now()});
    ann_.Do("plant.harvest", {cell, now()});
  }
  ann_.Do("plant.plant", {cell, tulip, now()});
  EXPECT_EQ(ann_.Refusal("plant.freeSpeedUp", {cell, now()}), Caller::notPossible);
}

// Before the computer slept, the game couldn't send the call any more.
TEST_F(PlantAnswersTest, GoesByTheTimeOfTheTapAfterASleep)
{
  Begin(5);
  const int tapped = now() + 10;
  server_.Pass(7200);
  EXPECT_EQ(Sow(tapped), tapped + grows_);
  ann_.Do("plant.harvest", {cell, tapped});
  EXPECT_GE(Sow(tapped), tapped + 2 * grows_ - 5) << "it was sown after the harvest";
}

TEST_F(PlantAnswersTest, BelievesNoTimeBeforeTheLastCalls)
{
  constexpr int longestWay = 300;
  Begin(5);
  const int old = now();
  for (int minutes = 0; minutes < 60; minutes += 5) {
    server_.Pass(300);
    ann_.Do("game.bubble");
  }
  int harvests = 0;
  do {
    EXPECT_GE(Sow(old), now() - longestWay + grows_);
  } while (ann_.Refusal("plant.harvest", {cell, old}) == 0 && ++harvests < 99);
  EXPECT_LE(harvests, longestWay / (grows_ - 5)) << "hardly more than can grow in this time";

  // After a new login there are no calls from before it.
  server_.Pass(7200);
  Caller again(server_, "Ann");
  again.Do("plant.harvest", {cell, now()});
  const Json plant = again.Do("plant.plant", {cell, tulip, old})["plant"];
  EXPECT_EQ(plant["harvestTime"], now() - longestWay + grows_);
}
