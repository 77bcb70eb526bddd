#pragma once

#include "config/data/items.h"
#include "production/making/WorkmenConfig.h"
#include "production/making/WorkmenUtility.h"

// The settings of a flower table.
using FlowerTableWorkmenConfig = WorkmenConfig<WorkmenUtility::FlowerMakeTable, Vd_flower_workbenchConfig,
                                               &Vd_flower_workbenchConfig::flowerWorkbenchId,
                                               &Vd_flower_workbenchConfig::flowerArrangementLists>;
