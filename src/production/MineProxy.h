#pragma once

#include <memory>

#include "core/Proxy.h"
#include "net/records/events.h"
#include "production/MineInfo.h"

// What the mine of a town is doing. The own one is filled with the rest of the production, that of a visited
// town by its building.
class MineProxy : public Proxy<MineProxy> {
 public:
  static constexpr int mine = 25080002, nothing = -1;

  std::shared_ptr<MineInfo> InfoData;
  int CurConsumeItemId = nothing;  // the last tool
  bool NeedPlayWorkingAnim = false;
  bool isWorking = false;  // something is under way or waits to be taken: no other tool meanwhile
  Delegate<void()> RefreshDropItems;

  void InitInfoData(int buildingId, const Delegate<void()>& refreshDropItemsCb);
  void Init(int v, const Vo::BrushMineAck* ack);
  int AvailableRewordCount() const;
  void Rest();  // no tool is at work any more
};
