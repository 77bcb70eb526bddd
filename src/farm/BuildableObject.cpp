/*
 * Calculates how far a crop or tree has grown, and what finishing it now costs, from its due time
 * and the server's clock.
 */
#include "farm/BuildableObject.h"

#include <algorithm>

#include "core/time/ServerTime.h"
#include "items/goods/GemSpeedupProxy.h"

int BuildableObject::ProgressTime() const
{
  const int cycle = std::max(MaxProgressTime(), 0);
  // With a cycle of 600 and 150 seconds to go this gives 450. Past the due time it stays at 600.
  // The cycle is kept from being negative, as clamp needs its lower bound not above the upper one.
  return std::clamp(cycle - ServerTime::Until(DueTime()), 0, cycle);
}

float BuildableObject::Progress() const
{
  const int whole = MaxProgressTime();
  // Something without a growing time counts as finished, which also avoids a division by zero.
  return whole > 0 ? static_cast<float>(ProgressTime()) / static_cast<float>(whole) : 1;
}

int BuildableObject::AccelerateCost() const
{
  return GemSpeedupProxy::Instance()->GetGemSpeedupInfo(CoolDownId())->GetCost(RemainingProgressTime());
}
