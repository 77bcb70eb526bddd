#pragma once

#include "config/data/buildings.h"
#include "production/WorkmenConfig.h"
#include "production/WorkmenUtility.h"

// How a workshop works.
using BuildingWorkmenConfig =
    WorkmenConfig<WorkmenUtility::BuildingWorkmen, Vd_building_workmenConfig,
                  &Vd_building_workmenConfig::workmenId, &Vd_building_workmenConfig::produceLists>;
