#pragma once

#include <stdexcept>
#include <vector>

#include "platform/base/Vector.h"

// Interpolates vectors and colours with a different value in `t` for each part.
namespace UI::Util {

struct ColorX {
  static Color Lerp(Color from, Color to, const std::vector<float>& t)
  {
    return {::Lerp(from.r, to.r, t.at(0)), ::Lerp(from.g, to.g, t.at(1)), ::Lerp(from.b, to.b, t.at(2)),
            ::Lerp(from.a, to.a, t.at(3))};
  }
};

// In these two, `t` may be below 0 or above 1.
struct Vector2X {
  static Vec2 Lerp(Vec2 from, Vec2 to, const std::vector<float>& t)
  {
    return {to.x * t.at(0) + from.x * (1 - t.at(0)), to.y * t.at(1) + from.y * (1 - t.at(1))};
  }
};

struct Vector3X {
  static float Lerp(float begin, float end, float alpha) { return end * alpha + (1 - alpha) * begin; }
  static Vec3 Lerp(Vec3 from, Vec3 to, const std::vector<float>& t)
  {
    return {Lerp(from.x, to.x, t.at(0)), Lerp(from.y, to.y, t.at(1)), Lerp(from.z, to.z, t.at(2))};
  }
  // Sets as many coordinates as `coords` has, x first.
  static void Set(Vec3& v, const std::vector<float>& coords)
  {
    if (coords.size() > 3) throw std::invalid_argument("Vector3 has only three dimensions");
    float* const parts[] = {&v.x, &v.y, &v.z};
    for (size_t i = 0; i < coords.size(); i++) *parts[i] = coords[i];
  }
  static void Copy(Vec3& dest, Vec3 src, bool includeZ) { dest = {src.x, src.y, includeZ ? src.z : dest.z}; }
};

}  // namespace UI::Util
