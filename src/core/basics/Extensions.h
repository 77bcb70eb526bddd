#pragma once

#include <cmath>

#include "platform/base/Vector.h"

// Compares numbers that may differ by a rounding error.
struct Extensions {
  static bool AlmostEquals(Vec3 target, Vec3 second, float sqrMagnitudePrecision)
  {
    const Vec3 way = target - second;
    return way.x * way.x + way.y * way.y + way.z * way.z < sqrMagnitudePrecision;
  }
  static bool AlmostEquals(Vec2 target, Vec2 second, float sqrMagnitudePrecision)
  {
    return AlmostEquals(Vec3(target), Vec3(second), sqrMagnitudePrecision);
  }
  static bool AlmostEquals(float target, float second, float floatDiff)
  {
    return std::abs(target - second) < floatDiff;
  }
  // Angles in degrees; 359 and -1 count as equal.
  static bool AreAnglesAlmostEqual(float target, float second, float maxAngle)
  {
    return std::abs(std::remainder(target - second, 360.0f)) < maxAngle;
  }
};
