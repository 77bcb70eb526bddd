#include "config/data/Prices.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/base/Text.h"

int Prices::Whole(double price)
{
  constexpr double tolerance = 0.0001;
  return static_cast<int>(std::min<double>(std::ceil(price - tolerance), std::numeric_limits<int>::max()));
}

int Prices::QuickBuy(const Module_item_defConfig& item, int count)
{
  return Whole(item.quickBuyCost * count);
}

int Prices::InStore(const Module_item_storeConfig& offer, int bought, int now)
{
  const auto start = Text::ToNumber<int>(offer.discountStart), end = Text::ToNumber<int>(offer.discountEnd);
  const double factor = start && end && now >= *start && now <= *end ? offer.discount : 1;
  return Whole(factor * (offer.priceBase + static_cast<double>(bought) * offer.priceRiseRate));
}

// The highest price that the table allows is 1.4 times the value of a thing. Neighbours pay up to 1.15 times.
bool Prices::IsTooDear(int price, int highest)
{
  return price > highest * 1.15 / 1.4;
}

// The highest price that is allowed: 1.4 times the value of a thing, as in the shops.
int Prices::AtNeighbours(const Vd_item_tradeConfig& goods)
{
  return goods.priceLimitHigh;
}

int Prices::OnStand(const Vd_item_flowersellConfig& sale, const std::vector<int>& pricesForSale)
{
  int price = sale.price;
  for (const int added : pricesForSale) price += std::max(added / std::max(sale.itemIncreaseRate, 1), 1);
  return price;
}

// A tenth of the price without wrapping: paper costs the player almost as much as it brings, so more would be
// money from nothing.
int Prices::Tip(const Vd_item_flowersellConfig& sale, int count)
{
  return count * sale.price / 10;
}

int Prices::Waiting(const Vd_game_speedupConfig& kind, int secondsLeft)
{
  // The table's way to write an empty list.
  if (kind.gemCosts.size() == 1 && kind.gemCosts[0].timeLimit.empty()) return 0;
  int price = 0;
  for (const auto& step : kind.gemCosts) {
    const int limit = Text::ToNumber<int>(Text::Trim(step.timeLimit, "\"")).value_or(0);
    if (limit <= secondsLeft) price = step.cost;
  }
  return price;
}
