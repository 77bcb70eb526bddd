/*
 * Converts cells to running numbers and back, and walks or turns rectangles. The two directions
 * undo each other only while X is 1 to 100 and the number is at least 1.
 */
#include "core/grid/GridUtility.h"

#include <algorithm>
#include <cstdlib>

Grid GridUtility::ToDimensionalGrid(int start)
{
  const int rest = start % 100;
  // A multiple of 100 is the last cell of its row, not the start of the next: 100 gives (100,1),
  // 101 gives (1,2), 250 gives (50,3).
  return {rest == 0 ? 100 : rest, start / 100 + (rest == 0 ? 0 : 1)};
}

void GridUtility::ToDimensionalGrids(int start, int end, Grid& nStart, Grid& nEnd)
{
  nStart = ToDimensionalGrid(start);
  nEnd = ToDimensionalGrid(end);
}

void GridUtility::ToUniDimensions(const Grid& start, const Grid& end, int& nStart, int& nEnd)
{
  nStart = ToUniDimension(start);
  nEnd = ToUniDimension(end);
}

void GridUtility::AntiDirectionOfGrids(const Grid& start, const Grid& end, Grid& nStart, Grid& nEnd)
{
  nStart = start;
  // The spans change places: (2,3) to (5,4) becomes (2,3) to (3,6). Through `abs` the result
  // extends towards greater coordinates.
  nEnd = start + Grid(std::abs(end.Y() - start.Y()), std::abs(end.X() - start.X()));
}

void GridUtility::ForeachStart2End(const Grid& s, const Grid& e,
                                   const std::function<bool(const Grid&)>& callback)
{
  // With min and max the two corners may come in any order.
  for (int x = std::min(s.X(), e.X()); x <= std::max(s.X(), e.X()); x++) {
    for (int y = std::min(s.Y(), e.Y()); y <= std::max(s.Y(), e.Y()); y++) {
      if (!callback({x, y})) return;
    }
  }
}

Vec3 GridUtility::DoubleArrayToVec3(const std::vector<double>& ary)
{
  if (ary.size() < 3) return {};
  return {static_cast<float>(ary[0]), static_cast<float>(ary[1]), static_cast<float>(ary[2])};
}

Vec2 GridUtility::DoubleArrayToVec2(const std::vector<double>& ary)
{
  if (ary.size() < 2) return {};
  return {static_cast<float>(ary[0]), static_cast<float>(ary[1])};
}
