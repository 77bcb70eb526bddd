#pragma once

#include <vector>

#include "config/data/ground.h"
#include "core/grid/Grid.h"

struct Vd_bgConfigUtil {
  // The cells on which a ground picture is repeated, column by column. None when its step is 0, as the loop
  // would never end.
  static std::vector<Grid> grids(const Vd_bgConfig* row);
};
