#pragma once

#include <vector>

#include "core/news/Proxy.h"
#include "items/goods/DepotInfo.h"
#include "items/goods/EntityData.h"
#include "platform/base/OrderedMap.h"

// The depots of a town. An item's definition says to which depot it belongs. A depot exists while its
// building stands, and its level limits the sum of all items in it.
class DepotProxy : public Proxy<DepotProxy>, public IProxy {
 public:
  void NewOrClear() override { depots_.clear(); }
  void Init(const GameInitAck& ack) override;  // items and buildings aren't filled yet
  bool IsNeeded() const override { return true; }

  // None when its building doesn't stand yet.
  DepotInfoPtr GetDepotByContainingItemDefId(int itemDefId);
  DepotInfoPtr GetDepotByDepotType(int type);
  DepotInfoPtr GetDepotByBuildingId(int buildingDefId);  // of any level

  // Whether all gains and costs can be applied one after another. It changes nothing.
  DepotEntityBehaviourType CanDoEntityBehaviour(const EntityList& entityData, bool canExceedLimitOnce = true,
                                                bool addAnyWay = false);

 private:
  struct Group {
    std::vector<const DepotInfo::Level*> levels;  // in the order of the upgrades
    DepotInfoPtr info;
  };
  DepotInfoPtr Find(Group& group) const;

  OrderedMap<int, Group> depots_;  // by warehouse id
};
