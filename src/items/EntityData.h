#pragma once

#include <memory>
#include <string>
#include <vector>

#include "items/EntityBehaviourType.h"

class ItemInfo;

// One gain, cost or requirement: what, in which way and how many. Tables and replies write the first two as
// an entity id; the entity manager checks and applies it.
struct EntityData {
  EntityData() = default;
  EntityData(std::string tentityId, int tbaseCount);
  EntityData(EntityBehaviourType t, int defId, int num);  // of an item

  std::string entityId;
  int count = 0;  // for a requirement the level
  EntityBehaviourType behaviourType = EntityBehaviourType::None;
  EntityBehaviourModuleType moduleType = EntityBehaviourModuleType::None;
  int itemDefId = -1;
  std::shared_ptr<ItemInfo> itemInfo;  // in the town now shown; none for an unknown id

  int currCount() const;         // how many are owned
  bool bOk() const;              // it can be done now; tells the player of a full depot
  bool isCollect() const;        // the thing is put together from pieces
  bool isunLockCollect() const;  // and the player has done so
  bool isCanUseCollect() const;
};
using EntityList = std::vector<EntityData>;
