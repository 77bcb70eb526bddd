#pragma once

#include <vector>

#include "config/data/ground.h"
#include "core/Grid.h"

struct Vd_bgConfigUtil {
  // The cells of a repeated ground picture, column after column; none for a step that leads nowhere.
  static std::vector<Grid> grids(const Vd_bgConfig* row);
};
