/*
 * Keeps the finds of a mine as single pieces, which GainReward empties one by one until the last
 * one triggers ReceiveMine.
 */
#include "production/mine/MineInfo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/news/Messenger.h"
#include "items/town/BuildingProxy.h"
#include "production/mine/MineEvent.h"

MineInfo::MineInfo(int buildingId, MineState state, GameMode mode)
    : State(state), BuildngInfo(BuildingProxy::Same(mode)->GetBuildingByBuildingDefId(buildingId))
{
}

const Vd_building_mineConfig* MineInfo::MineCfg() const
{
  if (!BuildngInfo) return nullptr;
  return ConfigManager::Find(&Vd_building_mineConfig::itemDefId, BuildngInfo->building->buildingDefId);
}

void MineInfo::SetDropItemData(const Vo::IntMap& ids)
{
  Rewards.clear();
  for (const auto& [entityId, count] : ids) {
    // A count of 3 becomes three entries of 1; a count of 0 adds none.
    for (int i = 0; i < count; i++) Rewards.emplace_back(EntityData(entityId, 1));
  }
}

void MineInfo::GainReward(int itemIndex)
{
  // The entry is emptied, not erased, so that the indexes of the other pieces stay valid. An index
  // outside the list makes at() throw.
  Rewards.at(itemIndex).reset();
  if (std::ranges::any_of(Rewards, [](const auto& reward) { return reward.has_value(); })) return;
  Rewards.clear();
  Messenger::Broadcast(MineEvent::ReceiveMine);
}
