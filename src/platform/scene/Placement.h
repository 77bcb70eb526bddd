#pragma once

#include "platform/base/Vector.h"

// The position, rotation and scale of something, relative to its parent or to the world. z is only the depth:
// it is added.
struct Placement {
  float xx = 1, xy = 0, yx = 0, yy = 1;  // directions of the axes
  float x = 0, y = 0, z = 0;
  float scaleZ = 1;

  static Placement Of(const Vec3& position, float degrees, const Vec3& scale);

  friend bool operator==(const Placement&, const Placement&) = default;
  // Converts `inner` from coordinates of this placement to those outside of it.
  Placement operator*(const Placement& inner) const
  {
    return {xx * inner.xx + yx * inner.xy,
            xy * inner.xx + yy * inner.xy,
            xx * inner.yx + yx * inner.yy,
            xy * inner.yx + yy * inner.yy,
            xx * inner.x + yx * inner.y + x,
            xy * inner.x + yy * inner.y + y,
            z + scaleZ * inner.z,
            scaleZ * inner.scaleZ};
  }
  Vec3 operator*(const Vec3& point) const
  {
    return {xx * point.x + yx * point.y + x, xy * point.x + yy * point.y + y, z + scaleZ * point.z};
  }
  Vec2 operator*(Vec2 point) const
  {
    return {xx * point.x + yx * point.y + x, xy * point.x + yy * point.y + y};
  }
  Placement Inverse() const;
};
