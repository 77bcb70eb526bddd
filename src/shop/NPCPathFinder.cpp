/*
 * Searches the walking map for a way between two cells with A*, and can also list the cells that
 * can be reached from one. Begin prepares a search, Search carries it on for a limited number of
 * cells and can be called again, and Way reads the result. GetListRoutines does all of this in one
 * go. Reach uses the same nodes, so it ends a search that is under way.
 */
#include "shop/NPCPathFinder.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

namespace {

constexpr int stepsX[] = {-1, 0, 1, 0}, stepsY[] = {0, 1, 0, -1};

}  // namespace

std::vector<Grid> NPCPathFinder::GetListRoutines(const Grid& begin, const Grid& end)
{
  Begin(begin, end);
  int all = std::numeric_limits<int>::max();
  Search(all);
  return Way();
}

void NPCPathFinder::Clear()
{
  if (nodes_.size() < static_cast<size_t>(map_->count())) nodes_.resize(static_cast<size_t>(map_->count()));
  // A node counts only if it carries the current search number. Raising the number makes all old
  // nodes stale without clearing them.
  search_++;
  entries_.clear();
  lines_.clear();
  shortest_ = 0;
}

void NPCPathFinder::Begin(const Grid& begin, const Grid& end)
{
  isOver_ = true;
  isFound_ = false;
  // If a cell is off the map, the search is already over and Way stays empty.
  if (!map_ || !map_->Contains(begin) || !map_->Contains(end)) return;
  Clear();
  isOver_ = false;
  goal_ = end;
  end_ = map_->IndexOf(end);
  Open(map_->IndexOf(begin), 0, -1);
}

bool NPCPathFinder::Search(int& cells)
{
  // The caller's own number is counted down, so what is left can go to another search: of 100
  // cells, a search that needs 30 leaves 70.
  while (!isOver_ && cells > 0) {
    cells--;
    const int nearest = TakeNearest();
    // TakeNearest gives -1 when nothing is left, which ends the search without a way.
    isFound_ = nearest == end_;
    isOver_ = isFound_ || nearest < 0;
    if (!isOver_) LookAround(nearest);
  }
  return isOver_;
}

std::vector<Grid> NPCPathFinder::Way() const
{
  std::vector<Grid> way;
  if (!isFound_) return way;
  // Follows the parents back from the end. The first cell has the parent -1, which stops the loop.
  for (int at = end_; at >= 0; at = nodes_[static_cast<size_t>(at)].parent) way.push_back(map_->CellAt(at));
  std::reverse(way.begin(), way.end());
  return way;
}

void NPCPathFinder::Open(int index, int cost, int parent)
{
  Node& node = nodes_[static_cast<size_t>(index)];
  const bool isNew = node.search != search_;
  // A cheaper way to an open cell adds a second entry. The older one stays in its line and is
  // skipped once the cell is closed.
  if (!isNew && (node.isClosed || node.cost <= cost)) return;
  node = {search_, cost, parent, false};
  const Grid cell = map_->CellAt(index);
  const auto length =
      static_cast<size_t>(cost + std::abs(goal_.X() - cell.X()) + std::abs(goal_.Y() - cell.Y()));
  if (lines_.size() <= length) lines_.resize(length + 1);
  if (entries_.empty()) shortest_ = length;
  const int place = static_cast<int>(entries_.size());
  entries_.push_back({index, -1});
  // Each line is a queue linked by places in entries_. Pointers wouldn't do, because the vector
  // may move as it grows.
  Line& line = lines_[length];
  (line.last < 0 ? line.first : entries_[static_cast<size_t>(line.last)].next) = place;
  line.last = place;
}

int NPCPathFinder::TakeNearest()
{
  // No way gets shorter by going on, so that the shortest line only moves up.
  for (; shortest_ < lines_.size(); shortest_++) {
    Line& line = lines_[shortest_];
    while (line.first >= 0) {
      const Entry entry = entries_[static_cast<size_t>(line.first)];
      line.first = entry.next;
      if (line.first < 0) line.last = -1;
      Node& node = nodes_[static_cast<size_t>(entry.index)];
      if (node.isClosed) continue;  // it was there by a shorter way
      node.isClosed = true;
      return entry.index;
    }
  }
  return -1;
}

void NPCPathFinder::LookAround(int index)
{
  const Grid cell = map_->CellAt(index);
  const int cost = nodes_[static_cast<size_t>(index)].cost;
  for (int side = 0; side < 4; side++) {
    const Grid next(cell.X() + stepsX[side], cell.Y() + stepsY[side]);
    if (!map_->Contains(next)) continue;
    const int place = map_->IndexOf(next), step = map_->Cost(place);
    if (step == NPCWalkMap::Blocked) continue;
    // Steps that lead away count twice.
    const int forward = stepsX[side] * (goal_.X() - next.X()) + stepsY[side] * (goal_.Y() - next.Y());
    // With the goal at (5,0), going from (2,0) to (3,0) gives 2 and costs one step, while going to
    // (1,0) gives -4 and costs two. It is measured from the next cell, so walking past the goal's
    // column also counts double.
    Open(place, cost + (forward >= 0 ? step : 2 * step), index);
  }
}

// Spreads out from the first cell, which is listed without asking whether it is free. The result
// is a reference to a member that the next call overwrites.
const std::vector<int>& NPCPathFinder::Reach(const Grid& begin)
{
  reached_.clear();
  isOver_ = true;
  isFound_ = false;
  if (!map_ || !map_->Contains(begin)) return reached_;
  Clear();
  const auto add = [this](int index) {
    Node& node = nodes_[static_cast<size_t>(index)];
    if (node.search == search_) return;
    node.search = search_;
    reached_.push_back(index);
  };
  add(map_->IndexOf(begin));
  // The list is both the result and the queue. It grows inside the loop, so its size is read anew
  // each time.
  for (size_t i = 0; i < reached_.size(); i++) {
    const Grid cell = map_->CellAt(reached_[i]);
    for (int side = 0; side < 4; side++) {
      const Grid next(cell.X() + stepsX[side], cell.Y() + stepsY[side]);
      if (map_->IsFree(next)) add(map_->IndexOf(next));
    }
  }
  return reached_;
}
