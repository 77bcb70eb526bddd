/*
 * Groups the warehouse rows by depot and finds, on each request, the first level whose building
 * stands. The three lookups end in `Find`, which creates one `DepotInfo` per group and later
 * refreshes that same object, so whoever holds the pointer sees the new level.
 * `CanDoEntityBehaviour` uses the lookups to play a list of gains and costs through on running
 * totals. Before `Init` has filled the groups, no depot is found.
 */
#include "items/goods/DepotProxy.h"

#include <algorithm>
#include <cstdint>
#include <unordered_map>

#include "config/ConfigManager.h"
#include "config/data/buildings.h"
#include "core/news/SessionParts.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BuildingProxy.h"

REGISTER SessionParts::Holder(HolderPlace::Depot, [] { return DepotProxy::Automatic(); });

void DepotProxy::Init(const GameInitAck&)
{
  for (const auto* row : ConfigManager::FindAll<Vd_building_warehouseConfig>()) {
    // Table order matters: `Find` takes the row that follows as the next upgrade.
    depots_[row->warehouseId].levels.push_back(row);
  }
}

DepotInfoPtr DepotProxy::Find(Group& group) const
{
  for (auto level = group.levels.begin(); level != group.levels.end(); ++level) {
    const int buildingDefId = (*level)->buildingDefId;
    const auto building = BuildingProxy::Same(mode)->GetBuildingByBuildingDefId(buildingDefId);
    if (!building) continue;
    if (!group.info) {
      group.info = std::make_shared<DepotInfo>(*level);
      // Gathered only once, because all levels of a group share the warehouse id.
      group.info->items = ItemProxy::Same(mode)->FindAll(
          [&](const auto& item) { return item.warehouseId == (*level)->warehouseId; });
    }
    DepotInfo& info = *group.info;
    info.depotConfig = *level;
    info.nextLevel = level + 1 == group.levels.end() ? nullptr : level[1];
    info.building = building;
    info.depotItemInfo = ItemProxy::Same(mode)->GetItemInfo(buildingDefId);
    return group.info;
  }
  return {};
}

DepotInfoPtr DepotProxy::GetDepotByContainingItemDefId(int itemDefId)
{
  const auto item = ItemProxy::Same(mode)->GetItemInfo(itemDefId);
  return item ? GetDepotByDepotType(item->itemDef->warehouseId) : DepotInfoPtr();
}

DepotInfoPtr DepotProxy::GetDepotByDepotType(int type)
{
  Group* group = depots_.Get(type);
  return group ? Find(*group) : DepotInfoPtr();
}

DepotInfoPtr DepotProxy::GetDepotByBuildingId(int buildingDefId)
{
  for (auto& [id, group] : depots_) {
    const auto& levels = group.levels;
    const bool isIts = std::any_of(levels.begin(), levels.end(),
                                   [&](const auto* level) { return level->buildingDefId == buildingDefId; });
    if (isIts) return Find(group);
  }
  return {};
}

DepotEntityBehaviourType DepotProxy::CanDoEntityBehaviour(const EntityList& entityData,
                                                          bool canExceedLimitOnce, bool addAnyWay)
{
  using enum DepotEntityBehaviourType;
  std::unordered_map<DepotInfoPtr, std::int64_t> totals;
  std::unordered_map<int, std::int64_t> counts;
  for (const EntityData& entity : entityData) {
    const auto depot = entity.count == 0 ? DepotInfoPtr() : GetDepotByContainingItemDefId(entity.itemDefId);
    if (!depot) continue;
    // Entries for the same depot share one total. It starts from the stored amount at the first of
    // them, and later ones continue from there.
    std::int64_t& total = totals.try_emplace(depot, depot->itemsAmount()).first->second;
    std::int64_t& count =
        counts.try_emplace(entity.itemDefId, ItemProxy::Same(mode)->GetItemCount(entity.itemDefId))
            .first->second;
    const std::int64_t before = total;
    if (entity.behaviourType == EntityBehaviourType::Consume) {
      total -= entity.count;
      count -= entity.count;
    } else if (entity.behaviourType == EntityBehaviourType::Gain) {
      total += entity.count;
      count += entity.count;
      // Such a gain skips the limit but has already been added, so a later cost can use it.
      if (addAnyWay) continue;
    }
    if (total < 0 || count < 0) return StorageLowLimit;
    const int limit = depot->depotConfig->itemLimit;
    // With a limit of 100 and 95 stored, a gain of 10 passes once, because 95 is below the limit.
    // The next gain starts from 105 and fails. Without `canExceedLimitOnce` the first one fails
    // too.
    if (total > before && total > limit && (!canExceedLimitOnce || before >= limit)) return depot->FullCode();
  }
  return Success;
}
