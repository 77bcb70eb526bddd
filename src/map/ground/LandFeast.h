#pragma once

#include "items/town/BlockInfo.h"

// Celebrates land that was just bought: the camera shows all of it, its outline lights up, leaves fly up, and
// stars and confetti fall as for a new level.
struct LandFeast {
  static void Begin(const BlockInfo& land);

 private:
  static void ShowWhole(Vec2 middle, Grid size);
  static void ThrowLeaves(const Grid& start, const Grid& end);
};
