#pragma once

#include "platform/base/Vector.h"

// The measures of the map. Cells are counted along two axes; the world is measured in units.
struct MapConst {
  static constexpr float HalfWidth = 1.28f, HalfHeight = 0.64f;     // of a cell, in units
  static constexpr unsigned short MapWidth = 100, MapHeight = 100;  // in cells
  static constexpr float r_two_hW_hW = 0.6103515625f;               // 1 / (2 x half width x half height)
  static constexpr Vec2 stepX{HalfWidth, HalfHeight}, stepY{-HalfWidth, HalfHeight};
};
