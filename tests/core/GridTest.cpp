/*
 * Checks how cells are built, read from text, rotated and compared, how world points map to cells,
 * and how a list of cells is split into quarters.
 */
#include "core/grid/Grid.h"

#include <gtest/gtest.h>

#include "core/grid/MapMath.h"
#include "core/grid/StringX.h"
#include "map/ground/GridUtil.h"

namespace {

TEST(Grid, ReadsCellsAndTheirNames)
{
  // Fractions are cut towards zero: 2.7 gives 2 and -0.5 gives 0, where rounding down would give
  // -1.
  const Grid between(2.7f, -0.5f);
  EXPECT_EQ(between.ToServerGridId(), "2x0");
  EXPECT_EQ(between, Grid(2, 0));
  EXPECT_EQ(StringX::ToGrid("-3x5"), Grid(-3, 5));
  for (const char* text : {"", "12", "ax1", "1x"}) EXPECT_FALSE(StringX::ToGrid(text)) << text;
  // The end cell is inclusive. East swaps the extents: 10 + 2 - 1 = 11 and 10 + 3 - 1 = 12.
  EXPECT_EQ(Grid(10, 10).GetEndGridByOrient(3, 2, PutItemOrient::East), Grid(11, 12));
  EXPECT_EQ(Grid(10, 10).GetEndGridByOrient(3, 2, PutItemOrient::West), Grid(12, 11));
  EXPECT_EQ(Grid(12, 11).RotateAround({10, 10}), Grid(11, 12));
  // `<` can hold where `<=` does not, so neither may be derived from the other.
  EXPECT_TRUE(Grid(1, 5) < Grid(2, 0));
  EXPECT_FALSE(Grid(1, 5) <= Grid(2, 0));
}

TEST(MapMath, FindsTheCellOfAPoint)
{
  struct Case {
    Vec3 point;
    Grid down, up;
  };
  const Case cases[] = {{{0.5f, 0.1f}, {0, -1}, {1, 0}},
                        {{0, 64}, {50, 50}, {50, 50}},
                        {{1.28f, 3.2f}, {3, 2}, {4, 2}},
                        {Vec3(Grid(3, 2).Position()), {2, 1}, {3, 2}}};
  for (const Case& c : cases) {
    EXPECT_EQ(MapMath::WorldPosToGrid(c.point), c.down) << c.point.x << " " << c.point.y;
    // In the last case, only WorldPosToGrid2 leads from the position of cell (3, 2) back to that
    // cell.
    EXPECT_EQ(MapMath::WorldPosToGrid2(c.point), c.up) << c.point.x << " " << c.point.y;
  }
  const std::vector<Grid> near{{4, 4}, {5, 5}, {6, 6}};
  EXPECT_EQ(MapMath::nearestGrid({5, 5}, near), Grid(5, 5));
  EXPECT_FALSE(MapMath::nearestGrid({5, 5}, {}));
}

TEST(GridUtil, SplitsAroundACentre)
{
  const auto quarters = GridUtil::BlockSortFor4({{50, 50}, {50, 51}, {51, 50}, {51, 49}, {49, 49}});
  EXPECT_EQ(quarters[0], (std::vector<Grid>{{50, 50}, {49, 49}}));
  EXPECT_EQ(quarters[1], std::vector<Grid>{Grid(50, 51)});
  EXPECT_EQ(quarters[2], std::vector<Grid>{Grid(51, 50)});
  EXPECT_EQ(quarters[3], std::vector<Grid>{Grid(51, 49)});
}

}  // namespace
