/*
 * Checks how placed buildings are found, moved, built, upgraded, locked and matched with the
 * server's answers. The fixture enters a town with four buildings and then sets the server's clock
 * to 1000. `BuildingProxy` finds buildings by cell, layer and number. `BuildingUpgradeInfoProxy`
 * works out their progress from the upgrade rows and the clock, and tells what locks them.
 */
#include "config/data/buildings.h"
#include "config/data/ground.h"
#include "config/data/items.h"
#include "items/town/BuildingProxy.h"
#include "net/records/profile.h"
#include "net/records/town.h"

#include <gtest/gtest.h>

#include "config/AppSettings.h"
#include "core/time/ServerTime.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "items/town/SceneDataUtil.h"
#include "tests/TestTown.h"

namespace {

constexpr int site = 25010000, workshop = 25010001, carpet = 23040001, fern = 23030001, tower = 28300001,
              higherTower = 28300002;

class BuildingProxyTest : public testing::Test {
 protected:
  BuildingProxyTest()
  {
    const auto row = [](int id, int layer, std::vector<int> areas) {
      Vd_buildingConfig building;
      building.buildingDefId = id;
      building.layer = layer;
      building.areas = std::move(areas);
      return building;
    };
    const auto item = [](int id, int level) {
      Module_item_defConfig definition;
      definition.itemDefId = id;
      definition.unlockLv = level;
      return definition;
    };
    const auto step = [](int from, int level, int type, int seconds, int to, bool cutRibbon) {
      Vd_building_upgradeConfig upgrade;
      upgrade.buildingDefId = from;
      upgrade.playerLevel = level;
      upgrade.upgradeType = type;
      upgrade.upgradeTime = seconds;
      upgrade.upgradeBuildingId = to;
      upgrade.cutRibbon = cutRibbon;
      return upgrade;
    };
    auto rising = step(tower, 6, 2, 30, higherTower, false);
    rising.upgradeItemId_1 = "0740140010001";
    rising.upgradeItemCount_1 = 3;
    rising.upgradeItemId_2 = "-1";
    town.tables.Add<Vd_buildingConfig>(
        {row(workshop, 3, {3, 2}), row(carpet, 2, {1, 1}), row(fern, 3, {1, 1}), row(tower, 3, {2, 2})});
    town.tables.Add<Module_item_defConfig>({item(workshop, 2), item(tower, 1), item(higherTower, 7)});
    // The 60 seconds for the workshop stand in the row that leads to it from the site. Its own row
    // leads nowhere, as the target is -1.
    town.tables.Add<Vd_building_upgradeConfig>(
        {step(site, 2, 1, 60, workshop, false), step(workshop, 2, 1, 0, -1, true), rising});
    // Land 1 has the cells up to x = 49 and land 2 those from 50. So the workshop at x = 20 stands
    // on land 1 and the tower at x = 60 on land 2.
    town.tables.Add<Vd_ground_areaConfig>({{1, 0, 0, 49, 99}, {2, 50, 0, 99, 99}});
    town.tables.Add<Vd_ground_blockConfig>({{1, {1}}, {2, {2, 77}}});
    town.ack.profile->level = 3;
    // Carpet and fern share a cell on purpose, in layers 2 and 3.
    town.Place(carpet, {10, 10}, 2);
    town.Place(fern, {10, 10}, 3);
    town.Place(workshop, {20, 20});
    town.Place(tower, {60, 20});
    town.Enter();
    ServerTime::Instance()->SetServerSecond(1000);
  }

