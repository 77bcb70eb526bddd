/*
 * Orders cells by their distance from the middle of the map, or splits them into four or sixteen
 * groups around a centre. Within a group the cells keep their order.
 */
#include "map/ground/GridUtil.h"

#include <algorithm>
#include <cstdlib>

std::vector<Grid>& GridUtil::CenterSectorSort(std::vector<Grid>& origin)
{
  // Counts steps along both axes, so (53, 48) is 5 away. Cells at equal distance come in no
  // particular order.
  const auto distance = [](const Grid& grid) { return std::abs(grid.X() - 50) + std::abs(grid.Y() - 50); };
  std::sort(origin.begin(), origin.end(),
            [&](const Grid& a, const Grid& b) { return distance(a) < distance(b); });
  return origin;
}

std::vector<std::vector<Grid>> GridUtil::BlockSortFor4(const std::vector<Grid>& origin, Grid center)
{
  std::vector<std::vector<Grid>> quarters(4);
  for (const Grid& grid : origin) {
    const bool isRight = grid.X() > center.X();
    const bool isUpper = isRight ? grid.Y() >= center.Y() : grid.Y() > center.Y();
    // 0 is lower left, 1 upper left, 2 upper right and 3 lower right. The centre itself falls into
    // 0.
    quarters[isRight ? (isUpper ? 2 : 3) : (isUpper ? 1 : 0)].push_back(grid);
  }
  return quarters;
}

std::vector<std::vector<Grid>> GridUtil::BlockSortFor16(const std::vector<Grid>& origin, Grid center)
{
  const int x = center.X(), y = center.Y();
  // Has to follow the numbering of BlockSortFor4. For (50, 50) these are (25, 25), (25, 75), (75,
  // 75) and (75, 25).
  const Grid centers[] = {{x / 2, y / 2}, {x / 2, y + y / 2}, {x + x / 2, y + y / 2}, {x + x / 2, y / 2}};
  const auto quarters = BlockSortFor4(origin, center);
  std::vector<std::vector<Grid>> parts;
  for (size_t i = 0; i < quarters.size(); i++) {
    for (auto& part : BlockSortFor4(quarters[i], centers[i])) parts.push_back(std::move(part));
  }
  return parts;
}
