#pragma once

#include <string>

#include "server/core/World.h"

// What a new issue of the newspaper brings a player whom it names.
struct RankLetter {
  int place = 0;  // the best one; 0 for none in the end
  std::string ranking;
  Vo::IntMap things;

  void Add(const Vo::IntMap& more)
  {
    for (const auto& [entityId, count] : more) things[entityId] += count;
  }
  // Not built yet: letters from the game. Until then the things go straight to the town.
  void Send(World& world, int userId) const { world.Change(userId)->Gain(things); }
};
