/*
 * Searches a grid by taking the cell with the smallest estimated total length, closing it and
 * opening its neighbours, until the goal itself is taken or no cell is left. Open cells are kept
 * in one list per length, so the next one is found without sorting. `Begin` prepares a search,
 * `Search` continues it and `Way` follows the parents back from the goal. `Reach` shares the same
 * nodes, so it ends a search that is still under way.
 */
#include "customers/NPCPathFinder.h"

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
  // The nodes only grow and aren't wiped. The higher `search_` makes the entries of former
  // searches count as new.
  if (nodes_.size() < static_cast<size_t>(map_->count())) nodes_.resize(static_cast<size_t>(map_->count()));
  costs_ = map_->costs().data();
  width_ = map_->width();
  height_ = map_->count() / width_;
  search_++;
  entries_.clear();
  lines_.clear();
  shortest_ = 0;
}

void NPCPathFinder::Begin(const Grid& begin, const Grid& end)
{
  isOver_ = true;
  isFound_ = false;
  if (!map_ || !map_->Contains(begin) || !map_->Contains(end)) return;
  Clear();
  isOver_ = false;
  end_ = map_->IndexOf(end);
  Open(map_->IndexOf(begin), 0, 0, -1);
}

bool NPCPathFinder::Search(int& cells)
{
  while (!isOver_ && cells > 0) {
    cells--;
    const int nearest = TakeNearest();
    // The goal counts as found when it is taken, not when it is first opened, since a cheaper way
    // to it may turn up in between.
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
  for (int at = end_; at >= 0; at = nodes_[static_cast<size_t>(at)].parent) way.push_back(map_->CellAt(at));
  std::reverse(way.begin(), way.end());
  return way;
}

// `length` is the estimated length of the whole way through this cell.
void NPCPathFinder::Open(int index, int cost, int length, int parent)
{
  Node& node = nodes_[static_cast<size_t>(index)];
  const bool isNew = node.search != search_;
  // On equal cost the parent that was found first stays. A cheaper way adds a second entry, and
  // the older one is skipped later because the cell is closed by then.
  if (!isNew && (node.isClosed || node.cost <= cost)) return;
  node = {search_, cost, parent, false};
  if (lines_.size() <= static_cast<size_t>(length)) lines_.resize(static_cast<size_t>(length) + 1);
  const int place = static_cast<int>(entries_.size());
  // Entries are linked by index, not by pointer, because the vector may move when it grows.
  entries_.push_back({index, -1});
  Line& line = lines_[static_cast<size_t>(length)];
  (line.last < 0 ? line.first : entries_[static_cast<size_t>(line.last)].next) = place;
  line.last = place;
}

int NPCPathFinder::TakeNearest()
{
  // The estimate never gets smaller while a way grows, so lists with shorter ways needn't be checked again.
  for (; shortest_ < lines_.size(); shortest_++) {
    Line& line = lines_[shortest_];
    while (line.first >= 0) {
      const Entry entry = entries_[static_cast<size_t>(line.first)];
      line.first = entry.next;
      if (line.first < 0) line.last = -1;
      Node& node = nodes_[static_cast<size_t>(entry.index)];
      if (node.isClosed) continue;  // a shorter way to it was found before
      node.isClosed = true;
      return entry.index;
    }
  }
  return -1;
}

template <class Visit>
void NPCPathFinder::ForNeighbours(int index, Visit visit) const
{
  const int x = index % width_, y = index / width_;
  for (int side = 0; side < 4; side++) {
    const int nextX = x + stepsX[side], nextY = y + stepsY[side], next = nextX + nextY * width_;
    if (nextX < 0 || nextX >= width_ || nextY < 0 || nextY >= height_) continue;
    // The start isn't checked here, so it may be blocked. A blocked goal can't be entered from
    // another cell.
    if (costs_[next] != NPCWalkMap::Blocked) visit(next, side);
  }
}

void NPCPathFinder::LookAround(int index)
{
  const int cost = nodes_[static_cast<size_t>(index)].cost;
  // With cost 1 and the goal 3 cells to the right, a step right gives 1 + 2 = 3. A step left costs
  // 2 and leaves 4, so it goes to list 6 and is looked at much later.
  const int wayX = end_ % width_ - index % width_, wayY = end_ / width_ - index / width_;
  ForNeighbours(index, [&](int next, int side) {
    const int restX = wayX - stepsX[side], restY = wayY - stepsY[side];
    // A step away from the goal costs twice as much.
    const int step = costs_[next] * (stepsX[side] * restX + stepsY[side] * restY >= 0 ? 1 : 2);
    Open(next, cost + step, cost + step + std::abs(restX) + std::abs(restY), index);
  });
}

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
  // `reached_` is the queue and the result at once. It grows during the loop, so it is read by
  // index; iterators could become invalid.
  for (size_t i = 0; i < reached_.size(); i++) ForNeighbours(reached_[i], [&](int next, int) { add(next); });
  return reached_;
}
