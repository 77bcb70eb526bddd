/*
 * Checks what becomes of a town whose records name things that the game no longer knows. A test
 * first fills a list through ordinary calls, then Remove overwrites a field in its records and
 * stores them with server_.Change. Reading the town or repeating a call afterwards shows whether
 * the place was freed, the order replaced or the money still paid. The shops of players are
 * changed in the database instead, through Edit.
 */
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int tulip = 40010001, paper = 50010001, ribbon = 50020001, posy = 43010001, soil = 21010001,
              bakery = 25010001;
constexpr int removed = 1, layer = 3, train = 10;
constexpr const char *bed = "72x64", *stand = "52x71", *table = "50x58", *oven = "64x64";

class RemovedThingsTest : public AnswersTest {
 protected:
  void SetUp() override
  {
    server_.Begin("Ann", {.level = 12,
                          .items = {{tulip, 99}, {tulip + 1, 99}, {paper, 9}, {ribbon, 9}},
                          .things = {{bakery, {64, 64}}, {soil, {72, 64}}}});
  }
  // Changes the town as if a release had removed what the records name in this field.
  void Remove(const char* list, const char* field, const Json& unknown = removed)
  {
    // Only this one list is handed to Change, with all its records, since each of them gets the
    // unknown value.
    Json records = Json::Object();
    records[list] = ann_.Town()[list];
    // With an empty list the loop would change nothing and the test would prove nothing. ASSERT
    // leaves only this method, so the calling test still runs on.
    ASSERT_GT(records[list].size(), 0u) << list;
    for (auto& [place, record] : records[list].members()) record[field] = unknown;
    server_.Change("Ann", records);
  }
  // Three tulips for the stand. A test passes -1 and no gifts for goods without wrapping.
  Caller::Parameters Goods(int wrapping, const std::vector<Json>& gifts)
  {
    return {stand, layer, tulip, 3, wrapping, Json::List(gifts)};
  }
};

TEST_F(RemovedThingsTest, FreeTheirPlaces)
{
  const struct {
    const char* action;
    Caller::Parameters parameters;
    const char *list, *field;
  } places[] = {
      {"plant.plant", {bed, tulip, now()}, "plantList", "seedId"},
      {"goods.onShelf", Goods(-1, {}), "goodsList", "itemDefId"},
      {"flower.make",
       {table, layer, posy, Json::List({10 * posy + 1}), now()},
       "flowerProduceList",
       "flowerArrangementId"},
      {"building.produce", {0, oven, layer, now()}, "produceInfoList", "produceId"},
  };
  for (const auto& [action, parameters, list, field] : places) {
    // Repeats the action until the server refuses it, so that no place is left. If it works again
    // after Remove, the removed records must have given up their places.
    ann_.Do(action, parameters);
    while (ann_.Refusal(action, parameters) == 0) continue;
    Remove(list, field);
    EXPECT_EQ(ann_.Town()[list].size(), 0u);
    EXPECT_EQ(ann_.Refusal(action, parameters), 0) << action;
  }
}

TEST_F(RemovedThingsTest, AreReplacedOnTheBoardAndAtTheStation)
{
  ann_.Do("order.flushTrainOrder", {train, now()});
  for (const char* list : {"orderList", "orderTrainList"}) {
    // The count is taken before the change: an order that was merely dropped would make the list
    // shorter, while a replaced one keeps the size.
    const size_t count = ann_.Town()[list].size();
    Remove(list, "orderId");
    const Json later = ann_.Town()[list];
    EXPECT_EQ(later.size(), count);
    for (const auto& [place, order] : later.members()) EXPECT_NE(order["orderId"], removed) << list << place;
  }
  // Here the orders keep their own ids, and only the goods they ask for are unknown. An order that
  // still has this target was not replaced.
  Json goods = Json::Object();
  goods["740140019999"] = 1;
  Remove("orderList", "target", goods);
  const Json letters = ann_.Town()["orderList"];
  for (const auto& [place, order] : letters.members()) EXPECT_NE(order["target"], goods) << place;
}

