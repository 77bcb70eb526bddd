#pragma once

#include <vector>

#include "config/data/player.h"
#include "server/core/Town.h"

// Which events go on, by their rows in the tables.
struct Events {
  using Row = Vd_game_eventConfig;
  enum Type { FirstWeek = 1, GiftPack = 2, Fair = 3, ThankYou = 5 };

  static std::vector<const Row*> Running(const GameData& data, Type type, int now);
  // Without times of its own an event begins with the player's level. None when there is no such event.
  static const Row* OfLevel(const GameData& data, Type type);

  // When the day began in this town.
  static int Midnight(const Town& town, int moment);
};
