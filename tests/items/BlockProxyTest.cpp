/*
 * Checks which land a cell belongs to and when new land may be opened. The fixture fills the
 * tables of lands, areas, levels and prices. `Unlock` then writes the player's open land into the
 * server's answer and enters the town, and a second call replaces that list.
 */
#include "config/data/ground.h"
#include "config/data/player.h"
#include "items/town/BlockProxy.h"
#include "net/records/profile.h"

#include <gtest/gtest.h>

#include "config/AppSettings.h"
#include "tests/TestTown.h"

namespace {

// Land 1 and 5 are neighbours, and a part of 5 also covers a corner of 1. Land 2 can be opened after 5 or an
// unknown one. Land 3 needs no other.
class BlockProxyTest : public testing::Test {
 protected:
  BlockProxyTest()
  {
    const auto block = [](int id, std::vector<int> areas, std::vector<int> before, int level,
                          BlockType type) {
      Vd_ground_blockConfig row;
      row.blockId = id;
      row.areaIds = std::move(areas);
      row.preBlocks = std::move(before);
      row.unlockLv = level;
      row.blockType = static_cast<int>(type);
      return row;
    };
    town.tables.Add<Vd_ground_blockConfig>(
        {block(1, {1}, {}, 1, BlockType::Road), block(5, {3, 2}, {-1}, 5, BlockType::FlowerShop),
         block(2, {4}, {5, 99}, 9, BlockType::OutSize), block(3, {77}, {}, 1, BlockType::OutSize)});
    town.tables.Add<Vd_ground_areaConfig>(
        {{1, 0, 0, 9, 9}, {2, 10, 0, 13, 4}, {3, 8, 8, 9, 9}, {4, 20, 0, 29, 9}});
    town.tables.Add<Vd_game_system_unlockConfig>({{17000001, 12}, {17000025, 3}});
    Vd_ground_block_costConfig third;
    third.indexId = 3;
    third.unlockItemId_1 = "0721111000001";
    third.unlockItemQuantity_1 = 50;
    third.unlockItemId_2 = "-1";
    town.tables.Add<Vd_ground_block_costConfig>({third});
    // Sets the key "block", under which `Unlock` stores the list.
    AppSettings::GameConfigTypeDefines::GetInstance()->ReloadAllWithString(
        "TypeName\tValue\n\nUSER_INFO_TYPE_BLOCK\tblock");
    // Only land 1 counts here, as the table has no land 42.
    Unlock("[1,x,42]");
  }
  void Unlock(const std::string& land)
  {
    auto entry = std::make_shared<Vo::ModuleProfileInfo>();
    entry->info = land;
    town.ack.profileInfoList["block"] = entry;
    town.Enter();
  }

  TestTown town;
  BlockProxy* land = BlockProxy::Instance();
};

TEST_F(BlockProxyTest, FindsLandUnderCells)
{
  EXPECT_EQ(land->GetBlockByGrid({9, 9})->blockConfig->blockId, 1);  // the first one in the table
  EXPECT_FALSE(land->GetBlockByGrid({14, 0}));
  // The corners may come in either order. The cells from (8, 2) to (12, 3) touch area 1 up to x =
  // 9 and area 2 from x = 10.
  EXPECT_EQ(land->GetBlockIdsByGrids(Grid(12, 3), Grid(8, 2)), (std::vector{1, 5}));
  EXPECT_TRUE(land->GetBlockIdsByGrids({}, Grid(8, 2)).empty());
  // The last cells of an area belong to it, so areas 1 and 2 cover x 0 to 13 for y 0 to 4. One row
  // more, and (10, 5) to (13, 5) lie on no land.
  EXPECT_FALSE(land->IsAnyGridBeyondUndefinedBlock({0, 0}, {13, 4}));
  EXPECT_TRUE(land->IsAnyGridBeyondUndefinedBlock({13, 5}, {0, 0}));
  // The order follows the land's own list of areas. Halves go up: 8 and 9 give 9, 10 and 13 give
  // 12.
  EXPECT_EQ(land->GetBlocksAreasCenters(5), (std::vector<Grid>{{9, 9}, {12, 2}}));
  EXPECT_EQ(land->Areas().size(), 4u);
  EXPECT_TRUE(land->GetBlocksAreasCenters(3).empty());  // no table has its area
}

TEST_F(BlockProxyTest, OpensLandStepByStep)
{
  const auto at = [&](int id) { return land->GetBlockById(id); };
  // The larger of two levels counts, the land's own and that of its type: 5 and 12 for land 5, 9
  // and 3 for land 2, 1 and 3 for land 3.
  EXPECT_EQ(std::vector({at(1)->needLevel, at(5)->needLevel, at(2)->needLevel, at(3)->needLevel}),
            std::vector({1, 12, 9, 3}));
  EXPECT_TRUE(at(1)->bUnlock);
  EXPECT_FALSE(at(5)->bUnlock);
  // The -1 in its list means that no land has to come first.
  EXPECT_TRUE(at(5)->isPreBlockUnlock());
  EXPECT_FALSE(at(2)->isPreBlockUnlock());
  EXPECT_TRUE(at(2)->isItemNullUnlock());  // there is no price for the second piece

  // With two lands open the next is the third piece, which has a price. Its second slot holds -1
  // and adds nothing.
  Unlock("[1,5]");
  EXPECT_TRUE(at(2)->isPreBlockUnlock());
  const EntityList price = at(2)->unlockEntitys();
  ASSERT_EQ(price.size(), 1u);
  EXPECT_EQ(price[0].count, 50);
}

}  // namespace
