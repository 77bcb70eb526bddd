#pragma once

#include <string>

#include "server/core/World.h"

// The letter with the rewards that a player gets when a new issue of the newspaper comes out.
struct RankLetter {
  int place = 0;  // the player's best place in it; 0 without a place, when only rewards of the hall are sent
  std::string ranking;
  Vo::IntMap things;

  void Add(const Vo::IntMap& more)
  {
    for (const auto& [entityId, count] : more) things[entityId] += count;
  }
  void Send(World& world, int userId) const;
};
