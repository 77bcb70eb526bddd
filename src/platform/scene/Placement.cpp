/*
 * Builds the axes and shift of a placement from position, turn and scale, and reverses them.
 */
#include "platform/scene/Placement.h"

#include <numbers>

// The scale applies before the turn: 90 degrees with scale (2, 3) gives the axes (0, 2) and (-3,
// 0).
Placement Placement::Of(const Vec3& position, float degrees, const Vec3& scale)
{
  float c = 1, s = 0;
  if (degrees != 0) {
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    c = std::cos(angle);
    s = std::sin(angle);
  }
  return {c * scale.x, s * scale.x, -s * scale.y, c * scale.y, position.x, position.y, position.z, scale.z};
}

Placement Placement::Inverse() const
{
  // If the size is 0, there is no inverse. Then all points become 0.
  const float size = xx * yy - xy * yx;
  const float f = size == 0 ? 0 : 1 / size;
  const float fz = scaleZ == 0 ? 0 : 1 / scaleZ;
  Placement inverse{yy * f, -xy * f, -yx * f, xx * f, 0, 0, -z * fz, fz};
  // Uses the inverted axes: with scale 2 and x = 6 the new x is -3, so 8 becomes 4 - 3 = 1.
  inverse.x = -(inverse.xx * x + inverse.yx * y);
  inverse.y = -(inverse.xy * x + inverse.yy * y);
  return inverse;
}
