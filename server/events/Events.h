#pragma once

#include <vector>

#include "config/data/player.h"
#include "server/core/Town.h"

// Finds events that are running, in the tables.
struct Events {
  using Row = Vd_game_eventConfig;
  enum Type { FirstWeek = 1, GiftPack = 2, Fair = 3, ThankYou = 5 };

  static std::vector<const Row*> Running(const GameData& data, Type type, int now);
  // An event that begins when the player reaches a level. None when the tables have no event of this type.
  static const Row* OfLevel(const GameData& data, Type type);

  // The last midnight in the time zone of this town.
  static int Midnight(const Town& town, int moment);
};
