#pragma once

#include <optional>
#include <vector>

#include "farm/BuildableObject.h"
#include "platform/base/Vector.h"

// Follows a finger that sows, cuts or holds a tool.
class FarmTouch {
 public:
  // `from` is where the finger has touched the screen. When the drag begins, a quick finger is already far
  // away.
  void Begin(Vec2 from) { last_ = from; }
  // The points that the finger has passed since the last call. They are close together, so that no bed is
  // skipped when the finger is fast or the machine is slow.
  std::vector<Vec2> Way(Vec2 to);

  // The crop or tree at a point of the screen. A crop is found by its bed, and also by its flowers when it is
  // ripe. A tree is also found by its crown.
  static BuildablePtr At(Vec2 point);
  // Whether a point of the screen is on this tree, from its foot to its crown, also where a bed lies behind
  // it.
  static bool IsOnTree(const BuildableObject& tree, Vec2 point);

 private:
  std::optional<Vec2> last_;
};
