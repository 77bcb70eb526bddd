#pragma once

#include <algorithm>
#include <vector>

#include "server/core/Town.h"
#include "server/net/Refused.h"

// The slots of a workshop or flower table: when a product begins, and the prices for time and more slots.
// Both kinds have their own tables and records, with the same member names.
template <class Kind, class Product>
class Slots {
 public:
  // `bought` is the number of additional slots. `products` are all products in the building, finished or not.
  Slots(Town& town, const Kind& kind, int& bought, std::vector<Product*> products, int Product::*end)
      : town_(town), kind_(kind), bought_(bought), products_(std::move(products)), end_(end)
  {
  }

  // When a new product begins: now, or when the last one ends.
  int Start(int now) const
  {
    constexpr int waitingForEach = 3;
    const int slots = kind_.produceQueueOwen + bought_;
    const auto running = std::ranges::count_if(products_, [&](const auto* one) { return one->*end_ > now; });
    if (running >= slots || static_cast<int>(products_.size()) >= waitingForEach * slots) throw Refused{};
    int start = now;
    for (const Product* one : products_) {
      if (!AreSideBySide()) start = std::max(start, one->*end_);
    }
    return start;
  }

  // Finishes a product now. If the products are made one after another, the later ones begin earlier too.
  void Hurry(Product& product, int now) const
  {
    const int end = product.*end_;
    if (end <= now) throw Refused{};
    town_.PayToSkip(kind_.coolDownId, end - now);
    product.*end_ = now;
    for (Product* other : products_) {
      if (AreSideBySide() || other->*end_ <= end) continue;
      other->*end_ -= end - now;
      if constexpr (requires { other->startTime; }) other->startTime -= end - now;
    }
  }

  void Buy() const
  {
    const auto& prices = kind_.produceQueuePrices;
    if (bought_ >= static_cast<int>(prices.size())) throw Refused{};
    town_.Take(Town::gems, prices[bought_++]);
  }

 private:
  bool AreSideBySide() const { return kind_.produceType == 1; }

  Town& town_;
  const Kind& kind_;
  int& bought_;
  const std::vector<Product*> products_;
  int Product::*const end_;
};
