#pragma once

#include <string>

#include "config/data/buildings.h"
#include "core/DataCopy.h"
#include "items/EntityData.h"
#include "platform/base/OrderedMap.h"

// What features make of replies: records, and lists of gains and costs.
struct DataUtility : DataCopy {
  // From a map of entity ids to counts, the JSON text of one, or a step of building.
  static EntityList ConvertToEntityList(const OrderedMap<std::string, int32_t>& dicEntity);
  static EntityList ConvertToEntityList(const std::string& dicEntity);
  static EntityList ConvertToEntityList(const Vd_building_upgradeConfig* upgradeConfigDef);
};
