#include "farm/TreeProxy.h"

#include "config/ConfigManager.h"
#include "core/ServerTime.h"
#include "core/SessionParts.h"
#include "items/BuildingProxy.h"
#include "items/ItemProxy.h"
#include "net/GameInitAck.h"

static const SessionParts::Holder joins(HolderPlace::Tree, [] { return TreeProxy::Automatic(); });

TreeInfo::Status TreeInfo::GetStatus() const
{
  using enum Status;
  if (tree->roundCount < 1) return tree->isDestroy || tree->canRevive ? DieAway : Perennial;
  const int left = tree->grownTime - ServerTime::Instance()->ServerSecond();
  if (left <= 0) return Mature;
  if (tree->roundCount != config->harvestTime) return Perennial;
  return left <= config->growCycle / 2 ? Seedling : Seed;
}

void TreeProxy::Init(const GameInitAck& ack)
{
  for (const auto& [id, tree] : ack.treeList) {
    const auto building = tree ? BuildingProxy::Same(mode)->GetBuildingInfoByDecorId(tree->decorId) : nullptr;
    const auto* row = building ? ConfigManager::Find<Vd_building_fruiterConfig>([&](const auto& other) {
      return other.fruiterId == building->building->buildingDefId;
    })
                               : nullptr;
    if (!row) continue;
    trees[building->startGrid] = std::make_shared<TreeInfo>(
        TreeInfo{row, tree, ItemProxy::Same(mode)->GetItemInfo(row->fruiterId), building->startGrid});
  }
}

std::shared_ptr<TreeInfo> TreeProxy::GetTree(const Grid& cell) const
{
  const auto found = trees.find(cell);
  return found == trees.end() ? nullptr : found->second;
}
