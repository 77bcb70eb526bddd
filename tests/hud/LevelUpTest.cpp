/*
 * Checks what the player is told about one level and about a climb over several. The fixture fills
 * the tables with ten level rows and one bonus row, then enters the town with the player at level
 * 4. The tests only put questions to `levels`, so the data has to be loaded before.
 */
#include <gtest/gtest.h>

#include "config/data/player.h"
#include "hud/UserLevelUpProxy.h"
#include "tests/TestTown.h"

namespace {

class LevelUpTest : public testing::Test {
 protected:
  LevelUpTest()
  {
    std::vector<Module_profile_levelConfig> steps;
    for (int level = 1; level <= 10; level++) steps.push_back({level, level * 100});
    town.tables.Add(steps);
    Module_profile_levelup_bonusConfig row;
    row.level = 8;
    row.unlockResources = {"12000001", "x", "-1", "13000001"};
    row.counts = {1, 2, 3, 4};
    // Counts and flags go by position in the table. "12000001" and "13000001" are first and
    // fourth, so they keep counts 1 and 4 although the two between them are dropped.
    row.isNews = {0, 0, 0, 1, 1};
    row.rewards = {{"000000010000001", 5}, {"000000011000001", 6}, {"", 7}, {"000000011000001", 8}};
    town.tables.Add<Module_profile_levelup_bonusConfig>({row});
    town.ack.profile->level = 4;
    town.Enter();
  }

  TestTown town;
  UserLevelUpProxy levels;
};

TEST_F(LevelUpTest, TellsWhatIsUnlockedAndGiven)
{
  const auto info = levels.GetUserLevelUpInfo(8);
  EXPECT_EQ(info->maxExp(), 800);
  ASSERT_EQ(info->listUnlcok().size(), 2u);
  EXPECT_EQ(info->listUnlcok()[0].itemDefId, 12000001);
  EXPECT_FALSE(info->listUnlcok()[0].isNew);
  EXPECT_EQ(info->listUnlcok()[1].count, 4);
  EXPECT_TRUE(info->listUnlcok()[1].isNew);
  // In `isNews` the rewards come after all unlocked things. An empty reward ends the list.
  ASSERT_EQ(info->listRewards().size(), 2u);
  // The fifth flag belongs to the first reward. The second reward has none left, which reads as
  // not new.
  EXPECT_TRUE(info->listRewards()[0].isNew);
  EXPECT_FALSE(info->listRewards()[1].isNew);
  EXPECT_TRUE(levels.GetUserLevelUpInfo(7)->listRewards().empty());
}

TEST_F(LevelUpTest, TellsOfAllLevelsThatWereReached)
{
  // The newest level comes first, and the old one is not told again. A new level of -1 means the
  // player's own, here 4. 99 is cut to 9, although the table has a row for 10.
  const struct {
    int newLevel, oldLevel;
    std::vector<int> told;
  } cases[] = {{8, 5, {8, 7, 6}}, {8, -1, {8}}, {8, 8, {}}, {1, -1, {}}, {-1, -1, {4}}, {99, 8, {9}}};
  for (const auto& [newLevel, oldLevel, told] : cases) {
    std::vector<int> found;
    for (const auto& info : levels.GetRangeUserLevelUpInfo(newLevel, oldLevel))
      found.push_back(info->level());
    EXPECT_EQ(found, told) << newLevel << " after " << oldLevel;
  }
  EXPECT_EQ(levels.GetUserLevelUpInfo()->level(), 5);  // the next level
  EXPECT_TRUE(levels.GetUserLevelUpInfo(99)->isMaxLevel());
}

}  // namespace
