#pragma once

#include <vector>

#include "config/data/items.h"
#include "config/data/player.h"

// What things cost: the game shows it, the server takes it.
struct Prices {
  // What is begun counts. A product of fractions may lie a hair above its true value.
  static int Whole(double price);
  static int QuickBuy(const Module_item_defConfig& item, int count);  // in gems
  // The next piece in the store: dearer with each one bought before, cheaper in its days of discount.
  static int InStore(const Module_item_storeConfig& offer, int bought, int now);
  // What a customer pays for a piece on a flower stand, with what wrapping and gifts add to it in the store.
  static int OnStand(const Vd_item_flowersellConfig& sale, const std::vector<int>& pricesForSale);
  // Of skipping the seconds that are left of a wait, in gems: the last step that they reach.
  static int Waiting(const Vd_game_speedupConfig& kind, int secondsLeft);
};
