#pragma once

#include "server/market/Market.h"

// Neighbours who buy from a player. When something is put on sale, this decides which of them buys it and
// when, if the price is low enough.
struct Buyers {
  static void Expect(World& world, const Vo::TransactionShops& shop, int place);
  static void CallOff(World& world, int owner, int place);  // the shelf is empty again
  // An advert began: neighbours who are going to buy from this player come sooner.
  static void Hurry(World& world, int owner);
};
