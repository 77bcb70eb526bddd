// Buying things: "item.…".

#include "config/data/Prices.h"
#include "server/Call.h"

namespace {

// Each piece is dearer than the one before.
Json Buy(const Call& call)
{
  const int item = call.Number(1), count = call.Count(2);
  const auto* row = call.data().Find(&Module_item_storeConfig::itemDefId, item);
  constexpr int most = 1000;  // each piece is reckoned by itself
  if (!row || count > most || call.town.state.profile->level < row->level) throw Refused{};
  auto& log = call.town.state.itemLogsList[std::to_string(item)];
  if (!log) log = std::make_shared<Vo::ItemLogs>(Vo::ItemLogs{call.town.userId(), item, 0});
  for (int i = 0; i < count; i++) {
    call.town.Pay(row->moneyType, Prices::InStore(*row, log->count, call.world.now()));
    call.town.Add(item, 1);
    log->count++;
  }
  return Json::Object();
}

// For gems, whatever it is. Coins have a rate of their own.
Json QuickBuy(const Call& call)
{
  const int item = call.Number(1), count = call.Count(2);
  int price = Prices::Whole(static_cast<double>(count) / call.data().constants().gemGoldRatio);
  if (item != Town::coins) {
    const auto* row = call.data().Find(&Module_item_defConfig::itemDefId, item);
    if (!row || row->quickBuyCost <= 0) throw Refused{};
    price = Prices::QuickBuy(*row, count);
  }
  call.town.Take(Town::gems, price);
  call.town.Add(item, count);
  return Json::Object();
}

const Answers answers{{"item.buy", Buy}, {"item.quickBuy", QuickBuy}};

}  // namespace
