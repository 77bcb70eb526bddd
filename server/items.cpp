// Buying things: "item.…".

#include <cmath>

#include "platform/base/Text.h"
#include "server/Call.h"

namespace {

// What is begun counts. A product of fractions may lie a hair above its true value.
int WholePrice(double price)
{
  const double whole = std::ceil(price - 0.0001);
  if (whole > 2e9) throw Refused{NotEnough};
  return static_cast<int>(whole);
}

double DiscountNow(const Module_item_storeConfig& row, int now)
{
  const auto start = Text::ToNumber<int>(row.discountStart), end = Text::ToNumber<int>(row.discountEnd);
  return start && end && *start <= now && now <= *end ? row.discount : 1;
}

// Each piece is dearer than the one before.
Json Buy(const Call& call)
{
  const int item = call.Number(1), count = call.Count(2);
  const auto* row = call.data().Find(&Module_item_storeConfig::itemDefId, item);
  if (!row || call.town.state.profile->level < row->level) throw Refused{};
  auto& log = call.town.state.itemLogsList[std::to_string(item)];
  if (!log) log = std::make_shared<Vo::ItemLogs>(Vo::ItemLogs{call.town.userId(), item, 0});
  const double discount = DiscountNow(*row, call.world.now());
  for (int i = 0; i < count; i++) {
    call.town.Pay(row->moneyType, WholePrice(discount * (row->priceBase + log->count * row->priceRiseRate)));
    call.town.Add(item, 1);
    log->count++;
  }
  return Json::object();
}

// For gems, whatever it is. Coins have a rate of their own.
Json QuickBuy(const Call& call)
{
  const int item = call.Number(1), count = call.Count(2);
  double price = static_cast<double>(count) / call.data().constants().gemGoldRatio;
  if (item != Town::coins) {
    const auto* row = call.data().Find(&Module_item_defConfig::itemDefId, item);
    if (!row || row->quickBuyCost <= 0) throw Refused{};
    price = row->quickBuyCost * count;
  }
  call.town.Take(Town::gems, WholePrice(price));
  call.town.Add(item, count);
  return Json::object();
}

const Answers answers{{"item.buy", Buy}, {"item.quickBuy", QuickBuy}};

}  // namespace
