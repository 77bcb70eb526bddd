#include <gtest/gtest.h>

#include <algorithm>

#include "map/things/ButterFlyProxy.h"

namespace {

using Groups = std::vector<std::vector<std::string>>;

Groups Of(const std::vector<Grid>& beds)
{
  std::vector<ButterFlyProxy::Bed> places;
  for (const Grid& bed : beds) places.push_back({bed, bed + Grid(1, 1)});
  Groups groups;
  for (const auto& group : ButterFlyProxy::GroupsOf(places)) {
    groups.emplace_back();
    for (const Grid& cell : group) groups.back().push_back(cell.ToServerGridId());
  }
  std::sort(groups.begin(), groups.end());
  return groups;
}

TEST(ButterFlyTest, SwarmsWhereBedsTouch)
{
  EXPECT_EQ(Of({}), Groups{});
  EXPECT_EQ(Of({{10, 10}, {12, 10}, {20, 10}}), (Groups{{"10x10", "12x10"}, {"20x10"}}));
  // The order of the beds doesn't matter. Beds that touch only at a corner aren't neighbours; half an edge is
  // enough.
  EXPECT_EQ(Of({{10, 10}, {14, 10}, {12, 10}}), (Groups{{"10x10", "12x10", "14x10"}}));
  EXPECT_EQ(Of({{10, 10}, {12, 12}}), (Groups{{"10x10"}, {"12x12"}}));
  EXPECT_EQ(Of({{10, 10}, {12, 11}}), (Groups{{"10x10", "12x11"}}));
  // Without the bed in the middle there are two groups.
  EXPECT_EQ(Of({{10, 10}, {14, 10}}), (Groups{{"10x10"}, {"14x10"}}));
}

}  // namespace
