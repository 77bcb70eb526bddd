#pragma once

#include <vector>

#include "core/grid/Grid.h"

// Finds the shortest way on an empty square, as textbooks do it. The game's own search is compared with this
// one.
class PlainSearch {
 public:
  explicit PlainSearch(int side) : side_(side) {}
  std::vector<Grid> Find(const Grid& from, const Grid& to);

 private:
  const int side_;
};
