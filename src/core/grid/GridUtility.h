#pragma once

#include <functional>
#include <vector>

#include "core/grid/Grid.h"
#include "platform/base/Vector.h"

// Converts between cells and their running numbers, which begin at 1 and count a hundred to a row. It also
// goes through rectangles of cells.
struct GridUtility {
  static Grid ToDimensionalGrid(int start);
  static int ToUniDimension(const Grid& start) { return start.X() + 100 * start.Y() - 100; }
  static void ToDimensionalGrids(int start, int end, Grid& nStart, Grid& nEnd);
  static void ToUniDimensions(const Grid& start, const Grid& end, int& nStart, int& nEnd);
  // The same rectangle, turned.
  static void AntiDirectionOfGrids(const Grid& start, const Grid& end, Grid& nStart, Grid& nEnd);
  // Calls back for every cell of the rectangle until the callback returns false. X is the outer loop, and
  // both count up.
  static void ForeachStart2End(const Grid& s, const Grid& e,
                               const std::function<bool(const Grid&)>& callback);

  // A position as tables write it. The zero vector when the list is too short.
  static Vec3 DoubleArrayToVec3(const std::vector<double>& ary);
  static Vec2 DoubleArrayToVec2(const std::vector<double>& ary);
};
