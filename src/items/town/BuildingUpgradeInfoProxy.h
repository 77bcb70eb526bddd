#pragma once

#include <memory>

#include "config/data/buildings.h"
#include "core/basics/Singleton.h"
#include "items/goods/EntityData.h"
#include "items/town/BuildingInfo.h"
#include "net/records/town.h"
#include "platform/base/Enum.h"

ENUM(ConstructionLockType, None, Unlock, Block, Level, Construction)

// Why a building can't be used yet.
struct ConstructionLockInfo {
  ConstructionLockType lockType = ConstructionLockType::None;
  int level = 0;  // the level that is needed
};

// The step of construction or upgrade that a building is in, and what its next step needs.
struct BuildingUpgradeInfo {
  int leftTime = 0;  // seconds until the running step ends
  bool isConstructed = true, isUpgraded = true, isRibbonCut = true;
  int nextBuildingDefId = -1;
  EntityList materials;
  bool canAutoUpgrade = false, needPaint = false, needRepair = false;
  int coolDownId = 0, exp = 0;  // of the running step
  // Whether ending the running step now gives the player anything. An enlarged depot has its new room at
  // once, so its time only matters to a player who can enlarge it again.
  bool isWorthHurrying = false;

  bool hasNext() const { return nextBuildingDefId > 0; }
};

// Finds out why a building is locked and what its next step needs, from the game data, the player's level
// and the server's record.
class BuildingUpgradeInfoProxy : public SingletonProvider<BuildingUpgradeInfoProxy> {
 public:
  using Step = Vd_building_upgradeConfig;
  static const Step* StepFrom(int buildingDefId);  // none at the last level
  static const Step* StepTo(int buildingDefId);
  static int LevelOf(int buildingDefId);  // the level from which a player can use the building

  std::shared_ptr<BuildingUpgradeInfo> GetUpgradeInfo(const BuildingInfoPtr& info) const;
  // In the town that is shown. With `isLook` it tells what the building looks like, see `TownLook`.
  ConstructionLockInfo GetLockInfo(const BuildingInfoPtr& info, bool isLook = false) const;
  // For the player of the town that is shown.
  static bool IsUserLevelUnlock(int constructionDefId);

  // Turns the record into the next building. If that takes time, the construction begins at `now`.
  static void StartStep(Vo::Building& record, int targetDefId, int now);
};
