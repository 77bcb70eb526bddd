#pragma once

#include <optional>
#include <vector>

#include "farm/BuildableObject.h"
#include "platform/base/Vector.h"

// Follows a finger that works in the fields.
class FarmTouch {
 public:
  // The points that it has passed since the last call, close enough together to leap over no bed, however
  // quick the finger and however slow the machine.
  std::vector<Vec2> Way(Vec2 to);

  // What grows under a point of the screen: a crop by its bed, a tree also by its crown.
  static BuildablePtr At(Vec2 point);

 private:
  std::optional<Vec2> last_;
};
