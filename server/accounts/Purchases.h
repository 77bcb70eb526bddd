#pragma once

#include <functional>
#include <string>

#include "config/data/player.h"
#include "server/core/World.h"

// What players buy for real money, or for none in this world. An order is booked once, however often it
// comes. The game hears of it once too: by `Tell`, or by the town when that is loaded first.
struct Purchases {
  // Of the player of this session. Answers a code, 0 for done.
  static Json Pay(World& world, const Json& question);
  static Json Tell(World& world, const Json& question);
};

// What else a feature does when something was bought.
//   const OnPurchase counts{CountForRewards};
struct OnPurchase {
  using Step = std::function<void(World&, Town&, const Vd_game_payConfig&)>;

  explicit OnPurchase(Step step);
};
