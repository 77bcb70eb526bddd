/*
 * Sells products to the player of a session and reports the orders afterwards. `Pay` finds the
 * town by its session, notes the order in the town's private record, hands over the goods and then
 * runs the registered steps. `Tell` reads the same record and lists the orders that aren't marked
 * as told. The arrival hook sets that mark, so an order stays on record but is no longer reported.
 */
#include "server/accounts/Purchases.h"

#include <algorithm>

#include "platform/base/Reflection.h"
#include "server/items/Amounts.h"
#include "server/net/Answers.h"
#include "server/net/Refused.h"

namespace {

enum ProductType { Gems = 1, Coins = 2 };

struct PaidOrder {
  std::string id, product;
  bool isTold = false;  // the game has loaded the town with it
  REFLECTED_RECORD
};
REFLECT_RECORD(PaidOrder, id, product, isTold)

struct PaidOrders {
  std::vector<PaidOrder> orders;
  REFLECTED_RECORD
};
REFLECT_RECORD(PaidOrders, orders)

std::vector<OnPurchase::Step>& Steps()
{
  // A static inside a function is built at its first use. So `OnPurchase` objects in other files
  // can register during start-up, whatever order their globals are built in.
  static std::vector<OnPurchase::Step> steps;
  return steps;
}

Town& TownOf(World& world, const Json& session)
{
  const auto found = session.isText() ? world.store.FindSession(session.text()) : std::nullopt;
  Town* const town = found && !found->isOver ? world.Change(found->userId) : nullptr;
  if (!town) throw Refused{LoginExpired};
  return *town;
}

// Any type other than gems and coins lists its goods as a JSON text of entity ids and counts. A
// text that can't be parsed gives no goods.
Vo::IntMap Goods(const Vd_game_payConfig& product)
{
  if (product.type == Gems) return {{"721010000001", product.count}};
  if (product.type == Coins) return {{"721111000001", product.count}};
  Vo::IntMap goods;
  const auto package = Json::Parse(product.package);
  if (!package) return goods;
  for (const auto& [entityId, count] : package->members())
    Amounts::Add(goods, entityId, static_cast<int>(count.whole()));
  return goods;
}

Json Describe(const GameData& data, const PaidOrder& order)
{
  // An order stores only the product's id, so the price is looked up anew. Without a row for it
  // the amount is 0.00.
  const auto* product = data.Find(&Vd_game_payConfig::productId, order.product);
  char amount[16];
  std::snprintf(amount, sizeof amount, "%.2f", product ? product->price : 0.0);
  return Json::Object({{"code", 0},
                       {"game_id", 1},
                       {"game_product_id", order.product},
                       {"qb_order_id", order.id},
                       {"pay_type", "1"},
                       {"currency", "USD"},
                       {"amount", amount}});
}

// The game is about to load the town, which already contains everything that was bought.
void ArriveWithTown(World&, Town& town)
{
  // The orders stay in the list, because `Pay` recognises a repeated order by its id there.
  for (PaidOrder& order : town.Private<PaidOrders>().orders) order.isTold = true;
}

REGISTER OnArrival{ArriveWithTown};

}  // namespace

OnPurchase::OnPurchase(Step step)
{
  Steps().push_back(std::move(step));
}

Json Purchases::Pay(World& world, const Json& question)
{
  Town& town = TownOf(world, question["session"]);
  const std::string& id = question["order"].text();
  const auto* product = world.data.Find(&Vd_game_payConfig::productId, question["product"].text());
  if (!product || id.empty()) throw Refused{};
  auto& orders = town.Private<PaidOrders>().orders;
  // A repeated id skips the goods and the steps but still gets code 0, so the game can ask again
  // after a lost answer.
  if (std::ranges::count(orders, id, &PaidOrder::id) == 0) {
    orders.push_back({id, product->productId});
    town.Gain(Goods(*product));
    for (const auto& step : Steps()) step(world, town, *product);
  }
  return Json::Object({{"code", 0}});
}

Json Purchases::Tell(World& world, const Json& question)
{
  Json told = Json::List();
  for (const PaidOrder& order : TownOf(world, question["session"]).Private<PaidOrders>().orders) {
    if (!order.isTold) told.list().push_back(Describe(world.data, order));
  }
  return Json::Object({{"code", 0}, {"orders", told}});
}
