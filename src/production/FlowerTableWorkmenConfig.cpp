/*
 * Finds the row whose flowerWorkbenchId equals the building's definition; null when the building
 * is no flower table.
 */
#include "production/FlowerTableWorkmenConfig.h"

#include "config/ConfigManager.h"

std::shared_ptr<IWorkmenConfig> FlowerTableWorkmenConfig::Find(int buildingDefId)
{
  const auto* row = ConfigManager::Find(&Vd_flower_workbenchConfig::flowerWorkbenchId, buildingDefId);
  return row ? std::make_shared<FlowerTableWorkmenConfig>(*row) : nullptr;
}
