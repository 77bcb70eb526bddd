#pragma once

#include <optional>

#include "platform/base/Vector.h"

class Object;

// Finds the place in the town to which June's hand drags something out of a window: an empty bed for a seed,
// a free place for a building.
struct DragGoal {
  Vec2 finger;  // where it is released
  Vec2 middle;  // of the thing that stands there then

  // None for other icons, and when there is no room.
  static std::optional<DragGoal> For(const Object& icon);
};
