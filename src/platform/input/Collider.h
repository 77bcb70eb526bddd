#pragma once

#include <vector>

#include "platform/base/Enum.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

// The area of an object that can be touched, for widgets and for things on the map.
class Collider : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(Shape, Box, Circle, Polygon)
  Shape shape = Shape::Box;
  Vec3 center, size;         // a circle has the diameter size.x; `center` moves a polygon too
  std::vector<Vec2> points;  // corners of a polygon
  Rect hole;                 // touches inside this rectangle aren't for this collider
  // With this the visible pixels of the object's pictures count. The rest of the area gets a touch only if
  // nothing else is there.
  bool asSeen = false;

  bool Contains(Vec3 world) const;
  bool ContainsLocal(Vec2 point) const;
  Bounds localBounds() const;
};
