#pragma once

// Not built yet: which things of the build shop are new. Until then none is.

#include "platform/scene/Object.h"

struct HintManager {
  static inline Ref<Object> EntranceHint;  // the red dot on the way to the shop
  static bool IsEntranceHint() { return false; }
  static void AutoUpdateItemsHint() {}  // marks what the player's new level opens
};
