/*
 * Offers a row of the production table through the general recipe interface, so that callers need
 * not know its columns. Plain values are read from the row at each call, lists only once.
 */
#pragma once

#include <memory>
#include <optional>

#include "config/data/buildings.h"
#include "production/making/IWorkmenProductConfig.h"
#include "production/making/WorkmenUtility.h"

// A recipe of a workshop, from its row of the game data.
class BuildingWorkmenProductConfig : public IWorkmenProductConfig {
 public:
  explicit BuildingWorkmenProductConfig(const Vd_building_produceConfig& row) : row_(row) {}
  static std::shared_ptr<IWorkmenProductConfig> Find(int produceId);

  int produceId() const override { return row_.produceId; }
  int produceTime() const override { return row_.produceTime; }
  int exp() const override;
  const EntityList& needMaterial() const override;
  const EntityList& produces() const override;
  EntityData iconEntity() const override { return {row_.productId_1, row_.productLimitHigher_1}; }
  int kind() const override { return WorkmenUtility::BuildingWorkmen; }

 private:
  // This is a reference, not a copy, so the row must outlive the recipe.
  const Vd_building_produceConfig& row_;
  // Mutable because const getters fill them at the first call. The getters return references into
  // them, which end with this object.
  mutable std::optional<EntityList> materials_, products_;
};
