/*
 * Copies a decoration on offer together with its count and config row, and takes its layer from
 * that row, or None without one.
 */
#include "map/things/DecoPutItem.h"

std::shared_ptr<UtilityItem> DecoPutItem::Clone(const std::shared_ptr<UtilityItem>& dst) const
{
  const auto clone = CloneAs<DecoPutItem>(dst);
  clone->MaxCount = MaxCount;
  clone->buildingCfg = buildingCfg;
  return clone;
}

PutItemLayer DecoPutItem::layer() const
{
  return buildingCfg ? static_cast<PutItemLayer>(buildingCfg->layer) : PutItemLayer::None;
}
