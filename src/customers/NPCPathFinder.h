#pragma once

#include <vector>

#include "customers/NPCWalkMap.h"

// Finds the shortest way over a `NPCWalkMap`, from cell to neighbouring cell. Of equally short ones it takes
// that with few corners. Whoever has little time begins a search and goes on with it later:
//   finder.Begin(from, to);
//   if (finder.Search(500)) way = finder.Way();
class NPCPathFinder {
 public:
  void InitMapData(const NPCWalkMap& map) { map_ = &map; }  // which has to stay until the search is over

  // Both ends included; empty when there is no way. The first cell may be a blocked one.
  std::vector<Grid> GetListRoutines(const Grid& begin, const Grid& end);

  void Begin(const Grid& begin, const Grid& end);
  bool Search(int& cells);  // looks at no more than so many, and takes them off; true when it is over
  std::vector<Grid> Way() const;

  // All cells that can be reached from one, the nearest first.
  const std::vector<int>& Reach(const Grid& begin);

 private:
  // What is known of a cell. It holds for one search, so that none has to begin by wiping all.
  struct Node {
    int search = 0;
    int cost = 0;  // from the beginning
    int parent = -1;
    bool isClosed = false;
  };
  struct Entry {
    int index, next;
  };
  struct Line {  // of cells that promise ways of one length, in the order of their coming
    int first = -1, last = -1;
  };

  void Clear();
  void Open(int index, int cost, int length, int parent);
  int TakeNearest();  // -1: none is left
  void LookAround(int index);
  // For those beside a cell where one can walk: `visit(index, side)`.
  template <class Visit>
  void ForNeighbours(int index, Visit visit) const;

  const NPCWalkMap* map_ = nullptr;
  const unsigned char* costs_ = nullptr;  // of the map; a search looks at thousands of cells
  int width_ = 0, height_ = 0;
  int search_ = 0, end_ = -1;
  bool isOver_ = true, isFound_ = false;
  std::vector<Node> nodes_;
  std::vector<Entry> entries_;
  std::vector<Line> lines_;  // by length
  size_t shortest_ = 0;
  std::vector<int> reached_;
};
