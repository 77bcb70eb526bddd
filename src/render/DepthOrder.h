#pragma once

#include <vector>

// Sorts rectangles of cells from front to back, as the player sees them on the map. Of two that lie apart,
// the one that is nearer along an axis is in front. Of two that overlap, it is the one with the higher
// priority, then the nearer one, then the later one.
class DepthOrder {
 public:
  struct Footprint {
    int startX, startY, endX, endY;
    int priority;
    int sum() const { return startX + startY; }
    bool operator==(const Footprint&) const = default;
  };
  enum class Relation { None, Front, Behind };

  // Whether `a` is in front of `b`. `isLater` says that `a` was added after `b`.
  static Relation Of(const Footprint& a, const Footprint& b, bool isLater);

  // The indexes of the footprints, from front to back. Each is only compared with those that may be in front
  // of it, so a list twice as long takes little more than twice the time.
  static std::vector<int> FrontToBack(const std::vector<Footprint>& footprints);
};
