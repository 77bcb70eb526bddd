#include "tests/server/Caller.h"

namespace {

constexpr int tulip = 40010001, daisy = 40010002, sunflower = 40010003, waterLily = 40020001, bed = 21010001;
constexpr const char* cell = "72x64";

class DepotsTest : public AnswersTest {
 protected:
  // The cellar has room for 60 flowers.
  void Begin(int level, int tulips, int almostLevel = 0)
  {
    server_.Begin("Ann", {.level = level,
                          .almostLevel = almostLevel,
                          .items = {{tulip, tulips}, {daisy, 0}, {waterLily, 0}, {Caller::gems, 9}},
                          .things = {{bed, {72, 64}}}});
    ann_.Town();
  }
  // Sows a tulip and cuts three. Returns false when there is no room for them.
  bool Grow()
  {
    GrowTulip(ann_, cell);
    return ann_.Refusal("plant.harvest", {cell, now()}) == 0;
  }
};

}  // namespace

// The game adds the presents of a new level when the player lifts the finger. Until then it sees more room.
TEST_F(DepotsTest, HaveRoomForHarvestsWhilePresentsAreOnTheirWay)
{
  Begin(1, 57, 2);
  for (const int tulips : {59, 61}) EXPECT_TRUE(Grow()) << tulips;  // the first brings level 2
  EXPECT_FALSE(Grow());
  EXPECT_EQ(ann_.Owned(sunflower), 3);
}

TEST_F(DepotsTest, KnowAllPresentsAfterTheTownWasLoaded)
{
  Begin(1, 57, 2);
  EXPECT_TRUE(Grow());
  ann_.Town();
  EXPECT_FALSE(Grow());
}

// A bought thing may be on its way too. But without a limit for these, a player could buy any number.
TEST_F(DepotsTest, HaveNoRoomForMoreThatIsBought)
{
  Begin(20, 60);
  const auto offer = [this](int place, int count) {
    ann_.Do("Transaction.upperColumn", {now(), place, tulip, count, 4 * count});
  };
  const auto takeBack = [this](int place) { return ann_.Refusal("Transaction.downColumn", {now(), place}); };
  offer(1, 10);
  offer(2, 1);
  EXPECT_EQ(takeBack(1), 0);
  for (const int tulips : {61, 63}) EXPECT_TRUE(Grow()) << tulips;
  EXPECT_EQ(takeBack(2), Caller::notPossible);
  ann_.Town();
  EXPECT_FALSE(Grow());
}
