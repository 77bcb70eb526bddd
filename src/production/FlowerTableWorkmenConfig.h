/*
 * Presents a flower table's row through the interface that workshops use too, so slots and panels
 * needn't know which table the data came from. Each getter passes on one field, and the lists are
 * handed out by reference, without a copy.
 */
#pragma once

#include <memory>

#include "config/data/Records.h"
#include "production/IWorkmenConfig.h"
#include "production/WorkmenUtility.h"

// How a flower table works, by its row of the game data.
class FlowerTableWorkmenConfig : public IWorkmenConfig {
 public:
  explicit FlowerTableWorkmenConfig(const Vd_flower_workbenchConfig& row) : config(row) {}
  static std::shared_ptr<IWorkmenConfig> Find(int buildingDefId);

  int workmenId() const override { return config.flowerWorkbenchId; }
  const std::vector<int>& produceLists() const override { return config.flowerArrangementLists; }
  const std::vector<int>& produceListUnlocks() const override { return config.produceListUnlocks; }
  int produceQueueLimit() const override { return config.produceQueueLimit; }
  int produceQueueOwen() const override { return config.produceQueueOwen; }
  const std::vector<int>& produceQueuePrices() const override { return config.produceQueuePrices; }
  int produceType() const override { return config.produceType; }
  int coolDownId() const override { return config.coolDownId; }
  const std::vector<int>& productAnchorPoints() const override { return config.productAnchorPoints; }
  int kind() const override { return WorkmenUtility::FlowerMakeTable; }

 private:
  // A reference, not a copy: the row has to outlive this object and every list reference taken
  // from it.
  const Vd_flower_workbenchConfig& config;
};
