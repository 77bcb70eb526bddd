#include <gtest/gtest.h>

#include "config/data/buildings.h"
#include "config/data/ground.h"
#include "core/time/ServerTime.h"
#include "farm/PlantProxy.h"
#include "farm/TreeProxy.h"
#include "net/records/town.h"
#include "tests/TestTown.h"

namespace {

constexpr int bed = 21010001, tulip = 40010001, now = 1000;

TEST(FarmTest, KnowsWhatGrowsOnABed)
{
  TestTown town;
  Vd_buildingConfig building;
  building.buildingDefId = bed;
  building.areas = {2, 2};
  town.tables.Add<Vd_buildingConfig>({building});
  Vd_plant_cropConfig crop;
  crop.seedId = tulip;
  crop.growth = 100;
  town.tables.Add<Vd_plant_cropConfig>({crop});
  const int known = town.Place(bed, {10, 10}, 1)->decorId, unknown = 99;
  for (const int place : {known, unknown}) {
    town.ack.plantList[place] = std::make_shared<Vo::Plant>(Vo::Plant{place, 1, tulip, now + 30});
  }
  town.Enter();
  ServerTime::Instance()->SetServerSecond(now);

  EXPECT_EQ(PlantProxy::Instance()->All().size(), 1u);
  EXPECT_EQ(PlantProxy::Instance()->GetPlant({11, 10}), nullptr);
  const auto plant = PlantProxy::Instance()->GetPlant({10, 10});
  ASSERT_TRUE(plant);
  EXPECT_EQ(plant->ProgressTime(), 70);
  ServerTime::Instance()->SetServerSecond(now + 500);
  EXPECT_EQ(plant->ProgressTime(), 100);
}

TEST(FarmTest, TellsHowATreeIs)
{
  using enum TreeInfo::TreeStatus;
  Vd_building_fruiterConfig apples;
  apples.growCycle = 101;
  apples.harvestTime = 3;
  TreeInfo info(&apples, std::make_shared<Vo::Tree>(), nullptr, {});
  ServerTime::Instance()->SetServerSecond(now);
  const struct {
    int roundsLeft, secondsLeft;
    bool withered, wantsWater;
    TreeInfo::TreeStatus status;
  } cases[] = {{3, 51, false, false, Seed},  {3, 50, false, false, Seedling},
               {3, 0, false, false, Mature}, {2, 90, false, false, Perennial},
               {2, 0, false, false, Mature}, {0, 0, false, false, Perennial},
               {0, 0, true, false, DieAway}, {0, 0, false, true, DieAway}};
  for (const auto& tree : cases) {
    info.tree->roundCount = tree.roundsLeft;
    info.tree->grownTime = now + tree.secondsLeft;
    info.tree->isDestroy = tree.withered;
    info.tree->canRevive = tree.wantsWater;
    EXPECT_EQ(info.GetStatus(), tree.status) << tree.roundsLeft << " rounds, " << tree.secondsLeft << " s";
  }
}

}  // namespace
