#pragma once

#include <string>

#include "config/data/buildings.h"
#include "core/basics/DataCopy.h"
#include "items/goods/EntityData.h"
#include "platform/base/OrderedMap.h"

struct GameInitAck;

// Turns parts of replies into records and into lists of gains and costs.
struct DataUtility : DataCopy {
  // Reads a whole town. For scripts, because they can't call the template `CopyDataStructure`.
  static std::shared_ptr<GameInitAck> GameInitAckCopyDataStructure(const Value& sourceData);
  // Reads a map of entity ids and counts, its JSON text, or a step of construction.
  static EntityList ConvertToEntityList(const OrderedMap<std::string, int32_t>& dicEntity);
  static EntityList ConvertToEntityList(const std::string& dicEntity);
  static EntityList ConvertToEntityList(const Vd_building_upgradeConfig* upgradeConfigDef);
};
