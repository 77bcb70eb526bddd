/*
 * Reads the steps of construction in both directions. The step that leads to a building tells how
 * long its work takes and what it yields, while the step that starts from it names the next
 * building and the materials. StartStep writes the outcome of a step into a record, and
 * GetUpgradeInfo later compares that record with the server's time. The lock checks compare the
 * player's level with those of the item and of the step from it.
 */
#include "items/town/BuildingUpgradeInfoProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/time/ServerTime.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BlockProxy.h"
#include "items/town/DataUtility.h"
#include "items/town/TownLook.h"
#include "items/town/UserDataManager.h"

namespace {

constexpr int construction = 1, upgrade = 2;  // the kinds of steps

}  // namespace

const BuildingUpgradeInfoProxy::Step* BuildingUpgradeInfoProxy::StepFrom(int buildingDefId)
{
  return ConfigManager::Find(&Step::buildingDefId, buildingDefId);
}

const BuildingUpgradeInfoProxy::Step* BuildingUpgradeInfoProxy::StepTo(int buildingDefId)
{
  return ConfigManager::Find(&Step::upgradeBuildingId, buildingDefId);
}

int BuildingUpgradeInfoProxy::LevelOf(int buildingDefId)
{
  const auto item = ItemProxy::Automatic()->GetItemInfo(buildingDefId);
  const Step* step = StepFrom(buildingDefId);
  // The higher level counts, and a missing row counts as 0. An item for level 5 whose step needs
  // level 8 gives 8.
  return std::max(item && item->itemDef ? item->itemDef->unlockLv : 0, step ? step->playerLevel : 0);
}

std::shared_ptr<BuildingUpgradeInfo> BuildingUpgradeInfoProxy::GetUpgradeInfo(
    const BuildingInfoPtr& info) const
{
  if (!info) return {};
  auto result = std::make_shared<BuildingUpgradeInfo>();
  const Vo::Building& record = *info->building;
  const Step* next = StepFrom(record.buildingDefId);
  // StartStep writes the new id when the work begins, so the running step is the one that leads to
  // the record's present id.
  const Step* running = StepTo(record.buildingDefId);

  result->leftTime = std::max(ServerTime::Until(record.effectiveTime), 0);
  const bool isUpgrade = running && running->upgradeType == upgrade;
  // With 60 seconds left, an upgrade counts as constructed but not upgraded, and a new building as
  // upgraded but not constructed. Once no time is left, both are true.
  result->isConstructed = result->leftTime == 0 || isUpgrade;
  result->isUpgraded = result->leftTime == 0 || !isUpgrade;
  result->isRibbonCut = !next || !next->cutRibbon || record.cutRibbon;
  if (running) {
    result->coolDownId = running->coolDownId;
    result->exp = running->exp;
  }
  result->isWorthHurrying = !result->isConstructed;
  // Without a next building, or with a step that leads to itself, nextBuildingDefId stays -1 and
  // there are no materials.
  if (!next || next->upgradeBuildingId <= 0 || next->upgradeBuildingId == record.buildingDefId) return result;

  result->nextBuildingDefId = next->upgradeBuildingId;
  result->isWorthHurrying |=
      result->leftTime > 0 && UserDataManager::Instance()->UserLevel() >= LevelOf(next->upgradeBuildingId);
  result->materials = DataUtility::ConvertToEntityList(next);
  // Paint is taken out of the materials and only remembered as a flag, so the checks below have to
  // ask for it separately.
  result->needPaint = std::erase_if(result->materials, [](const EntityData& material) {
                        return material.behaviourType == EntityBehaviourType::Paint;
                      }) > 0;
  result->needRepair = next->upgradeType == construction && !result->materials.empty();
  result->canAutoUpgrade =
      result->materials.empty() && !result->needPaint && IsUserLevelUnlock(next->upgradeBuildingId);
  return result;
}

// The first reason found is returned: the land, then the item's level, then the step's. At level
// 4, with an item for level 5 and a step for level 8, the answer is Level with 5.
ConstructionLockInfo BuildingUpgradeInfoProxy::GetLockInfo(const BuildingInfoPtr& info, bool isLook) const
{
  using enum ConstructionLockType;
  if (!info) return {};
  const auto block = BlockProxy::Automatic()->GetBlockByGrid(info->startGrid);
  if (block && !(isLook ? block->isShown() : block->bUnlock)) return {Block, 0};
  const int level = isLook ? TownLook::Level() : UserDataManager::Automatic()->UserLevel();
  const auto* item = info->itemInfo ? info->itemInfo->itemDef : nullptr;
  if (item && level < item->unlockLv) return {Level, item->unlockLv};
  const Step* next = StepFrom(info->building->buildingDefId);
  if (next && level < next->playerLevel) return {Construction, next->playerLevel};
  return {Unlock, 0};
}

bool BuildingUpgradeInfoProxy::IsUserLevelUnlock(int constructionDefId)
{
  const auto& user = UserDataManager::Automatic()->user;
  // Before the player's data is there, nothing counts as locked.
  if (!user) return true;
  const auto item = ItemProxy::Automatic()->GetItemInfo(constructionDefId);
  if (!item || user->level < item->itemDef->unlockLv) return false;
  const Step* next = StepFrom(constructionDefId);
  return !next || user->level >= next->playerLevel;
}

void BuildingUpgradeInfoProxy::StartStep(Vo::Building& record, int targetDefId, int now)
{
  const Step* step = StepTo(targetDefId);
  const Step* own = StepFrom(targetDefId);
  record.buildingDefId = targetDefId;
  // At 1000, a step of 60 seconds ends at 1060. Without a duration the time is 0, which means
  // finished.
  record.effectiveTime = step && step->upgradeTime > 0 ? now + step->upgradeTime : 0;
  // The step that starts from the new building decides whether a ribbon is to be cut, not the one
  // that led to it.
  record.cutRibbon = !own || !own->cutRibbon;
}
