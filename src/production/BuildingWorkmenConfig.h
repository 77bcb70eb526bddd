#pragma once

#include <memory>

#include "config/data/Records.h"
#include "production/IWorkmenConfig.h"
#include "production/WorkmenUtility.h"

// How a workshop works, by its row of the game data.
class BuildingWorkmenConfig : public IWorkmenConfig {
 public:
  explicit BuildingWorkmenConfig(const Vd_building_workmenConfig& row) : row(row) {}
  static std::shared_ptr<IWorkmenConfig> Find(int buildingDefId);

  int workmenId() const override { return row.workmenId; }
  const std::vector<int>& produceLists() const override { return row.produceLists; }
  const std::vector<int>& produceListUnlocks() const override { return row.produceListUnlocks; }
  int produceQueueLimit() const override { return row.produceQueueLimit; }
  int produceQueueOwen() const override { return row.produceQueueOwen; }
  const std::vector<int>& produceQueuePrices() const override { return row.produceQueuePrices; }
  int produceType() const override { return row.produceType; }
  int coolDownId() const override { return row.coolDownId; }
  const std::vector<int>& productAnchorPoints() const override { return row.productAnchorPoints; }
  int kind() const override { return WorkmenUtility::BuildingWorkmen; }

 private:
  const Vd_building_workmenConfig& row;
};
