#include "config/Vd_bgConfigUtil.h"

std::vector<Grid> Vd_bgConfigUtil::grids(const Vd_bgConfig* row)
{
  std::vector<Grid> cells;
  if (!row || row->sizes.size() < 2 || row->sizes[0] <= 0 || row->sizes[1] <= 0) return cells;
  for (int x = row->startingX; x <= row->endingX; x += row->sizes[0]) {
    for (int y = row->startingY; y <= row->endingY; y += row->sizes[1]) cells.emplace_back(x, y);
  }
  return cells;
}
