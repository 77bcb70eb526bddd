#pragma once

#include "items/town/BlockInfo.h"

// Celebrates new land: its outline lights up, leaves fly up, and stars and confetti fall as for a new level.
struct LandCelebration {
  static void Begin(const BlockInfo& land);

 private:
  static void ThrowLeaves(const Grid& start, const Grid& end);
};
