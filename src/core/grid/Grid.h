#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/base/Enum.h"
#include "platform/base/Vector.h"

ENUM(PutItemOrient, East = 1, South, West, North, Turn)
ENUM(PutItemLayer, ground_grass = -5, ground_water = -4, ground_road = -3, ground_topother = -2, None = 0,
     Land = 1, Floor = 2, Building = 3, scene_layer_grids = 4)

// A cell of the town. X grows to the upper right of the screen, Y to the upper left. Walking people are
// between two cells: the float values tell where. All other code uses whole cells. Where a cell may be
// missing, use `std::optional<Grid>`.
class Grid {
 public:
  static constexpr int GridElementCount = 2;
  static Grid Zero() { return {}; }

  Grid() = default;
  Grid(int x, int y) : m_X(static_cast<float>(x)), m_Y(static_cast<float>(y)) {}
  Grid(float x, float y) : m_X(x), m_Y(y) {}

  int X() const { return static_cast<int>(m_X); }
  int Y() const { return static_cast<int>(m_Y); }
  void SetX(int x) { m_X = static_cast<float>(x); }
  void SetY(int y) { m_Y = static_cast<float>(y); }
  float SingleX() const { return m_X; }
  float SingleY() const { return m_Y; }

  Vec2 Position() const;        // in the world: the lowest corner of the cell
  Vec2 SinglePosition() const;  // in the world, between two cells
  Vec3 ScreenPosition() const;
  int Depth() const { return -X() - Y() - 50; }
  std::string ToServerGridId() const;  // "12x7", as the server writes it
  std::string ToString() const;        // "[12,7]"

  // The cell mirrored across the diagonal through `start`, as a turned footprint needs it.
  Grid RotateAround(const Grid& start) const;
  // The last cell of a rectangle of this size that begins here.
  Grid GetEndGridByOrient(int width, int height, PutItemOrient orient) const;
  static Vec3 GetCenterScreenPosition(const Grid& start, const Grid& end);

  friend bool operator==(const Grid& a, const Grid& b) { return a.X() == b.X() && a.Y() == b.Y(); }
  friend Grid operator+(const Grid& a, const Grid& b) { return {a.X() + b.X(), a.Y() + b.Y()}; }
  friend Grid operator-(const Grid& a, const Grid& b) { return {a.X() - b.X(), a.Y() - b.Y()}; }
  // True when the comparison holds for both coordinates: `start <= cell && end >= cell` means "inside the
  // rectangle".
  friend bool operator<=(const Grid& a, const Grid& b) { return a.X() <= b.X() && a.Y() <= b.Y(); }
  friend bool operator>=(const Grid& a, const Grid& b) { return b <= a; }
  // True when the comparison holds for at least one coordinate.
  friend bool operator<(const Grid& a, const Grid& b) { return a.X() < b.X() || a.Y() < b.Y(); }
  friend bool operator>(const Grid& a, const Grid& b) { return b < a; }

 private:
  float m_X = 0, m_Y = 0;
};

template <>
struct std::hash<Grid> {
  size_t operator()(const Grid& grid) const
  {
    return std::hash<long long>()(static_cast<long long>(grid.X()) << 32 ^ (grid.Y() & 0xffffffffLL));
  }
};
