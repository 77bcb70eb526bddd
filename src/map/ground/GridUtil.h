#pragma once

#include <vector>

#include "core/grid/Grid.h"

// Sorts cells by their distance from a centre, by default the middle of the map.
struct GridUtil {
  static std::vector<Grid>& CenterSectorSort(std::vector<Grid>& origin);  // nearest first
  static std::vector<std::vector<Grid>> BlockSortFor4(const std::vector<Grid>& origin,
                                                      Grid center = {50, 50});
  static std::vector<std::vector<Grid>> BlockSortFor16(const std::vector<Grid>& origin,
                                                       Grid center = {50, 50});
};
