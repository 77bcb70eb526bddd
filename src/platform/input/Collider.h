#pragma once

#include <vector>

#include "platform/base/Enum.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

// The part of an object that feels touches, of widgets and map things alike.
class Collider : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(Shape, Box, Circle, Polygon)
  Shape shape = Shape::Box;
  Vec3 center, size;         // a circle has the diameter size.x; a polygon is moved by center
  std::vector<Vec2> points;  // of a polygon
  Rect hole;                 // touches inside pass through
  // The object feels touches wherever its pictures show something, and in the rest of this only those for
  // which nothing else is there.
  bool asSeen = false;

  bool Contains(Vec3 world) const;
  bool ContainsLocal(Vec2 point) const;
  Bounds localBounds() const;
};
