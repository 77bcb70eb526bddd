#pragma once

#include "platform/base/Vector.h"

// Where a thing lies in its parent or in the world: position, turn about z, scale. z only adds up: it is
// depth.
struct Placement {
  float xx = 1, xy = 0, yx = 0, yy = 1;  // where the axes point
  float x = 0, y = 0, z = 0;
  float scaleZ = 1;

  static Placement Of(const Vec3& position, float degrees, const Vec3& scale);

  friend bool operator==(const Placement&, const Placement&) = default;
  // `inner` seen from where this one lies.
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
