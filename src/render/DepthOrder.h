#pragma once

#include <vector>

// Puts rectangles of cells in order from front to back, as one sees them on the map: of two that lie apart,
// the one nearer by some axis is in front; of two that overlap, the one with the greater priority, then the
// nearer, then the later one.
class DepthOrder {
 public:
  struct Footprint {
    int startX, startY, endX, endY;
    int priority;
    int sum() const { return startX + startY; }
    bool operator==(const Footprint&) const = default;
  };
  enum class Relation { None, Front, Behind };

  // How `a` lies to `b`; `isLater` tells that it was added after it.
  static Relation Of(const Footprint& a, const Footprint& b, bool isLater);

  // The places of the footprints in the list, front to back. Only what has something in front of it is held
  // back, so that the time grows hardly faster than the list.
  static std::vector<int> FrontToBack(const std::vector<Footprint>& footprints);
};
