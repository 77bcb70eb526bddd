#pragma once

#include <functional>
#include <string>

#include "config/data/player.h"
#include "server/core/World.h"

// Purchases for real money; in the practice world they cost nothing. The player gets an order's things only
// once, even if the order comes again. `Tell` names an order each time until the game loads the town, because
// an answer can get lost.
struct Purchases {
  // `Pay` buys for the player of this session. It answers with a code; 0 means success.
  static Json Pay(World& world, const Json& question);
  static Json Tell(World& world, const Json& question);
};

// Lets a feature do something after each purchase:
//   const OnPurchase counts{CountForRewards};
struct OnPurchase {
  using Step = std::function<void(World&, Town&, const Vd_game_payConfig&)>;

  explicit OnPurchase(Step step);
};
