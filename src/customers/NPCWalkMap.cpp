/*
 * Keeps the costs in one flat array, row by row, and tells whether a cell or a straight line can
 * be walked. Reset sets the rectangle and has to come before any writing, since Set ignores cells
 * outside it and Fill cuts them off.
 */
#include "customers/NPCWalkMap.h"

#include <algorithm>
#include <cmath>

void NPCWalkMap::Reset(const Grid& first, const Grid& last)
{
  first_ = first;
  last_ = last;
  width_ = std::max(last.X() - first.X() + 1, 0);
  costs_.assign(static_cast<size_t>(width_ * std::max(last.Y() - first.Y() + 1, 0)), Blocked);
}

void NPCWalkMap::Set(const Grid& cell, unsigned char cost)
{
  if (Contains(cell)) costs_[static_cast<size_t>(IndexOf(cell))] = cost;
}

void NPCWalkMap::Fill(const Grid& from, const Grid& to, unsigned char cost)
{
  const int left = std::max(std::min(from.X(), to.X()), first_.X());
  const int right = std::min(std::max(from.X(), to.X()), last_.X());
  const int low = std::max(std::min(from.Y(), to.Y()), first_.Y());
  const int high = std::min(std::max(from.Y(), to.Y()), last_.Y());
  if (left > right) return;
  for (int y = low; y <= high; y++) {
    const auto row = costs_.begin() + IndexOf({left, y});
    std::fill(row, row + (right - left + 1), cost);
  }
}

bool NPCWalkMap::IsFree(const Grid& cell) const
{
  return Contains(cell) && costs_[static_cast<size_t>(IndexOf(cell))] != Blocked;
}

bool NPCWalkMap::IsLineFree(const Grid& from, const Grid& to) const
{
  const float x = to.SingleX() - from.SingleX(), y = to.SingleY() - from.SingleY();
  // Tests at least two points per cell along the longer axis: from (0,0) to (3,1) there are 6
  // steps of 0.5 in x. The start itself isn't tested. At least one step is made, which also avoids
  // dividing by zero when both ends are equal.
  const int steps = std::max(1, static_cast<int>(std::ceil(2 * std::max(std::abs(x), std::abs(y)))));
  for (int i = 1; i <= steps; i++) {
    const float part = static_cast<float>(i) / static_cast<float>(steps);
    // People stand in the middle of a cell, so add half a cell.
    if (!IsFree(Grid(from.SingleX() + x * part + 0.5f, from.SingleY() + y * part + 0.5f))) return false;
  }
  return true;
}
