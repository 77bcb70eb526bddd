#pragma once

#include <string>

#include "server/core/World.h"

// What neighbours write. There are several texts of each kind, for example "board_day_1", "board_day_2" and
// so on. They are used in turn, so that readers see all of them before one repeats.
struct TextsInTurn {
  // Returns the id of the next text. `reader` is the id of a player, or of the guild on whose board it
  // stands.
  static std::string Next(World& world, int reader, const std::string& kind);
};
