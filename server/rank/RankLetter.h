#pragma once

#include <string>

#include "server/core/World.h"

// What a new issue of the newspaper brings a player whom it names.
struct RankLetter {
  int place = 0;  // the best one; 0 for somebody who has been overtaken by fifty others
  std::string ranking;
  Vo::IntMap things;

  void Add(const Vo::IntMap& more)
  {
    for (const auto& [entityId, count] : more) things[entityId] += count;
  }
  void Send(World& world, int userId) const;
};
