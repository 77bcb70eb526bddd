/*
 * Finds the workshop row whose workmenId matches a building's definition and wraps it; null
 * without one.
 */
#include "production/BuildingWorkmenConfig.h"

#include "config/ConfigManager.h"

std::shared_ptr<IWorkmenConfig> BuildingWorkmenConfig::Find(int buildingDefId)
{
  const auto* row = ConfigManager::Find(&Vd_building_workmenConfig::workmenId, buildingDefId);
  return row ? std::make_shared<BuildingWorkmenConfig>(*row) : nullptr;
}
