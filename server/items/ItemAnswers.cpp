// Answers the calls "item.…", about buying things.

#include <algorithm>

#include "config/data/Prices.h"
#include "config/data/items.h"
#include "net/records/town.h"
#include "server/collection/Collections.h"
#include "server/net/Answers.h"

namespace {

// Whether the build shop offers this thing. If one stands in the town, the level doesn't matter.
bool IsOffered(const Call& call, const Module_item_storeConfig& row)
{
  const auto& town = call.town.state;
  const auto isOne = [&](const auto& entry) { return entry.second->buildingDefId == row.itemDefId; };
  return town.profile->level >= row.level || std::ranges::any_of(town.buildingList, isOne);
}

// The price rises with each piece.
Reply Buy(const Call& call)
{
  const auto& row = call.Row(&Module_item_storeConfig::itemDefId, 1);
  const int item = row.itemDefId, count = call.Count(2);
  constexpr int most = 1000;              // a limit, as the loop below calculates each piece
  const bool isSold = row.priceBase > 0;  // things without a price can't be bought
  if (!isSold || count > most || !IsOffered(call, row)) throw Refused{};
  Collections::Need(call, item);
  auto& log = call.town.state.itemLogsList[item];
  if (!log) log = std::make_shared<Vo::ItemLogs>(Vo::ItemLogs{call.town.userId(), item, 0});
  for (int i = 0; i < count; i++) {
    call.town.Pay(row.moneyType, Prices::InStore(row, log->count, call.world.now()));
    call.town.Add(item, 1);
    log->count++;
  }
  return {};
}

// Buys anything for gems. Coins have their own rate.
Reply QuickBuy(const Call& call)
{
  const int item = call.Number(1), count = call.Count(2);
  int price = Prices::Whole(static_cast<double>(count) / call.data().constants().gemGoldRatio);
  if (item != Town::coins) {
    const auto& row = call.Item(1);
    if (row.quickBuyCost <= 0) throw Refused{};
    Collections::Need(call, item);
    price = Prices::QuickBuy(row, count);
  }
  call.town.Take(Town::gems, price);
  call.town.Add(item, count);
  return {};
}

REGISTER Answers{{"item.buy", Buy}, {"item.quickBuy", QuickBuy}};

}  // namespace
