#pragma once

#include "config/data/MissionConditionType.h"
#include "core/news/Proxy.h"
#include "net/records/orders.h"

// Presents for doing something a certain number of times. The server sends the counts and the presents. After
// that the game counts by itself, in the same way as the server, and gives a present when its number is
// reached.
class GlobalextDropProxy : public Proxy<GlobalextDropProxy>, public IProxy {
 public:
  static constexpr int DisplayFlowerDropType = 16980101, CollectFlowerDropType = 16980102,
                       CollectTreeDropType = 16980103, CollectFlowerArrangementDropType = 16980104,
                       CollectProductDropType = 16980105, ExpandHomeDropType = 16980106, All = 16980010;

  void NewOrClear() override {}  // `Init` replaces the list
  void Init(const GameInitAck& ack) override;

  int ToDropType(MissionConditionType conditionType) const;  // 0 when there are no presents for this
  void UpdateCondition(MissionConditionType conditionType, int count);

  Vo::MapOf<Vo::GlobalDrop> dropList;

 private:
  static void Count(Vo::GlobalDrop& drop, int count);
};
