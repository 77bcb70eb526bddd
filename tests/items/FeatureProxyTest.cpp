/*
 * Checks that the unlock table decides which features are open, at a given level or at the level
 * of the player or the neighbour.
 */
#include "config/data/player.h"
#include "items/town/FeatureProxy.h"
#include "net/records/profile.h"

#include <gtest/gtest.h>

#include "items/town/UserDataManager.h"
#include "tests/TestTown.h"

TEST(FeatureProxy, OpensFeaturesByLevel)
{
  TestTown town;
  town.tables.Add<Vd_game_system_unlockConfig>({{17000013, 8}, {17000029, 2}});
  town.Enter();
  using enum FeatureCategory;
  const auto* own = FeatureProxy::Instance();
  EXPECT_FALSE(own->IsAvailable(SYS_ID_17000013, 7));
  EXPECT_TRUE(own->IsAvailable(SYS_ID_17000013, 8));
  // Without a row a feature stays closed even at level 99, and its level reads as -1.
  EXPECT_FALSE(own->IsAvailable(SYS_ID_17000001, 99));
  EXPECT_EQ(own->GetAvailableLevel(SYS_ID_17000001), -1);

  UserDataManager::Instance()->user->level = 3;
  UserDataManager::Neighbor()->user = std::make_shared<Vo::ModuleProfile>();
  UserDataManager::Neighbor()->user->level = 9;
  // Level 3 reaches the 2 of SYS_ID_17000029 but not the 8 of SYS_ID_17000013.
  EXPECT_EQ(own->AvailableFeatures(), std::vector{SYS_ID_17000029});
  EXPECT_TRUE(FeatureProxy::Neighbor()->IsAvailable(SYS_ID_17000013));
}
