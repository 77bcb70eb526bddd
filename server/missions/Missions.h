#pragma once

#include "net/records/orders.h"
#include "server/core/World.h"

// The missions of a town and their progress.
struct Missions {
  // Begins a mission at zero, also when the town has done it before. The game learns of it by the returned
  // record.
  static Vo::Mission& Begin(const GameData& data, Town& town, int missionId, int now, int end = 0);
  static bool IsComplete(const GameData& data, const Vo::Mission& mission);
  static void Count(const GameData& data, Town& town, const Deed& deed);
  // The missions of a list that are for players of this level. A mission can name the level from which it is
  // offered. It then replaces all those with a lower one.
  static std::vector<int> ForLevel(const GameData& data, const std::vector<int>& missions, int level);
};
