#pragma once

#include <memory>
#include <string>
#include <vector>

#include "items/goods/EntityBehaviourType.h"

class ItemInfo;

// One gain, cost or requirement: its type, its item and its count. Tables and replies write type and item as
// an entity id. `EntityManager` checks and applies it.
struct EntityData {
  EntityData() = default;
  EntityData(std::string tentityId, int tbaseCount);
  EntityData(EntityBehaviourType t, int defId, int num);  // for an item

  std::string entityId;
  int count = 0;  // for a requirement it is the level
  EntityBehaviourType behaviourType = EntityBehaviourType::None;
  EntityBehaviourModuleType moduleType = EntityBehaviourModuleType::None;
  int itemDefId = -1;
  std::shared_ptr<ItemInfo> itemInfo;  // in the town that is shown; none for an unknown id

  int currCount() const;         // how many the player owns, also while visiting a town
  bool bOk() const;              // whether it can be done now; if the depot is full, it tells the player
  bool isCollect() const;        // whether the thing must first be completed in the collection
  bool isunLockCollect() const;  // whether the player has completed it there
  bool isCanUseCollect() const;
};
using EntityList = std::vector<EntityData>;
