/*
 * Copies the item reference and reads its texts, which are empty when the item or its definition
 * is missing.
 */
#include "map/things/UtilityItem.h"

#include "config/TextOf.h"

std::shared_ptr<UtilityItem> UtilityItem::Clone(const std::shared_ptr<UtilityItem>& dst) const
{
  // A given `dst` is filled and returned itself, so a caller can choose the object to fill.
  const auto clone = dst ? dst : std::make_shared<UtilityItem>();
  clone->itemInfo = itemInfo;
  return clone;
}

std::string UtilityItem::name() const
{
  return itemInfo && itemInfo->itemDef ? TextOf(itemInfo->itemDef->name) : "";
}

std::string UtilityItem::description() const
{
  return itemInfo && itemInfo->itemDef ? TextOf(itemInfo->itemDef->description) : "";
}
