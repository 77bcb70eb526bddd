#pragma once

#include <vector>

#include "config/data/items.h"
#include "config/data/player.h"

// Calculates prices. The game and the server both use it.
struct Prices {
  static constexpr int otherRewards = 5;  // gems for other rewards of the guild order
  // Rounds up. A calculated price may be slightly too high, so a tiny rest is ignored.
  static int Whole(double price);
  static int QuickBuy(const Module_item_defConfig& item, int count);  // in gems
  // The price of the next piece in the store. It rises with each piece bought before, and is lower during a
  // discount.
  static int InStore(const Module_item_storeConfig& offer, int bought, int now);
  // Whether no neighbour buys goods on the market at this price. `highest` is the highest price allowed.
  static bool IsTooDear(int price, int highest);
  // What a neighbour asks for a piece on the market.
  static int AtNeighbours(const Vd_item_tradeConfig& goods);
  // The price that a customer pays for a piece on a flower stand. Wrapping and gifts raise it.
  static int OnStand(const Vd_item_flowersellConfig& sale, const std::vector<int>& pricesForSale);
  // What the customers add after they have bought all pieces.
  static int Tip(const Vd_item_flowersellConfig& sale, int count);
  // The gems to end a wait with this many seconds left. The last step that is reached counts.
  static int Waiting(const Vd_game_speedupConfig& kind, int secondsLeft);
};
