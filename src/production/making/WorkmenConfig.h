#pragma once

#include <memory>
#include <vector>

#include "config/ConfigManager.h"
#include "production/making/IWorkmenConfig.h"

// The settings of a building that makes things, from its row of the game data. The kinds have different
// tables, so the template gets the fields for the building and its products:
//   using BuildingWorkmenConfig = WorkmenConfig<WorkmenUtility::BuildingWorkmen, Row, &Row::workmenId, …>;
template <int Kind, class Row, int Row::*Building, std::vector<int> Row::*Products>
class WorkmenConfig : public IWorkmenConfig {
 public:
  explicit WorkmenConfig(const Row& row) : row_(row) {}
  static std::shared_ptr<IWorkmenConfig> Find(int buildingDefId)
  {
    const Row* row = ConfigManager::Find(Building, buildingDefId);
    return row ? std::make_shared<WorkmenConfig>(*row) : nullptr;
  }

  int workmenId() const override { return row_.*Building; }
  const std::vector<int>& produceLists() const override { return row_.*Products; }
  const std::vector<int>& produceListUnlocks() const override { return row_.produceListUnlocks; }
  int produceQueueLimit() const override { return row_.produceQueueLimit; }
  int produceQueueOwen() const override { return row_.produceQueueOwen; }
  const std::vector<int>& produceQueuePrices() const override { return row_.produceQueuePrices; }
  int produceType() const override { return row_.produceType; }
  int coolDownId() const override { return row_.coolDownId; }
  const std::vector<int>& productAnchorPoints() const override { return row_.productAnchorPoints; }
  int kind() const override { return Kind; }

 private:
  const Row& row_;
};
