#pragma once

#include "platform/base/Event.h"

// What the player's town looks like after a new level. The level allows everything at once. But new land
// still has its trees, and new houses still sleep, until the player can watch how this changes.
class TownLook {
 public:
  static int Level();            // the level that the shown town looks like
  static bool Shows(int level);  // false: what came with this level still looks closed
  static bool IsOld() { return old_ != none; }

  static void Keep(int level);  // from now on the player's own town looks like this level, until `Renew`
  static void Renew();
  static void Forget() { old_ = none; }

  static inline Event<int> OnRenewed;  // gets the level that the town has looked like

 private:
  static constexpr int none = 0;
  static inline int old_ = none;
};
