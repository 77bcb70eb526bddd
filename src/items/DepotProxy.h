#pragma once

#include <vector>

#include "core/Proxy.h"
#include "items/DepotInfo.h"
#include "items/EntityData.h"
#include "platform/base/OrderedMap.h"

// The depots of a town. An item belongs to one by its definition; a depot counts as long as its building
// stands, whose level limits what all its items come to together.
class DepotProxy : public Proxy<DepotProxy>, public IProxy {
 public:
  void NewOrClear() override { depots.clear(); }
  void Init(const GameInitAck& ack) override;  // neither items nor buildings are there yet
  bool IsNeeded() const override { return true; }

  // None while the building isn't there.
  DepotInfoPtr GetDepotByContainingItemDefId(int itemDefId);
  DepotInfoPtr GetDepotByDepotType(int type);
  DepotInfoPtr GetDepotByBuildingId(int buildingDefId);  // of whatever level

  // Whether all gains and costs fit one after another; changes nothing.
  DepotEntityBehaviourType CanDoEntityBehaviour(const EntityList& entityData, bool canExceedLimitOnce = true,
                                                bool addAnyWay = false);

 private:
  struct Group {
    std::vector<const DepotInfo::Level*> levels;  // in the order in which they follow each other
    DepotInfoPtr info;
  };
  DepotInfoPtr Find(Group& group) const;

  OrderedMap<int, Group> depots;  // by warehouse id
};
