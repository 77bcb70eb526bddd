#pragma once

#include "farm/PlantProxy.h"
#include "map/ThingCtrller.h"
#include "render/tk2dMixedSprite.h"

// A crop to be put on its bed.
class FlowerPutItem : public PutItem {
 public:
  std::shared_ptr<PlantInfo> plantInfo;

  std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const override;
  int itemDefId() const override { return plantInfo ? plantInfo->cropConfig->seedId : 0; }
  std::string resName() const override;
  PutItemLayer layer() const override { return PutItemLayer::Building; }
  Grid startGrid() const override { return plantInfo ? plantInfo->startGrid : Grid::Zero(); }
  Grid endGrid() const override { return startGrid(); }
};

// What grows on a bed, as far as it has come.
class FlowerCtrller : public ThingCtrller {
  REFLECTED
 public:
  Ref<tk2dMixedSprite> m_sprite;

  void SetItem(const PutItemPtr& item) override;
  int priority() const override { return 15100; }

 private:
  Routine Grow();
};
