#pragma once

#include "server/market/Market.h"

// The neighbours as customers of a player. When something is put on sale it is settled who of them will buy
// it and when, if the price is right.
struct Buyers {
  static void Expect(World& world, const Vo::TransactionShops& shop, int place);
  static void CallOff(World& world, int owner, int place);  // nothing stands there any more
  // Whoever is still to come to these shelves comes sooner, as somebody has told them.
  static void Hurry(World& world, int owner);
};
