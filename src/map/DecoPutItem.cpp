/*
 * Copies a decoration item with its limit and its config row, which also gives the layer.
 */
#include "map/DecoPutItem.h"

#include "config/data/Records.h"

std::shared_ptr<UtilityItem> DecoPutItem::Clone(const std::shared_ptr<UtilityItem>& dst) const
{
  // Without a target of this type a new one is made.
  auto clone = std::dynamic_pointer_cast<DecoPutItem>(dst);
  if (!clone) clone = std::make_shared<DecoPutItem>();
  PutItem::Clone(clone);
  clone->MaxCount = MaxCount;
  clone->buildingCfg = buildingCfg;
  return clone;
}

PutItemLayer DecoPutItem::layer() const
{
  return buildingCfg ? static_cast<PutItemLayer>(buildingCfg->layer) : PutItemLayer::None;
}
