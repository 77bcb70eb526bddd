/*
 * Checks the search for ways on a grid, first with a finder of its own on small drawn rooms, then
 * through the one shared NPCTownWays. There a caller asks a question, repeated calls of Search
 * work on it, and the answer appears in the question itself. The shared object outlives a test, so
 * the town tests clear it before and after.
 */
#include <gtest/gtest.h>

#include "customers/NPCPathFinder.h"
#include "customers/NPCTownWays.h"
#include "tests/TestTime.h"
#include "tests/map/TestMap.h"

namespace {

using Grids = std::vector<Grid>;

// Makes a room from rows of text, beginning with y = 0. "#" is blocked, and "," costs more.
NPCWalkMap Room(const std::vector<std::string>& rows)
{
  NPCWalkMap map;
  const int width = static_cast<int>(rows[0].size()), height = static_cast<int>(rows.size());
  // Both corners belong to the map, so a row of 4 signs ends at x = 3.
  map.Reset({0, 0}, {width - 1, height - 1});
  for (int y = 0; y < height; y++) {
    for (int x = 0; x < width; x++) {
      const char sign = rows[static_cast<size_t>(y)][static_cast<size_t>(x)];
      map.Set({x, y}, sign == '#' ? 0 : sign == ',' ? 3 : 1);
    }
  }
  return map;
}

}  // namespace

TEST(WaysTest, AreTheShortest)
{
  // In the first case two ways are equally short, and the one that goes along y first is expected.
  // A blocked start is allowed, a blocked end is not. In the last case the straight way costs 3 +
  // 3 + 1 = 7, so the detour of five plain cells wins.
  const struct {
    std::vector<std::string> room;
    Grid from, to;
    Grids way;
  } cases[] = {
      {{"...", "..."}, {0, 0}, {1, 1}, {{0, 0}, {0, 1}, {1, 1}}},
      {{".##.", "...."}, {0, 0}, {3, 0}, {{0, 0}, {0, 1}, {1, 1}, {2, 1}, {3, 1}, {3, 0}}},
      {{"..#.", "..##"}, {0, 0}, {3, 0}, {}},
      {{"...", "..."}, {0, 0}, {5, 0}, {}},
      {{"..#"}, {0, 0}, {2, 0}, {}},
      {{"#.."}, {0, 0}, {1, 0}, {{0, 0}, {1, 0}}},
      {{".."}, {1, 0}, {1, 0}, {{1, 0}}},
      {{".,,.", "...."}, {0, 0}, {3, 0}, {{0, 0}, {0, 1}, {1, 1}, {2, 1}, {3, 1}, {3, 0}}},
  };
  for (const auto& one : cases) {
    const NPCWalkMap map = Room(one.room);
    NPCPathFinder finder;
    finder.InitMapData(map);
    EXPECT_EQ(finder.GetListRoutines(one.from, one.to), one.way) << one.room[0];
    // The same search, one cell at a time.
    finder.Begin(one.from, one.to);
    // The budget is set back to 1 before each further call, whatever Search leaves in it.
    for (int cells = 1; !finder.Search(cells); cells = 1) {
    }
    EXPECT_EQ(finder.Way(), one.way) << one.room[0];
  }
}

TEST(WaysTest, LeadRoundWhatStandsInTheTown)
{
  TestTime time;
  TestMap town;
  NPCTownWays& ways = *NPCTownWays::Instance();
  ways.Clear();
  const auto find = [&](Grids points) {
    const auto question = ways.Ask(std::move(points));
    // The limit of 100 frames makes a search that doesn't end fail the test instead of hanging it.
    for (int frames = 0; !question->isAnswered && frames < 100; frames++) ways.Search(100);
    EXPECT_TRUE(question->isAnswered);
    time.Pass(0.3);
    return question->way;
  };
  // The way follows the free road. Its end may be between two cells.
  const Grid door(40.0f, 25.7f);
  // Where the line between two points is free, the cells between them are not listed.
  EXPECT_EQ(find({{10, 21}, {40, 21}, door}), (Grids{{10, 21}, {40, 21}, door}));
  EXPECT_EQ(find({{10, 21}, {40, 21}, door}).back().SingleY(), 25.7f);

  town.Put(TestMap::barn, {20, 20});
  const Grids round = find({{10, 21}, {40, 21}});
  // Stops here if no bend was found, because the loop below would check little or nothing for a
  // shorter way.
  ASSERT_GT(round.size(), 2u);
  for (size_t i = 0; i + 1 < round.size(); i++)
    EXPECT_TRUE(ways.Map().IsLineFree(round[i], round[i + 1])) << i;

  // There is no way to closed land or into the shop.
  EXPECT_TRUE(find({{10, 21}, {85, 50}}).empty());
  EXPECT_FALSE(ways.IsFree({53, 70}));
  ways.Clear();
}

TEST(WaysTest, AreSearchedALittleAtATime)
{
  TestTime time;
  TestMap town;
  NPCTownWays& ways = *NPCTownWays::Instance();
  ways.Clear();
  town.Put(TestMap::barn, {20, 40});
  auto gone = ways.Ask({{10, 41}, {70, 80}});
  // Gives up a question before any search. The same questions asked later must still be answered.
  gone = nullptr;
  const auto first = ways.Ask({{10, 41}, {70, 80}}), second = ways.Ask({{10, 41}, {70, 80}});
  int frames = 0;
  for (; !first->isAnswered && frames < 1000; frames++) ways.Search(20);
  EXPECT_GT(frames, 3);
  EXPECT_FALSE(second->isAnswered);
  ways.Clear();
  EXPECT_TRUE(second->isAnswered) << "nobody waits for a town that is left";
  EXPECT_TRUE(second->way.empty());

  // After `Clear` the next search must not use parts of the old one.
  const auto left = ways.Ask({{10, 41}, {11, 41}, {70, 80}});
  // As seen above, 20 is too little to reach this goal, so Clear comes in the middle of a search.
  ways.Search(20);
  ways.Clear();
  const auto next = ways.Ask({{10, 21}, {40, 21}});
  ways.Search();
  EXPECT_EQ(next->way, (Grids{{10, 21}, {40, 21}}));
  ways.Clear();
}
