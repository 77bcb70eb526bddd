/*
 * Reads a recipe from its row of the production table. Find looks the row up by its number and
 * wraps it; the lists of materials and products are built from the numbered columns when they are
 * first asked for, and then kept.
 */
#include "production/workshops/BuildingWorkmenProductConfig.h"

#include "config/ConfigManager.h"

std::shared_ptr<IWorkmenProductConfig> BuildingWorkmenProductConfig::Find(int produceId)
{
  const auto* row = ConfigManager::Find(&Vd_building_produceConfig::produceId, produceId);
  return row ? std::make_shared<BuildingWorkmenProductConfig>(*row) : nullptr;
}

int BuildingWorkmenProductConfig::exp() const
{
  // With exp 5 and a limit of 3 the result is 15. A limit of 0 leaves 5 instead of turning it into
  // 0.
  return row_.productLimitHigher_1 >= 1 ? row_.exp * row_.productLimitHigher_1 : row_.exp;
}

const EntityList& BuildingWorkmenProductConfig::needMaterial() const
{
  if (materials_) return *materials_;
  materials_.emplace();
  const auto add = [this](const std::string& entityId, int count) {
    // An empty id or "-1" marks an unused column, so the list may have fewer than eight entries or
    // none.
    if (!entityId.empty() && entityId != "-1") materials_->emplace_back(entityId, count);
  };
  add(row_.requireId_1, row_.requireCount_1);
  add(row_.requireId_2, row_.requireCount_2);
  add(row_.requireId_3, row_.requireCount_3);
  add(row_.requireId_4, row_.requireCount_4);
  add(row_.requireId_5, row_.requireCount_5);
  add(row_.requireId_6, row_.requireCount_6);
  add(row_.requireId_7, row_.requireCount_7);
  add(row_.requireId_8, row_.requireCount_8);
  return *materials_;
}

const EntityList& BuildingWorkmenProductConfig::produces() const
{
  if (!products_) products_ = EntityList{{row_.productId_1, 1}};
  return *products_;
}
