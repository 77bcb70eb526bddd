#include "production/mine/MineProxy.h"

#include <algorithm>

void MineProxy::InitInfoData(int buildingId, const Delegate<void()>& refreshDropItemsCb)
{
  InfoData = std::make_shared<MineInfo>(buildingId, MineInfo::MineState::Idle, mode);
  RefreshDropItems = refreshDropItemsCb;
}

void MineProxy::Init(int v, const Vo::BrushMineAck* ack)
{
  InitInfoData(v, {});
  NeedPlayWorkingAnim = false;
  CurConsumeItemId = ack ? ack->requireId : nothing;
  isWorking = CurConsumeItemId != nothing;
  if (ack) InfoData->SetDropItemData(ack->drop);
}

int MineProxy::AvailableRewordCount() const
{
  if (!InfoData) return 0;
  return static_cast<int>(
      std::ranges::count_if(InfoData->Rewards, [](const auto& reward) { return reward.has_value(); }));
}

void MineProxy::Rest()
{
  isWorking = NeedPlayWorkingAnim = false;
  RefreshDropItems();
}

// What the mine has given lies in the town, where June would cover it. So the player gets more time to take
// it.
float MineProxy::RestBeforeTalk(float usual) const
{
  constexpr float forFinds = 30;
  return isWorking ? forFinds : usual;
}
