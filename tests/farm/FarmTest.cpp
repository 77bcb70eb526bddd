/*
 * Checks how a plant is found by the cell of its bed and how its progress is measured, how a
 * payment that would take the last usable flower is refused, and how a tree's status follows from
 * its record. The two bed tests fill a TestTown with tables, a bed and plants before they call
 * Enter, while the tree test hands its config and record straight to TreeInfo. Progress and tree
 * status depend on the shared ServerTime, so those tests set its second themselves.
 */
#include <gtest/gtest.h>

#include "config/data/buildings.h"
#include "config/data/ground.h"
#include "core/time/ServerTime.h"
#include "farm/PlantProxy.h"
#include "farm/TreeProxy.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "net/records/town.h"
#include "tests/TestTown.h"
#include "tests/items/ItemRow.h"

namespace {

constexpr int bed = 21010001, tulip = 40010001, now = 1000;

EntityData Cost(int item, int count)
{
  return {EntityBehaviourType::Consume, item, count};
}

Vd_plant_cropConfig Crop(int seed, int bedType)
{
  Vd_plant_cropConfig crop;
  crop.seedId = seed;
  crop.type = bedType;
  return crop;
}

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
  // One plant is recorded under the placed bed's id and one under 99, for which nothing is placed.
  // All() must then hold a single plant, so a record without its bed is left out.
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
  // The plant is ready at now + 30 and its crop takes 100 seconds, so at now the progress is 100 -
  // 30 = 70. At now + 500 the time is long over and the value stops at 100.
  EXPECT_EQ(plant->ProgressTime(), 70);
  ServerTime::Instance()->SetServerSecond(now + 500);
  EXPECT_EQ(plant->ProgressTime(), 100);
}

// Without any flower that can be sown, and with empty beds, a player couldn't go on.
TEST(FarmTest, KeepsTheLastFlowerThatCanBeSown)
{
  constexpr int lavender = 40010004, waterLily = 40020001, wood = 41020001, pond = 2102;
  const struct {
    const char* name;
    std::map<int, int> owned;
    EntityList given;
    bool grows, isKept;
  } cases[] = {
      {"the last one", {{tulip, 2}}, {Cost(tulip, 2)}, false, true},
      {"not all", {{tulip, 2}}, {Cost(tulip, 1)}, false, false},
      {"something grows", {{tulip, 2}}, {Cost(tulip, 2)}, true, false},
      {"only one that opens later is left", {{tulip, 1}, {lavender, 5}}, {Cost(tulip, 1)}, false, true},
      {"only one without a pond is left", {{tulip, 1}, {waterLily, 5}}, {Cost(tulip, 1)}, false, true},
      {"more than there are, as the others are bought", {{tulip, 1}}, {Cost(tulip, 3)}, false, true},
      {"no flowers", {{tulip, 0}, {wood, 1}}, {Cost(wood, 1)}, false, false},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    TestTown town;
    Vd_buildingConfig building;
    building.buildingDefId = bed;
    building.areas = {2, 2};
    town.tables.Add<Vd_buildingConfig>({building});
    // Tulip and lavender want bed type 2101, the number that the placed bed's item row carries
    // too. The water lily wants 2102, which nothing placed here offers, so five of them can't
    // replace the last tulip.
    town.tables.Add<Vd_plant_cropConfig>({Crop(tulip, 2101), Crop(lavender, 2101), Crop(waterLily, pond)});
    auto later = ItemRow(lavender, 2402, 4001);
    later.unlockLv = 4;
    town.tables.Add<Module_item_defConfig>({ItemRow(tulip, 2402, 4001), later, ItemRow(waterLily, 2402, 4002),
                                            ItemRow(wood, 2401, 4102), ItemRow(bed, 0, 2101)});
    const int place = town.Place(bed, {10, 10}, 1)->decorId;
    if (each.grows) town.ack.plantList[place] = std::make_shared<Vo::Plant>(Vo::Plant{place, 1, tulip, now});
    for (const auto& [item, count] : each.owned) town.Own(item, count);
    town.Enter();
    // With an empty bed, paying 1 of 2 tulips leaves one to sow, so KeepsSeeds is true and the
    // callback runs. Paying both leaves none, so it is false and Do must not run the callback.
    EXPECT_EQ(EntityBehaviourUtil::KeepsSeeds(each.given), !each.isKept);
    bool isPaid = false;
    EntityManager::Instance()->Do(each.given, EntityParam([&] { isPaid = true; }));
    EXPECT_EQ(isPaid, !each.isKept);
  }
}

TEST(FarmTest, TellsHowATreeIs)
{
  using enum TreeInfo::TreeStatus;
  Vd_building_fruiterConfig apples;
  apples.growCycle = 101;
  apples.harvestTime = 3;
  TreeInfo info(&apples, std::make_shared<Vo::Tree>(), nullptr, {});
  ServerTime::Instance()->SetServerSecond(now);
  // The cycle is 101 seconds, so its half lies at 50.5: with 51 left the tree is a seed, with 50 a
  // seedling. Three rounds left equal harvestTime and mean the first cycle; with 2 left the tree
  // is Perennial while it waits. At 0 seconds it is Mature as long as rounds remain, and either
  // flag turns a tree without rounds into DieAway.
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
