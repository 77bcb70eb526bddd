#pragma once

#include "server/core/World.h"

// What neighbours do for players, mostly in return for something. It happens within an hour. These functions
// do nothing when the other one is a player, not a neighbour.
struct Neighbourliness {
  static void LikeBack(World& world, int neighbour, int player);
  static void ThankFor(World& world, int neighbour, int player);  // for water for a tree
  // The player has asked for water for a tree. One of the player's friends among the neighbours brings it.
  static void BringWater(World& world, int player);
  // Only if they are friends, and not every day.
  static void WriteTo(World& world, int neighbour, int player);
};
