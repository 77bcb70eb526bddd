#pragma once

#include "farm/TreeProxy.h"
#include "map/ThingCtrller.h"
#include "render/tk2dMixedSprite.h"

// A fruit tree to be put on the map.
class TreePutItem : public PutItem {
 public:
  std::shared_ptr<TreeInfo> treeInfo;

  std::shared_ptr<UtilityItem> Clone(const std::shared_ptr<UtilityItem>& dst) const override;
  int itemDefId() const override { return treeInfo ? treeInfo->config->fruiterId : 0; }
  std::string resName() const override { return treeInfo ? "26010000" : ""; }
  PutItemLayer layer() const override { return PutItemLayer::Building; }
  void MoveTo(const Grid& cell) override;
  Grid startGrid() const override { return treeInfo ? treeInfo->startGrid : Grid::Zero(); }
  Grid endGrid() const override { return startGrid(); }
};

// Shows how a fruit tree is.
class TreeCtrller : public ThingCtrller {
  REFLECTED
 public:
  Ref<tk2dMixedSprite> m_sprite;

  void SetItem(const PutItemPtr& item) override;
};
