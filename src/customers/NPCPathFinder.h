#pragma once

#include <vector>

#include "customers/NPCWalkMap.h"

// Finds the shortest way over an `NPCWalkMap`, from cell to neighbouring cell. Of equally short ways it takes
// one with few corners. A search can be spread over several frames:
//   finder.Begin(from, to);
//   if (finder.Search(500)) way = finder.Way();
class NPCPathFinder {
 public:
  void InitMapData(const NPCWalkMap& map) { map_ = &map; }  // must exist until the search is over

  // With both ends. Empty when there is no way. The first cell may be blocked.
  std::vector<Grid> GetListRoutines(const Grid& begin, const Grid& end);

  void Begin(const Grid& begin, const Grid& end);
  bool Search(int& cells);  // looks at up to `cells` cells and subtracts them; true when the search is over
  std::vector<Grid> Way() const;

  // All cells that can be reached from `begin`, the nearest first.
  const std::vector<int>& Reach(const Grid& begin);

 private:
  // What the search knows about a cell. `search` is the number of the search it belongs to, so old entries
  // needn't be deleted.
  struct Node {
    int search = 0;
    int cost = 0;  // of the way from the beginning
    int parent = -1;
    bool isClosed = false;
  };
  struct Entry {
    int index, next;
  };
  struct Line {  // a list of cells with the same estimated length, in the order in which they were found
    int first = -1, last = -1;
  };

  void Clear();
  void Open(int index, int cost, int length, int parent);
  int TakeNearest();  // -1 when no cell is left
  void LookAround(int index);
  // Calls `visit(index, side)` for each neighbouring cell that isn't blocked.
  template <class Visit>
  void ForNeighbours(int index, Visit visit) const;

  const NPCWalkMap* map_ = nullptr;
  const unsigned char* costs_ = nullptr;  // from the map; kept here because a search reads it very often
  int width_ = 0, height_ = 0;
  int search_ = 0, end_ = -1;
  bool isOver_ = true, isFound_ = false;
  std::vector<Node> nodes_;
  std::vector<Entry> entries_;
  std::vector<Line> lines_;  // by the estimated length
  size_t shortest_ = 0;
  std::vector<int> reached_;
};
