#pragma once

#include "map/things/PutItem.h"

// A decoration of the flower shop, as the build shop offers it. Only for scripts.
class DecoPutItem : public PutItem {
 public:
  int MaxCount = 0;  // how many more may be placed
  const BuildingInfo::Row* buildingCfg = nullptr;

  std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const override;
  PutItemLayer layer() const override;
};
