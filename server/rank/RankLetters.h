#pragma once

#include "server/core/World.h"

// What rankings pay without the player's doing.
// Not built yet: letters from the game. Until then things go straight to the town.
struct RankLetters {
  // What an issue pays for a place in one of its lists.
  static void ForPlace(World& world, int userId, int issue, int list, int place, const Vo::IntMap& reward)
  {
    world.Change(userId)->Gain(reward);
  }
  // Rewards of the hall that were reached and not fetched in time.
  static void ForHall(World& world, int userId, int list, const Vo::IntMap& rewards)
  {
    world.Change(userId)->Gain(rewards);
  }
};
