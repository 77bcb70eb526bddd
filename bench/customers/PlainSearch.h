#pragma once

#include <vector>

#include "core/Grid.h"

// The shortest way over a bare square, as any textbook searches it: what finding ways in the town is measured
// by.
class PlainSearch {
 public:
  explicit PlainSearch(int side) : side(side) {}
  std::vector<Grid> Find(const Grid& from, const Grid& to);

 private:
  const int side;
};
