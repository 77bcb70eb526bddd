/*
 * Finds the JSON behind a value for `CopyDataStructure`, and turns maps, texts and building steps
 * into lists of ids with counts.
 */
#include "core/DataUtility.h"

#include "platform/base/Json.h"

const Json* DataUtility::Source(const Value& source)
{
  if (source.Is<std::shared_ptr<Json>>()) return source.As<std::shared_ptr<Json>>().get();
  if (!source.Is<std::string>()) return nullptr;
  // The next text overwrites it, so the returned pointer is good only until then.
  static Json parsed;  // read at once by the caller
  auto json = Json::Parse(source.As<std::string>());
  if (!json) throw RecordJson::Error("a reply's text isn't JSON");
  parsed = std::move(*json);
  return &parsed;
}

EntityList DataUtility::ConvertToEntityList(const OrderedMap<std::string, int32_t>& dicEntity)
{
  EntityList entities;
  for (const auto& [id, count] : dicEntity) entities.emplace_back(id, count);
  return entities;
}

EntityList DataUtility::ConvertToEntityList(const std::string& dicEntity)
{
  if (dicEntity.empty()) return {};
  // A text is either parsed or refused with an exception, so the pointer is never null here.
  return ConvertToEntityList(*CopyDataStructure<OrderedMap<std::string, int32_t>>(dicEntity));
}

EntityList DataUtility::ConvertToEntityList(const Vd_building_upgradeConfig* upgradeConfigDef)
{
  EntityList entities;
  if (!upgradeConfigDef) return entities;
  const auto add = [&](const std::string& id, int count) {
    // An empty id or "-1" marks a place without an item, so the list may have fewer than three
    // entries.
    if (!id.empty() && id != "-1") entities.emplace_back(id, count);
  };
  add(upgradeConfigDef->upgradeItemId_1, upgradeConfigDef->upgradeItemCount_1);
  add(upgradeConfigDef->upgradeItemId_2, upgradeConfigDef->upgradeItemCount_2);
  add(upgradeConfigDef->upgradeItemId_3, upgradeConfigDef->upgradeItemCount_3);
  return entities;
}
