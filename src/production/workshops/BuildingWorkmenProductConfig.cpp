#include "production/workshops/BuildingWorkmenProductConfig.h"

#include "config/ConfigManager.h"

std::shared_ptr<IWorkmenProductConfig> BuildingWorkmenProductConfig::Find(int produceId)
{
  const auto* row = ConfigManager::Find(&Vd_building_produceConfig::produceId, produceId);
  return row ? std::make_shared<BuildingWorkmenProductConfig>(*row) : nullptr;
}

int BuildingWorkmenProductConfig::exp() const
{
  return row.productLimitHigher_1 >= 1 ? row.exp * row.productLimitHigher_1 : row.exp;
}

const EntityList& BuildingWorkmenProductConfig::needMaterial() const
{
  if (materials) return *materials;
  materials.emplace();
  const auto add = [this](const std::string& entityId, int count) {
    if (!entityId.empty() && entityId != "-1") materials->emplace_back(entityId, count);
  };
  add(row.requireId_1, row.requireCount_1);
  add(row.requireId_2, row.requireCount_2);
  add(row.requireId_3, row.requireCount_3);
  add(row.requireId_4, row.requireCount_4);
  add(row.requireId_5, row.requireCount_5);
  add(row.requireId_6, row.requireCount_6);
  add(row.requireId_7, row.requireCount_7);
  add(row.requireId_8, row.requireCount_8);
  return *materials;
}

const EntityList& BuildingWorkmenProductConfig::produces() const
{
  if (!products_) products_ = EntityList{{row.productId_1, 1}};
  return *products_;
}
