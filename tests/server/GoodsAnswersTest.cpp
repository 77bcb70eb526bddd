/*
 * Plays the whole round of a flower stand against the server: tulips are put on the shelf, offered
 * for sale, sold as the server's clock moves on, and paid out. The fixture gives Ann a known
 * store, and `Sell` does everything up to the payout, so that a test can begin there. The calls
 * belong in the order onShelf, onSell, getExp; the tests also make them too early or twice and
 * expect a refusal.
 */
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int tulip = 40010001, paper = 50010001, tissue = 50010002, layer = 3;
constexpr int alreadySelling = 20405, alreadyCollected = 20411;
constexpr const char* stand = "52x71";

class GoodsAnswersTest : public AnswersTest {
 protected:
  void SetUp() override { server_.Begin("Ann", {.level = 5, .items = {{tulip, 9}, {paper, 5}}}); }
  Caller::Parameters Tulips(int count, int wrapper = -1) const
  {
    return {stand, layer, tulip, count, wrapper, Json::List(), now()};
  }
  Json Goods() { return ann_.Town()["goodsList"]; }
  int Wrappings(int id)
  {
    return static_cast<int>(ann_.Town()["wrapperList"][std::to_string(id)]["count"].whole());
  }
  // Reads the end of the sale from the town and moves the clock exactly there, so the flowers are
  // sold but not yet paid for. It takes the first entry of goodsList, so no other stand may be in
  // use.
  int Sell(int count, int wrapper = -1)
  {
    ann_.Do("goods.onShelf", Tulips(count, wrapper));
    ann_.Do("goods.onSell", {stand, layer, now()});
    const int end = static_cast<int>(Goods().members().begin()->second["harvestTime"].whole());
    server_.Pass(end - now());
    return end;
  }
};

TEST_F(GoodsAnswersTest, PaysForWhatWasSoldOnce)
{
  const int before = ann_.Owned(Caller::coins);
  ann_.Do("goods.onShelf", Tulips(3));
  EXPECT_EQ(ann_.Owned(tulip), 6);
  EXPECT_EQ(ann_.Refusal("goods.onShelf", Tulips(1)), Caller::notPossible) << "it is taken";
  EXPECT_EQ(ann_.Refusal("goods.getExp", {stand, layer, now()}), Caller::notPossible) << "nobody has come";
  ann_.Do("goods.onSell", {stand, layer, now()});
  EXPECT_EQ(ann_.Refusal("goods.onSell", {stand, layer, now()}), alreadySelling);
  EXPECT_EQ(ann_.Refusal("goods.getExp", {stand, layer, now()}), Caller::notPossible);
  server_.Pass(3600);
  EXPECT_EQ(ann_.Do("goods.getExp", {stand, layer, now()}), true);
  const int plain = ann_.Owned(Caller::coins) - before;
  EXPECT_GT(plain, 0);
  // Three equal tulips must bring three equal whole prices.
  EXPECT_EQ(plain % 3, 0);
  EXPECT_EQ(ann_.Refusal("goods.getExp", {stand, layer, now()}), alreadyCollected);
  EXPECT_EQ(Goods().size(), 0u);

  Sell(3, paper);
  ann_.Do("goods.getExp", {stand, layer, now() - 3});  // a late answer has set the game's clock back
  // Two sales bring the plain price twice, and the paper adds 4 coins for each of 3 flowers, 12 in
  // all.
  EXPECT_EQ(ann_.Owned(Caller::coins) - before, 2 * plain + 3 * 4) << "wrapped ones bring more";
  EXPECT_EQ(Wrappings(paper), 2);
}

TEST_F(GoodsAnswersTest, TakesOnlyWhatThereIs)
{
  EXPECT_EQ(ann_.Refusal("goods.onShelf", Tulips(21)), Caller::notPossible) << "a wooden stand holds 20";
  // Here the tissue is missing, not the tulips. The refused call must not have taken 2 of the 9
  // before it looked for wrapping.
  EXPECT_EQ(ann_.Refusal("goods.onShelf", Tulips(2, tissue)), Caller::notEnough);
  EXPECT_EQ(ann_.Owned(tulip), 9);
  const Caller::Parameters onBarn{"62x68", layer, tulip, 1, -1, Json::List(), now()};
  EXPECT_EQ(ann_.Refusal("goods.onShelf", onBarn), Caller::notPossible);
  EXPECT_EQ(Goods().size(), 0u);
}

TEST_F(GoodsAnswersTest, EndsASaleForGems)
{
  ann_.Do("goods.onShelf", Tulips(5));
  ann_.Do("goods.onSell", {stand, layer, now()});
  const int gems = ann_.Owned(Caller::gems);
  ann_.Do("goods.sellUpSpeed", {stand, layer, 1, now()});
  EXPECT_LT(ann_.Owned(Caller::gems), gems);
  EXPECT_EQ(ann_.Refusal("goods.sellUpSpeed", {stand, layer, 1, now()}), alreadySelling);
  // The clock hasn't been moved since onSell, so this payout works only because the gems have
  // ended the sale.
  EXPECT_EQ(ann_.Do("goods.getExp", {stand, layer, now()}), true);
}

TEST_F(GoodsAnswersTest, SellsWrappingForAWholeStand)
{
  server_.Begin("Ann", {.level = 5, .items = {{Caller::coins, 150}}});
  ann_.Do("goods.buyWrapper", {tissue, now()});
  EXPECT_EQ(Wrappings(tissue), 20);
  // 20 sheets cost 140 coins, 7 each. The 10 that are left are too few for the second purchase.
  EXPECT_EQ(ann_.Owned(Caller::coins), 10);
  EXPECT_EQ(ann_.Refusal("goods.buyWrapper", {tissue, now()}), Caller::notEnough);
  EXPECT_EQ(ann_.Refusal("goods.buyWrapper", {50010003, now()}), Caller::notPossible)
      << "only from level 10 on";
  EXPECT_EQ(ann_.Refusal("goods.buyWrapper", {tulip, now()}), Caller::notPossible);
}

// After a sale the customers' tip is in the cash register: a tenth of what the flowers cost without their
// wrapping. The player can take it only once.
TEST_F(GoodsAnswersTest, EmptiesTheCashRegister)
{
  EXPECT_EQ(ann_.Refusal("goods.recycleCashier", {now()}), Caller::notPossible);
  Sell(5, paper);
  ann_.Do("goods.getExp", {stand, layer, now()});
  EXPECT_EQ(ann_.Refusal("goods.recycleCashier", {now()}), Caller::notPossible)
      << "the game doesn't know yet";
  ann_.Do("game.init", {});
  const int before = ann_.Owned(Caller::coins);
  ann_.Do("goods.recycleCashier", {now()});
  // The paper on five tulips brings 5 * 4 = 20 coins more. A tenth of these would add 2 to the
  // tip, so a tip of 1 shows that they don't count.
  EXPECT_EQ(ann_.Owned(Caller::coins), before + 1);
  EXPECT_EQ(ann_.Refusal("goods.recycleCashier", {now()}), Caller::notPossible);
}

}  // namespace
