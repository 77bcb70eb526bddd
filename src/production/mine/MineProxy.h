#pragma once

#include <memory>

#include "core/news/Proxy.h"
#include "net/records/events.h"
#include "platform/base/Delegate.h"
#include "production/mine/MineInfo.h"

// The state of a town's mine. In the player's town it is read with the rest of the production. In other towns
// the building on the map fills it.
class MineProxy : public Proxy<MineProxy> {
 public:
  static constexpr int mine = 25080002, pickaxe = 42070001, nothing = -1;

  std::shared_ptr<MineInfo> InfoData;
  int CurConsumeItemId = nothing;  // the tool that was used last
  bool NeedPlayWorkingAnim = false;
  bool isWorking = false;  // a tool is in use, or things wait to be taken; no other tool can be used
  Delegate<void()> RefreshDropItems;

  void InitInfoData(int buildingId, const Delegate<void()>& refreshDropItemsCb);
  void Init(int v, const Vo::BrushMineAck* ack);
  int AvailableRewordCount() const;
  void Rest();  // no tool is in use any more
  // How many seconds the player does nothing before June speaks.
  float RestBeforeTalk(float usual) const;
};
