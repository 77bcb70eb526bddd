/*
 * Brings costs and gains from a map, from JSON text or from a step's numbered columns into one
 * kind of entity list. The text is parsed into a map first and then takes the same path as a map.
 */
#include "items/town/DataUtility.h"

#include "net/GameInitAck.h"

std::shared_ptr<GameInitAck> DataUtility::GameInitAckCopyDataStructure(const Value& sourceData)
{
  return CopyDataStructure<GameInitAck>(sourceData);
}

EntityList DataUtility::ConvertToEntityList(const OrderedMap<std::string, int32_t>& dicEntity)
{
  EntityList entities;
  for (const auto& [id, count] : dicEntity) entities.emplace_back(id, count);
  return entities;
}

EntityList DataUtility::ConvertToEntityList(const std::string& dicEntity)
{
  // Empty text means no entities and is never parsed.
  if (dicEntity.empty()) return {};
  return ConvertToEntityList(*CopyDataStructure<OrderedMap<std::string, int32_t>>(dicEntity));
}

EntityList DataUtility::ConvertToEntityList(const Vd_building_upgradeConfig* upgradeConfigDef)
{
  EntityList entities;
  if (!upgradeConfigDef) return entities;
  const auto add = [&](const std::string& id, int count) {
    // A slot with an empty id or "-1" is unused, so a step with two used slots gives two entities.
    // The count isn't checked.
    if (!id.empty() && id != "-1") entities.emplace_back(id, count);
  };
  add(upgradeConfigDef->upgradeItemId_1, upgradeConfigDef->upgradeItemCount_1);
  add(upgradeConfigDef->upgradeItemId_2, upgradeConfigDef->upgradeItemCount_2);
  add(upgradeConfigDef->upgradeItemId_3, upgradeConfigDef->upgradeItemCount_3);
  return entities;
}
