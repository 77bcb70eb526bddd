#pragma once

#include "net/records/orders.h"
#include "server/core/World.h"

// What a town's missions are to reach, how far they are, and what they earn.
struct Missions {
  // Begins one, unless it runs. The game is told of it by its record.
  static Vo::Mission& Begin(const GameData& data, Town& town, int missionId, int now, int end = 0);
  static bool IsComplete(const GameData& data, const Vo::Mission& mission);
  static void Count(const GameData& data, Town& town, const Deed& deed);
};
