/*
 * Prices the rest of a wait in gems: the row of a cooldown id becomes limits and costs at equal
 * positions, and the seconds left pick one of them.
 */
#include "items/GemSpeedupProxy.h"

#include "config/ConfigManager.h"
#include "config/RecordExt.h"
#include "core/StringX.h"
#include "items/EntityBehaviourUtil.h"
#include "platform/base/Text.h"

SpeedupConfigInfo::SpeedupConfigInfo(const Vd_game_speedupConfig* row)
{
  if (!Vd_game_speedupConfigExt::NotNullNorEmpty_gemCosts(row)) return;
  for (const auto& step : row->gemCosts) {
    timeLimits.push_back(Text::ToNumber<int>(StringX::WipeQuotationMark(step.timeLimit)).value_or(0));
    costs.push_back(step.cost);
  }
}

int SpeedupConfigInfo::GetCost(int lastSeconds) const
{
  int cost = 0;
  for (size_t i = 0; i < costs.size(); i++) {
    // The last step that fits wins, so limits must rise: with 0, 60 and 300 costing 1, 2 and 5, 90
    // seconds cost 2.
    if (timeLimits[i] <= lastSeconds) cost = costs[i];
  }
  return cost;
}

EntityData SpeedupConfigInfo::GetCostEntity(int lastSeconds) const
{
  return EntityBehaviourUtil::GenerateDiamondEntity(GetCost(lastSeconds), EntityBehaviourType::Consume);
}

std::shared_ptr<SpeedupConfigInfo> GemSpeedupProxy::GetGemSpeedupInfo(int coolDownId)
{
  auto& info = infos[coolDownId];
  // An id without a row gets an entry too, so the table is searched once for each id.
  if (!info) {
    info = std::make_shared<SpeedupConfigInfo>(ConfigManager::Find<Vd_game_speedupConfig>(
        [&](const auto& row) { return row.coolDownId == coolDownId; }));
  }
  return info;
}
