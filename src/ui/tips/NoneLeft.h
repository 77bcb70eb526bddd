#pragma once

#include <string>

// Tells how to get flowers of a kind that the player has used up. The player can't grow them: they are their
// own seeds.
struct NoneLeft {
  // Whether none is left in the flower cellar and in the beds. False for flowers that the player can't sow
  // yet, and for what isn't a flower.
  static bool Is(int itemDefId);
  static std::string HowToGet(int flower);   // for a player at an empty bed
  static std::string WhereElse(int flower);  // the same without gems
};
