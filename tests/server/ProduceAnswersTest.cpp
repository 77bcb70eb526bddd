/*
 * Checks how a bakery bakes and how a mine is dug by calling the test server as Ann. SetUp gives
 * her the bakery and a small stock, so each test starts from the same amounts. Bake returns the
 * record of a new product, and its prodId goes into the parameters for collecting or hurrying it.
 * Time moves only through server_.Pass.
 */
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int bakery = 25010001, daisy = 40010002, biscuit = 42010001, pickaxe = 42070001;
constexpr int minute = 60, layer = 3;
const std::string bakeryCell = "64x64", mineCell = "67x79";

class ProduceAnswersTest : public AnswersTest {
 protected:
  void SetUp() override
  {
    server_.Begin("Ann", {.level = 5,
                          .items = {{daisy, 20}, {pickaxe, 1}, {Caller::gems, 7}},
                          .things = {{bakery, {64, 64}}}});
  }
  Caller::Parameters Biscuit() const { return {0, bakeryCell, layer, now()}; }
  Json Bake() { return ann_.Do("building.produce", Biscuit())["produceInfo"]; }
  Caller::Parameters Product(const Json& product) const
  {
    return {bakeryCell, layer, product["prodId"], now()};
  }
  Caller::Parameters Hurry(const Json& product) const
  {
    return {bakeryCell, layer, product["prodId"], 1, now()};
  }
};

TEST_F(ProduceAnswersTest, BakesOneAfterTheOther)
{
  // Both are ordered at the same moment, but the second waits for the first, so it ends after 2 *
  // 60 = 120 seconds.
  const Json first = Bake(), second = Bake();
  EXPECT_EQ(first["endTime"], now() + minute);
  EXPECT_EQ(second["endTime"], now() + 2 * minute);
  EXPECT_EQ(ann_.Refusal("building.produce", Biscuit()), Caller::notPossible);  // both slots are taken
  EXPECT_EQ(ann_.Refusal("building.acceptProduce", Product(first)), Caller::notPossible);
  // 20 - 16 = 4 daisies are gone, two for each biscuit. The refused third order took none.
  EXPECT_EQ(ann_.Owned(daisy), 16);

  server_.Pass(20);
  ann_.Do("building.produceUpSpeed", Hurry(first));
  EXPECT_EQ(ann_.Refusal("building.produceUpSpeed", Hurry(first)), Caller::notPossible);
  ann_.Do("building.acceptProduce", Product(first));
  EXPECT_EQ(ann_.Refusal("building.acceptProduce", Product(first)), Caller::notPossible);
  EXPECT_EQ(ann_.Owned(biscuit), 1);
  // Hurrying at second 20 moves the second one to 20 + 60 = 80. Without that it would end at 120,
  // and the call below would come too soon.
  server_.Pass(minute);  // the second one began when the first was done
  ann_.Do("building.acceptProduce", Product(second));
  EXPECT_EQ(ann_.Owned(biscuit), 2);
}

TEST_F(ProduceAnswersTest, SellsSlotsAndRefusesWhatIsLocked)
{
  const Caller::Parameters slot{bakeryCell, layer};
  ann_.Do("building.queueUnlock", slot);
  // 7 - 1 = 6 gems paid for the slot, so one gem can't pay for another.
  EXPECT_EQ(ann_.Owned(Caller::gems), 1);
  EXPECT_EQ(ann_.Refusal("building.queueUnlock", slot), Caller::notEnough);
  for (int i = 0; i < 3; i++) Bake();
  constexpr int applePie = 2, nothing = 9;  // an apple pie needs level 6
  for (const int product : {applePie, nothing, -1})
    EXPECT_EQ(ann_.Refusal("building.produce", {product, bakeryCell, layer, now()}), Caller::notPossible);
}

TEST_F(ProduceAnswersTest, DigsWithOneToolAtATime)
{
  const Caller::Parameters dig{mineCell, layer, pickaxe, now()};
  EXPECT_EQ(ann_.Refusal("mine.receive", {now()}), Caller::notPossible);
  const Json found = ann_.Do("mine.burst", dig);
  // Adds up the numbers, not the entries, as one thing may be found several times.
  int count = 0;
  for (const auto& [thing, number] : found["drop"].members()) count += static_cast<int>(number.whole());
  EXPECT_EQ(count, 4);
  EXPECT_EQ(ann_.Refusal("mine.burst", dig), Caller::notPossible);
  ann_.Do("mine.receive", {now()});
  EXPECT_EQ(ann_.Refusal("mine.receive", {now()}), Caller::notPossible);
  // The mine is free again, but the only pickaxe is used up, hence another code than before.
  EXPECT_EQ(ann_.Refusal("mine.burst", dig), Caller::notEnough);
}

}  // namespace
