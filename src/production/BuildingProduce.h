#pragma once

#include <memory>
#include <optional>

#include "items/EntityData.h"
#include "production/IWorkmenProductConfig.h"

// Something that a building can make, as its panel lists it.
class BuildingProduce {
 public:
  BuildingProduce(std::shared_ptr<IWorkmenProductConfig> tconfig, std::optional<EntityData> tdata,
                  int producecount);

  std::shared_ptr<IWorkmenProductConfig> config;
  std::optional<EntityData> checkLockEntity;  // the level that it takes
  int ProduceCount;                           // how often the player has made it
  EntityList needMaterial;
  EntityData iconEntity;
  bool bConsumeAnyWay = false;  // its last flower goes without a question

  bool isUnlock() const { return !checkLockEntity || checkLockEntity->bOk(); }
  const std::shared_ptr<ItemInfo>& itemInfo() const { return iconEntity.itemInfo; }
};
using BuildingProducePtr = std::shared_ptr<BuildingProduce>;
