#pragma once

#include "config/data/buildings.h"
#include "production/making/WorkmenConfig.h"
#include "production/making/WorkmenUtility.h"

// The settings of a workshop.
using BuildingWorkmenConfig =
    WorkmenConfig<WorkmenUtility::BuildingWorkmen, Vd_building_workmenConfig,
                  &Vd_building_workmenConfig::workmenId, &Vd_building_workmenConfig::produceLists>;
