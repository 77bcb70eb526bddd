/*
 * The tests check how a player completes collections, by paying with pieces or handing in things,
 * and what this opens: buying, planting and trading. Each test begins Ann's town with just the
 * items it needs, sends calls through small helpers that return the error code, and then reads
 * counts from a newly loaded town. The order of calls inside a test is the point of most checks,
 * since the same call is often refused before a collection is finished and accepted after it.
 */
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int windmill = 22030003, pear = 26020001, lanterns = 22050001, moonflower = 40010012;
constexpr int windmillPiece = 12000001, petal = 12000003, lantern = 42060001;
constexpr int tulip = 40010001, daisy = 40010002, bed = 21010001;

class CollectionAnswersTest : public AnswersTest {
 protected:
  // The bed at 72x64 is there for the tests that plant. A second call replaces the town, so
  // nothing of the first start is left to count on.
  void Begin(int level, const std::map<int, int>& items)
  {
    server_.Begin("Ann", {.level = level, .items = items, .things = {{bed, {72, 64}}}});
  }
  Json Pieces(int piece) { return ann_.Town()["debrisList"][std::to_string(piece)]["count"]; }
  // The server keeps this amount as text, so the tests compare it with "20" and not with 20.
  Json CollectionCoins() { return ann_.Town()["profileInfoList"]["209"]["info"]; }
  int Finish(int item) { return ann_.Refusal("collection.finishCollection", {item, now()}); }
  int HandIn(int item, int thing, int count)
  {
    return ann_.Refusal("collection.submit", {item, thing, count, now()});
  }
  int Record(int flower, int count)
  {
    return ann_.Refusal("collection.submitHandbook", {flower, count, now()});
  }
};

}  // namespace

TEST_F(CollectionAnswersTest, FinishesACollectionOfPiecesOnce)
{
  Begin(8, {{windmillPiece, 9}, {Caller::coins, 9000}});
  // Neither start sets gems, so this number also fits the town after the second `Begin`.
  const int gems = ann_.Owned(Caller::gems);
  EXPECT_EQ(Finish(windmill), Caller::notEnough);
  EXPECT_EQ(HandIn(windmill, windmillPiece, 1), Caller::notPossible);  // pieces can't be handed in
  EXPECT_EQ(ann_.Refusal("item.buy", {windmill, 1}), Caller::notPossible);
  // Ten pieces are used up: 9 are too few, and 13 leave 3.
  Begin(8, {{windmillPiece, 13}, {Caller::coins, 9000}});
  EXPECT_EQ(Finish(windmill), 0);
  EXPECT_EQ(Finish(windmill), Caller::notPossible);
  EXPECT_EQ(ann_.Owned(Caller::gems), gems + 5);
  EXPECT_EQ(Pieces(windmillPiece), 3);
  EXPECT_EQ(ann_.Owned(windmill), 1);
  EXPECT_EQ(ann_.Refusal("item.buy", {windmill, 1}), 0);
}

TEST_F(CollectionAnswersTest, TakesJustWhatACollectionAsksFor)
{
  Begin(12, {{lantern, 5}, {tulip, 9}});
  EXPECT_EQ(HandIn(lanterns, tulip, 1), Caller::notPossible);
  // A tulip is a thing but not a collection, so it can't stand in the first place.
  EXPECT_EQ(HandIn(tulip, tulip, 1), Caller::notPossible);
  EXPECT_EQ(HandIn(lanterns, lantern, 0), Caller::notPossible);
  EXPECT_EQ(HandIn(lanterns, lantern, 2), 0);
  EXPECT_EQ(Finish(lanterns), Caller::notPossible);
  // Two lanterns are handed in already and one is missing. Two more are refused as a whole, not
  // cut down to one. In the end three of the five are gone.
  EXPECT_EQ(HandIn(lanterns, lantern, 2), Caller::notPossible);
  EXPECT_EQ(HandIn(lanterns, lantern, 1), 0);
  EXPECT_EQ(ann_.Owned(lantern), 2);
  EXPECT_EQ(Finish(lanterns), 0);
  EXPECT_EQ(CollectionCoins(), "20");
}

// Only pieces of a finished collection can be exchanged, and not more than the player has.
TEST_F(CollectionAnswersTest, BuysSparePieces)
{
  Begin(8, {{windmillPiece, 13}, {petal, 4}});
  const auto convert = [&](const std::string& pieces) {
    return ann_.Refusal("collection.conversion", {pieces, now()});
  };
  // All 13 pieces are there, but the collection isn't finished yet, so none of them is spare.
  EXPECT_EQ(convert(R"({"12000001":3})"), Caller::notPossible);
  ASSERT_EQ(Finish(windmill), 0);
  // The petals belong to an unfinished collection, and one such entry makes the whole exchange
  // fail, also for the windmill pieces.
  EXPECT_EQ(convert(R"({"12000001":3,"12000003":4})"), Caller::notPossible);
  EXPECT_EQ(convert(R"({"12000001":4})"), Caller::notEnough);
  EXPECT_EQ(CollectionCoins(), "0");
  EXPECT_EQ(convert(R"({"12000001":3})"), 0);
  // Three pieces bring 9, so each is worth 3. The 13 pieces less the 10 of the collection are all
  // sold now.
  EXPECT_EQ(CollectionCoins(), "9");
  EXPECT_EQ(convert(R"({"12000001":3})"), Caller::notEnough);
}

