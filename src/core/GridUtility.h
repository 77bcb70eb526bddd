#pragma once

#include <functional>
#include <vector>

#include "core/Grid.h"
#include "platform/base/Vector.h"

// Cells of the map by their running numbers, which count from 1, a hundred to a row; and rectangles of them.
struct GridUtility {
  static Grid ToDimensionalGrid(int start);
  static int ToUniDimension(const Grid& start) { return start.X() + 100 * start.Y() - 100; }
  static void ToDimensionalGrids(int start, int end, Grid& nStart, Grid& nEnd);
  static void ToUniDimensions(const Grid& start, const Grid& end, int& nStart, int& nEnd);
  static void AntiDirectionOfGrids(const Grid& start, const Grid& end, Grid& nStart, Grid& nEnd);  // turned
  // Every cell of the rectangle between two, X outermost, both ascending, until the callback says no.
  static void ForeachStart2End(const Grid& s, const Grid& e,
                               const std::function<bool(const Grid&)>& callback);

  // Places as tables write them; the zero vector for too few numbers.
  static Vec3 DoubleArrayToVec3(const std::vector<double>& ary);
  static Vec2 DoubleArrayToVec2(const std::vector<double>& ary);
};
