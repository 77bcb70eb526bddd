#pragma once

#include <memory>
#include <string>

#include "config/data/Records.h"
#include "items/EntityData.h"
#include "platform/base/OrderedMap.h"
#include "platform/base/RecordJson.h"

// Turns an element of a reply into a typed record, a map or a list, by the names of its members.
struct DataUtility {
  // None for a source that is neither JSON nor the text of one. Throws when a member doesn't fit.
  template <class T>
  static std::shared_ptr<T> CopyDataStructure(const Value& source)
  {
    const Json* json = Source(source);
    if (!json) return {};
    auto record = std::make_shared<T>();
    RecordJson::Read(*json, TypeOf<T>(), record.get());
    return record;
  }

  // Gains and costs, from a map of entity ids to counts, the JSON text of one, or a step of building.
  static EntityList ConvertToEntityList(const OrderedMap<std::string, int32_t>& dicEntity);
  static EntityList ConvertToEntityList(const std::string& dicEntity);
  static EntityList ConvertToEntityList(const Vd_building_upgradeConfig* upgradeConfigDef);

 private:
  static const Json* Source(const Value& source);
};
