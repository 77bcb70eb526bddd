#pragma once

#include "server/core/Town.h"

// A neighbour's flower stands are full when a player visits the town.
struct NeighbourStands {
  static void Fill(const GameData& data, Town& town, int now);
};