  TestTown town;
  BuildingProxy* buildings = BuildingProxy::Instance();
};

TEST_F(BuildingProxyTest, KeepsLayersOfACellApart)
{
  ASSERT_EQ(buildings->All().size(), 4u);
  // Layer 0 asks for whatever lies on top, here the fern in layer 3. Once it has left, the same
  // question finds the carpet.
  EXPECT_EQ(buildings->GetBuidlingByGrid({10, 10}, 0)->building->buildingDefId, fern);
  EXPECT_EQ(buildings->GetBuidlingByGrid({10, 10}, 2)->building->buildingDefId, carpet);
  EXPECT_FALSE(buildings->GetBuidlingByGrid({10, 10}, 1));

  const auto moved = buildings->GetBuildingByBuildingDefId(fern);
  buildings->MoveBuildingInfo(moved, {12, 10});
  moved->Move({12, 10});
  EXPECT_EQ(buildings->GetBuidlingByGrid({12, 10}, 3), moved);
  EXPECT_EQ(buildings->getGroundByGrid({12, 10})->layer3, moved->building->decorId);
  // The cell keeps its ground record because the carpet still lies there. Only the number in layer
  // 3 is cleared.
  EXPECT_EQ(buildings->getGroundByGrid({10, 10})->layer3, 0);
  EXPECT_EQ(buildings->GetBuidlingByGrid({10, 10}, 0)->building->buildingDefId, carpet);

  buildings->DelBuildingInfo(moved);
  // Nothing else stood on this cell, so its record goes together with the fern.
  EXPECT_FALSE(buildings->getGroundByGrid({12, 10}));
  EXPECT_EQ(buildings->All().size(), 3u);
}

TEST_F(BuildingProxyTest, LeadsFromNumbersToCellsAndBack)
{
  const auto onTop = BuildingProxy::Instance()->GetBuildingByBuildingDefId(fern);
  const int number = onTop->building->decorId;
  EXPECT_EQ(SceneDataUtil::DecorId2GridId(number), "10x10");
  // Two buildings share this cell, and the number of the upper one is given.
  EXPECT_EQ(SceneDataUtil::GridId2DecorId("10x10"), number);
  EXPECT_EQ(SceneDataUtil::DecorId2GridId(4711), "");
  // A free cell and texts that name no cell give 0, the value that also marks a free layer in a
  // ground record.
  for (const char* cell : {"11x10", "", "here"}) EXPECT_EQ(SceneDataUtil::GridId2DecorId(cell), 0) << cell;
}

TEST_F(BuildingProxyTest, CoversItsFootprint)
{
  const auto info = buildings->GetBuildingByBuildingDefId(workshop);
  // Three by two cells from (20, 20) reach to (22, 21). Turned east they are two by three and
  // reach to (21, 22), so the workshop must be found under a cell that it did not cover before.
  EXPECT_TRUE(info->ContainsGrid({22, 21}));
  info->Rotate(PutItemOrient::East);
  EXPECT_FALSE(info->ContainsGrid({22, 21}));
  EXPECT_EQ(buildings->GetBuildingInfoByGrid2({21, 22}), info);
  EXPECT_EQ(info->building->orient, static_cast<int>(PutItemOrient::East));
}

TEST_F(BuildingProxyTest, BeginsToBuildWhatIsAdded)
{
  const auto info = buildings->AddBuidingInfo(Grid(30, 30), workshop);
  ASSERT_TRUE(info);
  EXPECT_EQ(buildings->GetBuidlingByGrid({30, 30}, 3), info);
  // Without a cell, or with a building that no table has, nothing is added and the result is
  // empty.
  EXPECT_FALSE(buildings->AddBuidingInfo({}, workshop));
  EXPECT_FALSE(buildings->AddBuidingInfo(Grid(31, 31), 25990001));

  // Each call works the state out again from the clock, so moving the clock is enough to let the
  // building grow.
  const auto state = [&] {
    const auto upgrade = BuildingUpgradeInfoProxy::Instance()->GetUpgradeInfo(info);
    return std::tuple{upgrade->leftTime, upgrade->isConstructed, upgrade->isRibbonCut};
  };
  EXPECT_EQ(state(), (std::tuple{60, false, false}));
  ServerTime::Instance()->SetServerSecond(1060);
  EXPECT_EQ(state(), (std::tuple{0, true, false}));
  // Time alone finishes the walls but does not cut the ribbon. That needs the building's own flag.
  info->building->cutRibbon = true;
  EXPECT_EQ(state(), (std::tuple{0, true, true}));
}

TEST_F(BuildingProxyTest, TellsTheNextStep)
{
  auto* steps = BuildingUpgradeInfoProxy::Instance();
  const auto info = buildings->GetBuildingByBuildingDefId(tower);
  const auto next = steps->GetUpgradeInfo(info);
  EXPECT_EQ(next->nextBuildingDefId, higherTower);
  // The second slot holds -1 and gives no material.
  ASSERT_EQ(next->materials.size(), 1u);
  EXPECT_EQ(next->materials[0].count, 3);
  EXPECT_FALSE(next->needRepair || next->needPaint || next->canAutoUpgrade);

  // The step begins at 1000, which is also the present, and takes 30 seconds. So the building
  // already bears the new id while the upgrade still runs, yet it counts as constructed all the
  // time. No row leads on from the higher tower, hence the -1 below.
  BuildingUpgradeInfoProxy::StartStep(*info->building, higherTower, 1000);
  // `StartStep` gets only the building's record, so the definition kept beside it in `info` has to
  // be looked up again.
  buildings->RefreshDefinition(*info);
  const auto running = steps->GetUpgradeInfo(info);
  EXPECT_TRUE(running->isConstructed);
  EXPECT_FALSE(running->isUpgraded);
  EXPECT_EQ(running->nextBuildingDefId, -1);
  EXPECT_EQ(info->itemInfo->itemDefId, higherTower);
}

TEST_F(BuildingProxyTest, TellsWhatLocksABuilding)
{
  const auto lock = [&](int level, const std::string& land, int building) {
    town.ack.profile->level = level;
    auto entry = std::make_shared<Vo::ModuleProfileInfo>();
    entry->info = land;
    town.ack.profileInfoList["block"] = entry;
    AppSettings::GameConfigTypeDefines::GetInstance()->ReloadAllWithString(
        "TypeName\tValue\n\nUSER_INFO_TYPE_BLOCK\tblock");
    town.Enter();
    // Looked up only after entering, so that the answer belongs to the town just loaded.
    const auto info = buildings->GetBuildingByBuildingDefId(building);
    return BuildingUpgradeInfoProxy::Instance()->GetLockInfo(info);
  };
  using enum ConstructionLockType;
  // The tower stands on land 2, which is closed, and even level 9 does not help.
  EXPECT_EQ(lock(9, "[1]", tower).lockType, Block);
  // The land is open, but the workshop's item row asks for level 2.
  EXPECT_EQ(lock(1, "[1,x,2,9]", workshop).lockType, Level);
  // At level 5 the tower itself is allowed, as it needs 1, but its next step needs 6. At level 6
  // nothing is in the way.
  EXPECT_EQ(lock(5, "[1,2]", tower).lockType, Construction);
  EXPECT_EQ(lock(5, "[1,2]", tower).level, 6);
  EXPECT_EQ(lock(6, "[1,2]", tower).lockType, Unlock);
}

// The player may have moved and turned a new building before the server's answer comes.
TEST_F(BuildingProxyTest, TakesOverWhatTheServerSaysOfNewOnes)
{
  BuildingProxy* const buildings = BuildingProxy::Instance();
  const BuildingInfoPtr info = buildings->AddBuidingInfo(Grid(30, 30), workshop);
  buildings->MoveBuildingInfo(info, {40, 40});
  info->Rotate(PutItemOrient::East);
  const auto told = std::make_shared<Vo::Building>();
  told->buildingDefId = workshop;
  told->decorId = 99;
  told->effectiveTime = 1060;
  told->orient = static_cast<int>(PutItemOrient::West);
  Vo::Ground ground;
  // The answer still names the cell where the building was first put. `Take` must find it although
  // it stands at (40, 40) by now.
  ground.gridId = "30x30";
  ground.layer3 = 99;
  buildings->Take(told, ground);
  EXPECT_EQ(buildings->GetBuildingInfoByDecorId(99), info);
  // The place stays as the player left it, while the number and the finishing time come from the
  // server.
  EXPECT_EQ(info->startGrid, Grid(40, 40));
  // Turned sideways it is two by three, so it ends at 40 + 2 - 1 = 41 and 40 + 3 - 1 = 42.
  EXPECT_EQ(info->endGrid, Grid(41, 42));
  EXPECT_EQ(info->building->effectiveTime, 1060);
  EXPECT_EQ(buildings->getGroundByGrid({40, 40})->layer3, 99);
  EXPECT_EQ(buildings->getGroundByGrid({30, 30}), nullptr);

  // The player may also have taken it back.
  buildings->DelBuildingInfo(info);
  // A late answer must not bring back a building that is gone.
  buildings->Take(told, ground);
  EXPECT_EQ(buildings->GetBuidlingByGrid({30, 30}, 3), nullptr);
}

}  // namespace
