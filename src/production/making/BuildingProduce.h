#pragma once

#include <memory>
#include <optional>

#include "items/goods/EntityData.h"
#include "production/making/IWorkmenProductConfig.h"

// A product that a building can make, for the list in its window.
class BuildingProduce {
 public:
  BuildingProduce(std::shared_ptr<IWorkmenProductConfig> tconfig, std::optional<EntityData> tdata,
                  int producecount);

  std::shared_ptr<IWorkmenProductConfig> config;
  std::optional<EntityData> checkLockEntity;  // the level that the player needs
  int ProduceCount;                           // how often the player has made it
  EntityList needMaterial;
  EntityData iconEntity;
  bool bConsumeAnyWay = false;  // uses the last flower of a kind without asking the player

  bool isUnlock() const { return !checkLockEntity || checkLockEntity->bOk(); }
  const std::shared_ptr<ItemInfo>& itemInfo() const { return iconEntity.itemInfo; }
};
using BuildingProducePtr = std::shared_ptr<BuildingProduce>;
