#pragma once

#include <algorithm>
#include <cmath>
#include <span>
#include <string>
#include <string_view>

// Points, directions, sizes, rectangles and colours. Their fields can be used directly.

struct Vec2 {
  float x = 0, y = 0;

  Vec2() = default;
  constexpr Vec2(float x, float y) : x(x), y(y) {}

  friend bool operator==(Vec2, Vec2) = default;
  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec2 operator-(Vec2 a) { return {-a.x, -a.y}; }
  friend Vec2 operator*(Vec2 a, float f) { return {a.x * f, a.y * f}; }
  friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
  friend Vec2 operator/(Vec2 a, float f) { return {a.x / f, a.y / f}; }
  Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  Vec2& operator*=(float f) { return *this = *this * f; }
  float length() const { return std::hypot(x, y); }
};

struct Vec3 {
  float x = 0, y = 0, z = 0;

  Vec3() = default;
  Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  Vec3(Vec2 point, float z = 0) : x(point.x), y(point.y), z(z) {}
  explicit operator Vec2() const { return {x, y}; }
  Vec2 xy() const { return {x, y}; }

  friend bool operator==(const Vec3&, const Vec3&) = default;
  friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Vec3 operator-(Vec3 a) { return {-a.x, -a.y, -a.z}; }
  friend Vec3 operator*(Vec3 a, float f) { return {a.x * f, a.y * f, a.z * f}; }
  friend Vec3 operator*(Vec3 a, Vec3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
  friend Vec3 operator/(Vec3 a, float f) { return {a.x / f, a.y / f, a.z / f}; }
  Vec3& operator+=(Vec3 b) { return *this = *this + b; }
  Vec3& operator-=(Vec3 b) { return *this = *this - b; }
  Vec3& operator*=(float f) { return *this = *this * f; }
  float length() const { return std::hypot(x, y, z); }
};

struct Vec4 {
  float x = 0, y = 0, z = 0, w = 0;

  friend bool operator==(const Vec4&, const Vec4&) = default;
};

// x and y are the corner with the smallest values. That is the lower left one, or in pictures the upper left
// one.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  friend bool operator==(const Rect&, const Rect&) = default;
  float right() const { return x + width; }
  float top() const { return y + height; }
  Vec2 center() const { return {x + width / 2, y + height / 2}; }
  bool Contains(Vec2 point) const
  {
    return point.x >= x && point.x < right() && point.y >= y && point.y < top();
  }
  bool Overlaps(const Rect& other) const
  {
    return x < other.right() && other.x < right() && y < other.top() && other.y < top();
  }
};

// A box around several things. It is empty at first.
struct Bounds {
  Vec3 min{INFINITY, INFINITY, INFINITY}, max{-INFINITY, -INFINITY, -INFINITY};

  bool empty() const { return min.x > max.x; }
  Vec3 center() const { return empty() ? Vec3() : (min + max) / 2; }
  Vec3 size() const { return empty() ? Vec3() : max - min; }
  void Add(Vec3 point)
  {
    min = {std::min(min.x, point.x), std::min(min.y, point.y), std::min(min.z, point.z)};
    max = {std::max(max.x, point.x), std::max(max.y, point.y), std::max(max.z, point.z)};
  }
  void Add(const Bounds& other)
  {
    if (other.empty()) return;
    Add(other.min);
    Add(other.max);
  }
};

struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  friend bool operator==(const Color&, const Color&) = default;
  friend Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
  // `t` is limited to 0 to 1.
  static Color Lerp(Color from, Color to, float t);
  // Reads "#rrggbb" or "#rrggbbaa"; the "#" may be missing. `isColor` tells whether the text was a colour.
  static Color FromHex(std::string_view text, bool* isColor = nullptr);
};

// `t` is limited to 0 to 1.
inline float Lerp(float from, float to, float t)
{
  return from + (to - from) * std::clamp(t, 0.0f, 1.0f);
}
inline Vec3 Lerp(Vec3 from, Vec3 to, float t)
{
  return from + (to - from) * std::clamp(t, 0.0f, 1.0f);
}

// Reads numbers with spaces between them, such as "0 -290". Returns how many there were, or -1 when there are
// too many or the text has something else.
int ReadNumbers(std::string_view text, std::span<float> numbers);
