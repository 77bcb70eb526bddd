#pragma once

#include <memory>

#include "config/data/buildings.h"
#include "core/Singleton.h"
#include "items/BuildingInfo.h"
#include "items/EntityData.h"
#include "net/records/town.h"
#include "platform/base/Enum.h"

ENUM(ConstructionLockType, None, Unlock, Block, Level, Construction)

// Why a building can't be used yet.
struct ConstructionLockInfo {
  ConstructionLockType lockType = ConstructionLockType::None;
  int level = 0;  // that is asked for
};

// How far a building is, and what its next step takes.
struct BuildingUpgradeInfo {
  int leftTime = 0;  // seconds of the running step
  bool isConstructed = true, isUpgraded = true, isRibbonCut = true;
  int nextBuildingDefId = -1;
  EntityList materials;
  bool canAutoUpgrade = false, needPaint = false, needRepair = false;
  int coolDownId = 0, exp = 0;  // of the running step

  bool hasNext() const { return nextBuildingDefId > 0; }
};

// Works both out from the game data, the player's level and the server's record.
class BuildingUpgradeInfoProxy : public SingletonProvider<BuildingUpgradeInfoProxy> {
 public:
  using Step = Vd_building_upgradeConfig;
  static const Step* StepFrom(int buildingDefId);  // none at the last level
  static const Step* StepTo(int buildingDefId);
  static int LevelOf(int buildingDefId);  // from which a player can use that building

  std::shared_ptr<BuildingUpgradeInfo> GetUpgradeInfo(const BuildingInfoPtr& info) const;
  ConstructionLockInfo GetLockInfo(const BuildingInfoPtr& info) const;  // in the town now shown
  static bool IsUserLevelUnlock(int constructionDefId);                 // by the player of that town

  // The record becomes that building, which is under construction from `now` on if it takes time.
  static void StartStep(Vo::Building& record, int targetDefId, int now);
};