TEST_F(CollectionAnswersTest, KeepsWhatIsNotCollectedFromBedsAndStands)
{
  Begin(18, {{moonflower, 3}, {petal, 10}});
  EXPECT_EQ(ann_.Refusal("plant.plant", {"72x64", moonflower, now()}), Caller::notPossible);
  ASSERT_EQ(Finish(moonflower), 0);
  // Finishing the collection gives three flowers on top of the three from the start. Owning some
  // wasn't enough to plant one before.
  EXPECT_EQ(ann_.Owned(moonflower), 6);
  EXPECT_EQ(ann_.Refusal("plant.plant", {"72x64", moonflower, now()}), 0);
}

// Ben sells silver pears. Ann can't buy them before she has collected the tree.
TEST_F(CollectionAnswersTest, KeepsWhatIsNotCollectedFromBuyers)
{
  constexpr int silverPear = 40050001, price = 61;
  Begin(16, {{12000002, 10}, {Caller::coins, 500}});
  Caller ben(server_, "Ben", {.level = 16, .items = {{silverPear, 3}}});
  ben.Do("Transaction.upperColumn", {now(), 1, silverPear, 1, price});
  // The same purchase is tried twice, and just the finished collection lies between, so the level
  // and the coins can't explain the first refusal.
  const auto buy = [&] {
    return ann_.Refusal("Transaction.buyItemDefId", {ben.userId, now(), 1, silverPear, 1, price});
  };
  EXPECT_EQ(buy(), Caller::notPossible);
  ASSERT_EQ(Finish(pear), 0);
  EXPECT_EQ(buy(), 0);
  EXPECT_EQ(ann_.Owned(silverPear), 1);
}

TEST_F(CollectionAnswersTest, WaitsForTheLevelAndForRoom)
{
  // The ten pieces would be enough, as the test above shows at level 16, so the level is what is
  // missing.
  Begin(15, {{12000002, 10}});
  EXPECT_EQ(Finish(pear), Caller::notPossible);
  // The reward is flowers, and 500 tulips leave no room for them. The pieces must stay, or the
  // player would pay for nothing.
  Begin(18, {{petal, 10}, {tulip, 500}});
  EXPECT_EQ(Finish(moonflower), Caller::notPossible);
  EXPECT_EQ(Pieces(petal), 10);
}

// No call tells the server that a series is finished. It must find this out itself.
TEST_F(CollectionAnswersTest, RecordsFlowersAndFindsTheFinishedSeries)
{
  constexpr int garden[] = {tulip, daisy, 40010003, 40010004, 40010005, 40010008, 40010009, 40010010};
  std::map<int, int> flowers;
  for (const int flower : garden) flowers[flower] = 12;
  Begin(15, flowers);
  // The flowers that were added to this page later are recorded already.
  Json later;
  // A range of ids is filled for both kinds of flowers, so the list needn't name each one. Without
  // these entries the series would stay unfinished at the end.
  for (const int first : {40010014, 40020003}) {
    for (int flower = first; flower < first + 100; flower++) {
      Json& page = later["handbookInfoList"][std::to_string(flower)];
      page["collectionId"] = flower;
      page["progress"]["0"] = 10;
    }
  }
  server_.Change("Ann", later);
  const int gems = ann_.Owned(Caller::gems);
  EXPECT_EQ(Record(tulip, 4), 0);
  // A flower needs 10 in all: 4 + 7 is too many and is refused whole, while 4 + 6 fits and brings
  // the gem. Of the 12 tulips, 2 are left.
  EXPECT_EQ(Record(tulip, 7), Caller::notPossible);
  EXPECT_EQ(ann_.Owned(Caller::gems), gems);
  EXPECT_EQ(Record(tulip, 6), 0);
  EXPECT_EQ(ann_.Owned(Caller::gems), gems + 1);
  EXPECT_EQ(ann_.Owned(tulip), 2);
  EXPECT_EQ(Record(tulip, 1), Caller::notPossible);
  EXPECT_EQ(Record(40010011, 1), Caller::notPossible);  // needs a higher level
  // Begins with the second flower, since the tulip is complete. The last of these calls finishes
  // the series.
  for (size_t i = 1; i < std::size(garden); i++) EXPECT_EQ(Record(garden[i], 10), 0);
  EXPECT_EQ(ann_.Town()["profileInfoList"]["208"]["info"], "[16900004]");
}