TEST_F(RemovedThingsTest, LeaveWhatALoadedTrainBringsBack)
{
  // Ann's stock is just what the three wagons take, and she has no deed yet. The train leaves
  // before its order is removed, so its load is already paid and the deed is still due.
  constexpr int order = 81100001, deed = 41030001, sunflower = 40010003, bread = 42010002, honey = 42020001;
  server_.Begin("Ann", {.level = 12, .items = {{sunflower, 8}, {bread, 2}, {honey, 2}}});
  ann_.Do("order.flushTrainOrder", {train, now()});
  for (const int wagon : {1, 2, 3}) ann_.Do("order.commitTrainOrder", {train, order, wagon, 0, now()});
  ann_.Do("order.startTrain", {train, order, now()});
  Remove("orderTrainList", "orderId");
  // Asked twice on purpose: the first look may bring the deed in, and the second must not add
  // another.
  EXPECT_EQ(ann_.Owned(deed), 1);
  EXPECT_EQ(ann_.Owned(deed), 1);
}

// A release may also remove all orders for one place or train. The others still get new ones.
TEST_F(RemovedThingsTest, AreReplacedAlsoIfOnePlaceHasNoOrders)
{
  constexpr int unknown = 99;
  Json records = Json::Object();
  // Changed by hand instead of with Remove, because place 1 also needs a position for which there
  // are no orders. Place 2 must get its new order all the same.
  records["orderList"] = ann_.Town()["orderList"];
  for (auto& [place, order] : records["orderList"].members()) order["orderId"] = removed;
  records["orderList"]["1"]["position"] = unknown;
  server_.Change("Ann", records);
  EXPECT_NE(ann_.Town()["orderList"]["2"]["orderId"], removed);

  // The same for trains: one of a type without orders stands beside one that can be replaced.
  for (const int type : {unknown, train})
    records["orderTrainList"][std::to_string(type)] =
        Json::Object({{"orderType", type}, {"orderId", removed}});
  server_.Change("Ann", records);
  EXPECT_NE(ann_.Town()["orderTrainList"][std::to_string(train)]["orderId"], removed);
}

TEST_F(RemovedThingsTest, LeaveTheMoneyOfWhatWasSold)
{
  // The goods must be sold before the wrapping is removed. Unsold ones would just free the stand,
  // as in FreeTheirPlaces, and there would be no money to fetch.
  ann_.Do("goods.onShelf", Goods(paper, {ribbon}));
  ann_.Do("goods.onSell", {stand, layer, now()});
  Remove("goodsList", "wrapperId");
  server_.Pass(3600);
  const int coins = ann_.Owned(Caller::coins);
  ann_.Do("goods.getExp", {stand, layer, now()});
  EXPECT_GT(ann_.Owned(Caller::coins), coins);

  constexpr int price = 5;
  Caller ben(server_, "Ben", {.level = 12, .items = {{Caller::coins, price}}});
  // Two columns with one tulip each. Ben, who has coins for exactly one, buys from the first, so
  // that a sold and an unsold column are left.
  for (const int place : {1, 2}) ann_.Do("Transaction.upperColumn", {now(), place, tulip, 1, price});
  ben.Do("Transaction.buyItemDefId", {ann_.userId, now(), 1, tulip, 1, price});
  const int before = ann_.Owned(Caller::coins);
  // Replaces the id wherever it occurs in the saved shops, so both columns now name thing 1.
  Edit("UPDATE shared SET state = replace(state, '40010001', '1') WHERE type = 'Vo.TransactionShops'");
  // The sold column still pays its 5 coins. The unsold one gives its piece back under the unknown
  // id, and the shop ends up empty.
  EXPECT_EQ(ann_.Owned(Caller::coins), before + price);
  EXPECT_EQ(ann_.Owned(removed), 1);
  EXPECT_EQ(ann_.Do("Transaction.visitShop", {ann_.userId, now()})["columnList"].size(), 0u);
}

}  // namespace
