#include "bench/customers/PlainSearch.h"

#include <algorithm>
#include <cstdlib>
#include <queue>

std::vector<Grid> PlainSearch::Find(const Grid& from, const Grid& to)
{
  struct Open {
    int length, cost, cell;
    bool operator<(const Open& other) const { return length > other.length; }
  };
  const auto count = static_cast<size_t>(side * side);
  std::vector<int> costs(count, -1), parents(count, -1);
  std::vector<bool> isClosed(count);
  std::priority_queue<Open> open;
  const auto rest = [&](int cell) { return std::abs(to.X() - cell % side) + std::abs(to.Y() - cell / side); };
  const int first = from.Y() * side + from.X(), last = to.Y() * side + to.X();
  costs[static_cast<size_t>(first)] = 0;
  open.push({rest(first), 0, first});
  while (!open.empty()) {
    const Open nearest = open.top();
    open.pop();
    if (isClosed[static_cast<size_t>(nearest.cell)]) continue;
    isClosed[static_cast<size_t>(nearest.cell)] = true;
    if (nearest.cell == last) break;
    const int x = nearest.cell % side, y = nearest.cell / side;
    for (const auto& [stepX, stepY] : {std::pair(-1, 0), {0, 1}, {1, 0}, {0, -1}}) {
      if (x + stepX < 0 || x + stepX >= side || y + stepY < 0 || y + stepY >= side) continue;
      const int next = nearest.cell + stepX + stepY * side, cost = nearest.cost + 1;
      int& known = costs[static_cast<size_t>(next)];
      if (known >= 0 && known <= cost) continue;
      known = cost;
      parents[static_cast<size_t>(next)] = nearest.cell;
      open.push({cost + rest(next), cost, next});
    }
  }
  std::vector<Grid> way;
  for (int at = last; at >= 0; at = parents[static_cast<size_t>(at)]) way.emplace_back(at % side, at / side);
  std::reverse(way.begin(), way.end());
  return way;
}
