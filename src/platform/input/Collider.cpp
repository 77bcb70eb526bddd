/*
 * Tests points against a box, circle or polygon in the object's own space, and gives the bounds of
 * that shape. World points are converted first, and the hole wins over the shape.
 */
#include "platform/input/Collider.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(Collider, Component, shape, center, size, points, hole, asSeen)

bool Collider::Contains(Vec3 world) const
{
  return ContainsLocal(object()->ToLocal(world).xy());
}

bool Collider::ContainsLocal(Vec2 point) const
{
  if (hole.width > 0 && hole.Contains(point)) return false;
  const Vec2 from = point - center.xy();
  switch (shape) {
    case Shape::Box:
      return std::abs(from.x) * 2 <= size.x && std::abs(from.y) * 2 <= size.y;
    case Shape::Circle:
      return from.length() * 2 <= size.x;
    case Shape::Polygon:
      break;
  }
  bool isInside = false;
  for (size_t i = 0, j = points.size() - 1; i < points.size(); j = i++) {
    const Vec2 a = points[i], b = points[j];
    // An odd number of edges to the right means inside. The first condition also skips level
    // edges, which would divide by zero, and counts a corner shared by two edges correctly.
    if ((a.y > from.y) != (b.y > from.y) && from.x < (b.x - a.x) * (from.y - a.y) / (b.y - a.y) + a.x) {
      isInside = !isInside;
    }
  }
  return isInside;
}

Bounds Collider::localBounds() const
{
  Bounds bounds;
  if (shape == Shape::Polygon) {
    for (const Vec2 point : points) bounds.Add(Vec3(point) + center);
    return bounds;
  }
  const Vec3 half{size.x / 2, (shape == Shape::Circle ? size.x : size.y) / 2};
  bounds.Add(center - half);
  bounds.Add(center + half);
  return bounds;
}
