#include "render/DepthOrder.h"

#include <algorithm>
#include <limits>
#include <numeric>

namespace {

using Footprint = DepthOrder::Footprint;

constexpr int none = -1;
constexpr int far = std::numeric_limits<int>::max();

// Finds footprints that are in front of another one along one axis: they begin no later than it and end
// before a given line. Footprints that have their place in the order are removed.
class Blockers {
 public:
  // All footprints, by where they begin on one axis and where they end on the other.
  Blockers(const std::vector<Footprint>& footprints, int Footprint::*begin, int Footprint::*end)
  {
    const auto byBegin = [begin](const Footprint& a, const Footprint& b) { return a.*begin < b.*begin; };
    const auto [low, high] = std::minmax_element(footprints.begin(), footprints.end(), byBegin);
    first_ = (*low).*begin;
    const int count = (*high).*begin - first_ + 1;
    while (width_ < count) width_ *= 2;
    rows_.resize(width_);
    least_.assign(2 * width_, far);
    for (int i = 0; i < static_cast<int>(footprints.size()); i++) {
      rows_[footprints[i].*begin - first_].push_back({footprints[i].*end, i});
    }
    // The nearest one is last, so that it is removed first.
    for (auto& row : rows_) std::sort(row.begin(), row.end(), std::greater<>());
    for (int row = 0; row < width_; row++)
      least_[width_ + row] = rows_[row].empty() ? far : rows_[row].back().first;
    for (int node = width_ - 1; node > 0; node--)
      least_[node] = std::min(least_[2 * node], least_[2 * node + 1]);
  }

  int Find(int lastBegin, int endsBefore) const
  {
    const int last = std::min(lastBegin - first_, width_ - 1);
    return last < 0 ? none : Search(1, 0, width_ - 1, last, endsBefore);
  }

  void Remove(int begin, const std::vector<char>& isDone)
  {
    auto& row = rows_[begin - first_];
    while (!row.empty() && isDone[row.back().second]) row.pop_back();
    int node = width_ + begin - first_;
    least_[node] = row.empty() ? far : row.back().first;
    for (node /= 2; node > 0; node /= 2) least_[node] = std::min(least_[2 * node], least_[2 * node + 1]);
  }

 private:
  int Search(int node, int from, int to, int last, int endsBefore) const
  {
    if (from > last || least_[node] >= endsBefore) return none;
    if (from == to) return rows_[from].back().second;
    const int middle = (from + to) / 2;
    const int found = Search(2 * node, from, middle, last, endsBefore);
    return found != none ? found : Search(2 * node + 1, middle + 1, to, last, endsBefore);
  }

  int first_ = 0, width_ = 1;
  // For each line: where the footprints that begin there end, and their indexes.
  std::vector<std::vector<std::pair<int, int>>> rows_;
  std::vector<int> least_;  // the smallest end in each part of the rows
};

// For each footprint, the ones that overlap it and are in front of it.
std::vector<std::vector<int>> Overlaps(const std::vector<Footprint>& footprints)
{
  std::vector<std::vector<int>> inFront(footprints.size());
  std::vector<int> byStart(footprints.size());
  std::iota(byStart.begin(), byStart.end(), 0);
  std::sort(byStart.begin(), byStart.end(),
            [&](int a, int b) { return footprints[a].startX < footprints[b].startX; });
  int first = far, last = -far;
  for (const Footprint& one : footprints) {
    first = std::min(first, one.startY);
    last = std::max(last, one.endY);
  }
  // For each row, the footprints that may reach into the next rows.
  std::vector<std::vector<int>> open(last - first + 1);
  for (const int next : byStart) {
    const Footprint& one = footprints[next];
    for (int y = one.startY; y <= one.endY; y++) {
      auto& row = open[y - first];
      std::erase_if(row, [&](int other) { return footprints[other].endX < one.startX; });
      for (const int other : row) {
        const Footprint& two = footprints[other];
        if (y != std::max(one.startY, two.startY)) continue;  // they have been compared in an earlier row
        const bool isFront = DepthOrder::Of(one, two, next > other) == DepthOrder::Relation::Front;
        inFront[isFront ? other : next].push_back(isFront ? next : other);
      }
      row.push_back(next);
    }
  }
  return inFront;
}

}  // namespace

DepthOrder::Relation DepthOrder::Of(const Footprint& a, const Footprint& b, bool isLater)
{
  const bool isNearer = a.endX < b.startX || a.endY < b.startY;
  const bool isFarther = b.endX < a.startX || b.endY < a.startY;
  if (isNearer != isFarther) return isNearer ? Relation::Front : Relation::Behind;
  if (isNearer) return Relation::None;  // they lie side by side
  if (a.priority != b.priority) return a.priority > b.priority ? Relation::Front : Relation::Behind;
  if (a.sum() != b.sum()) return a.sum() < b.sum() ? Relation::Front : Relation::Behind;
  return isLater ? Relation::Front : Relation::Behind;
}

std::vector<int> DepthOrder::FrontToBack(const std::vector<Footprint>& footprints)
{
  const int count = static_cast<int>(footprints.size());
  std::vector<int> order;
  if (count == 0) return order;
  order.reserve(count);
  Blockers alongX(footprints, &Footprint::startY, &Footprint::endX);
  Blockers alongY(footprints, &Footprint::startX, &Footprint::endY);
  const auto overlaps = Overlaps(footprints);
  std::vector<char> isDone(count), isWaiting(count);
  std::vector<size_t> overlapsSeen(count);

  const auto blocker = [&](int thing) {
    const Footprint& here = footprints[thing];
    int found = alongX.Find(here.endY, here.startX);
    if (found == none || isWaiting[found]) found = alongY.Find(here.endX, here.startY);
    if (found != none && !isWaiting[found]) return found;
    size_t& seen = overlapsSeen[thing];
    for (; seen < overlaps[thing].size(); seen++) {
      const int over = overlaps[thing][seen];
      if (!isDone[over] && !isWaiting[over]) return over;
    }
    return none;
  };

  std::vector<int> nearestFirst(count), waiting;
  std::iota(nearestFirst.begin(), nearestFirst.end(), 0);
  std::stable_sort(nearestFirst.begin(), nearestFirst.end(),
                   [&](int a, int b) { return footprints[a].sum() < footprints[b].sum(); });
  for (const int next : nearestFirst) {
    if (isDone[next]) continue;
    waiting.push_back(next);
    isWaiting[next] = true;
    while (!waiting.empty()) {
      const int thing = waiting.back();
      const int before = blocker(thing);
      if (before != none) {  // long footprints can form a circle; then take any of them first
        waiting.push_back(before);
        isWaiting[before] = true;
        continue;
      }
      waiting.pop_back();
      isDone[thing] = true;
      isWaiting[thing] = false;
      order.push_back(thing);
      alongX.Remove(footprints[thing].startY, isDone);
      alongY.Remove(footprints[thing].startX, isDone);
    }
  }
  return order;
}
