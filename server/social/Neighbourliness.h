#pragma once

#include "server/core/World.h"

// How neighbours answer what players do for them: each kindness is returned within the hour. Nothing happens
// when the other one is a player too.
struct Neighbourliness {
  static void LikeBack(World& world, int neighbour, int player);
  static void ThankFor(World& world, int neighbour, int player);  // water for a tree
  static void WriteTo(World& world, int neighbour, int player);   // if they are friends, and not every day
};
