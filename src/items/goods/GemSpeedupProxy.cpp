/*
 * Finds the price row for a kind of wait, keeps it, and turns the seconds left into a diamond
 * cost.
 */
#include "items/goods/GemSpeedupProxy.h"

#include "config/ConfigManager.h"
#include "config/data/Prices.h"
#include "items/goods/EntityBehaviourUtil.h"

SpeedupConfigInfo::SpeedupConfigInfo(const Vd_game_speedupConfig* row)
{
  if (row) row_ = *row;
}

int SpeedupConfigInfo::GetCost(int lastSeconds) const
{
  return Prices::Waiting(row_, lastSeconds);
}

EntityData SpeedupConfigInfo::GetCostEntity(int lastSeconds) const
{
  return EntityBehaviourUtil::GenerateDiamondEntity(GetCost(lastSeconds), EntityBehaviourType::Consume);
}

std::shared_ptr<SpeedupConfigInfo> GemSpeedupProxy::GetGemSpeedupInfo(int coolDownId)
{
  // A new id gets an empty pointer here, which is filled below. Ids without a row are kept too and
  // not searched again.
  auto& info = infos_[coolDownId];
  if (!info) {
    info = std::make_shared<SpeedupConfigInfo>(
        ConfigManager::Find(&Vd_game_speedupConfig::coolDownId, coolDownId));
  }
  return info;
}
