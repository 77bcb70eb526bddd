/*
 * Searches a square grid with A*, moving one cell left, right, up or down at a cost of 1. The
 * queue gives the cell with the smallest sum of steps so far and steps still needed at least, and
 * the noted parents then lead back from the goal.
 */
#include "bench/customers/PlainSearch.h"

#include <algorithm>
#include <cstdlib>
#include <queue>

std::vector<Grid> PlainSearch::Find(const Grid& from, const Grid& to)
{
  struct Open {
    int length, cost, cell;
    // Turned around, because a priority queue has its largest element on top.
    bool operator<(const Open& other) const { return length > other.length; }
  };
  const auto count = static_cast<size_t>(side_ * side_);
  std::vector<int> costs(count, -1), parents(count, -1);
  std::vector<bool> isClosed(count);
  std::priority_queue<Open> open;
  const auto rest = [&](int cell) {
    return std::abs(to.X() - cell % side_) + std::abs(to.Y() - cell / side_);
  };
  // With a side of 100, cell (3, 2) is number 203.
  const int first = from.Y() * side_ + from.X(), last = to.Y() * side_ + to.X();
  costs[static_cast<size_t>(first)] = 0;
  open.push({rest(first), 0, first});
  while (!open.empty()) {
    const Open nearest = open.top();
    open.pop();
    // A cell is pushed again when a cheaper way to it turns up.
    if (isClosed[static_cast<size_t>(nearest.cell)]) continue;
    isClosed[static_cast<size_t>(nearest.cell)] = true;
    if (nearest.cell == last) break;
    const int x = nearest.cell % side_, y = nearest.cell / side_;
    for (const auto& [stepX, stepY] : {std::pair(-1, 0), {0, 1}, {1, 0}, {0, -1}}) {
      if (x + stepX < 0 || x + stepX >= side_ || y + stepY < 0 || y + stepY >= side_) continue;
      const int next = nearest.cell + stepX + stepY * side_, cost = nearest.cost + 1;
      int& known = costs[static_cast<size_t>(next)];
      if (known >= 0 && known <= cost) continue;
      known = cost;
      parents[static_cast<size_t>(next)] = nearest.cell;
      open.push({cost + rest(next), cost, next});
    }
  }
  std::vector<Grid> way;
  // The first cell keeps parent -1, which ends the loop.
  for (int at = last; at >= 0; at = parents[static_cast<size_t>(at)])
    way.emplace_back(at % side_, at / side_);
  std::reverse(way.begin(), way.end());
  return way;
}
