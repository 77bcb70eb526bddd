#pragma once

#include "config/data/MissionConditionType.h"
#include "core/Proxy.h"
#include "net/records/orders.h"

// Presents for doing something often enough. The server tells the counts and what comes at which; from then
// on the game counts by itself, as the server does, and gives what a count has reached.
class GlobalextDropProxy : public Proxy<GlobalextDropProxy>, public IProxy {
 public:
  static constexpr int DisplayFlowerDropType = 16980101, CollectFlowerDropType = 16980102,
                       CollectTreeDropType = 16980103, CollectFlowerArrangementDropType = 16980104,
                       CollectProductDropType = 16980105, ExpandHomeDropType = 16980106, All = 16980010;

  void NewOrClear() override {}  // a new list replaces it
  void Init(const GameInitAck& ack) override;

  static int ToDropType(MissionConditionType conditionType);  // 0 for what earns no presents
  void UpdateCondition(MissionConditionType conditionType, int count);

  Vo::MapOf<Vo::GlobalDrop> dropList;

 private:
  static void Count(Vo::GlobalDrop& drop, int count);
};
