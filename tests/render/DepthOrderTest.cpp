/*
 * Checks the order in which things on the map cover one another. Single pairs are compared first,
 * then whole random towns are sorted and each pair of the result is looked at again. Neighbours
 * alone wouldn't do, since two things may have no relation while a third one links them. A last
 * test asks that sorting ends and loses nothing even where no order can be right.
 */
#include "render/DepthOrder.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>

namespace {

using Footprint = DepthOrder::Footprint;
using enum DepthOrder::Relation;

// The end cells belong to the footprint: a width of 2 from x = 10 ends at 11.
Footprint At(int x, int y, int width = 1, int depth = 1, int priority = 0)
{
  return {x, y, x + width - 1, y + depth - 1, priority};
}

// Counts the pairs that the order puts the wrong way round.
int Wrong(const std::vector<Footprint>& things)
{
  const std::vector<int> order = DepthOrder::FrontToBack(things);
  EXPECT_EQ(order.size(), things.size());
  int wrong = 0;
  for (size_t i = 0; i < order.size(); i++) {
    // The last argument tells whether the first thing comes later in the input, which settles
    // ties. Pairs without a relation may stand either way and don't count.
    for (size_t j = i + 1; j < order.size(); j++)
      wrong += DepthOrder::Of(things[order[i]], things[order[j]], order[i] > order[j]) == Behind;
  }
  return wrong;
}

TEST(DepthOrderTest, ComparesTwoThings)
{
  // Covers the cells 10 to 11 both ways. A thing with larger x and y lies further back. If one is
  // larger and the other smaller, as at (12, 9), neither covers the other.
  const Footprint barn = At(10, 10, 2, 2);
  struct Case {
    Footprint other;
    DepthOrder::Relation barnIs;
    const char* where;
  };
  const Case cases[] = {{At(12, 11), Front, "right behind it"},
                        {At(9, 10), Behind, "left before it"},
                        {At(12, 9), None, "beside it"},
                        {At(12, 12), Front, "far behind"},
                        {At(11, 11, 1, 1, 5), Behind, "somebody inside"},
                        {At(11, 11), Front, "inside, but deeper"},
                        {At(10, 10), Behind, "the same place, later"}};
  for (const Case& c : cases) {
    EXPECT_EQ(DepthOrder::Of(barn, c.other, false), c.barnIs) << c.where;
    // With the two things swapped, and the flag with them, the answer must be the opposite.
    EXPECT_EQ(DepthOrder::Of(c.other, barn, true), c.barnIs == None    ? None
                                                   : c.barnIs == Front ? Behind
                                                                       : Front);
  }
}

TEST(DepthOrderTest, HoldsForEveryPairOfATown)
{
  // The fixed seed makes a failing round come back on the next run.
  std::mt19937 random(5);
  for (int round = 0; round < 20; round++) {
    std::vector<Footprint> town;
    // Holds char because the second pass below writes through a char&, which the elements of a
    // vector of bool can't give.
    std::vector<char> isTaken(40 * 40);
    for (int tries = 0; tries < 400; tries++) {
      // A start is at most 33 and a side at most 6, so the last cell is 38 and stays inside the 40
      // by 40 grid.
      const Footprint thing =
          At(random() % 34, random() % 34, 1 + random() % 6, 1 + random() % 6, random() % 3);
      bool isFree = true;
      const auto forCells = [&](auto&& call) {
        for (int x = thing.startX; x <= thing.endX; x++) {
          for (int y = thing.startY; y <= thing.endY; y++) call(isTaken[x * 40 + y]);
        }
      };
      // Looks at the whole footprint before a cell is marked, so a thing that doesn't fit leaves
      // no marks behind.
      forCells([&](char cell) { isFree &= !cell; });
      if (!isFree) continue;
      forCells([&](char& cell) { cell = true; });
      town.push_back(thing);
    }
    // People are in front of the things that they stand on.
    for (int i = 0; i < 30; i++) town.push_back(At(random() % 40, random() % 40, 1, 1, 10 + i));
    EXPECT_EQ(Wrong(town), 0) << round;
  }
}

TEST(DepthOrderTest, EndsWithRingsToo)
{
  // Each thing is in front of the next one, and the last is in front of the first.
  const std::vector<Footprint> ring{At(0, 0, 10, 1, 1), At(9, 0, 1, 10, 2), At(0, 5, 10, 1, 3),
                                    At(0, 0, 1, 6)};
  std::vector<int> order = DepthOrder::FrontToBack(ring);
  // Sorting the indices shows that each thing came out exactly once, whatever the order was.
  std::sort(order.begin(), order.end());
  EXPECT_EQ(order, std::vector({0, 1, 2, 3}));
  EXPECT_TRUE(DepthOrder::FrontToBack({}).empty());
  // Fifty equal footprints differ by their index alone, so the ties must be settled the same way
  // for each pair.
  EXPECT_EQ(Wrong(std::vector(50, At(3, 3))), 0);
}

}  // namespace
