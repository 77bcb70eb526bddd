#pragma once

#include "farm/TreeProxy.h"
#include "map/ThingCtrller.h"
#include "render/tk2dMixedSprite.h"

// A fruit tree to be put on the map.
class TreePutItem : public PutItem {
 public:
  std::shared_ptr<TreeInfo> treeInfo;

  int itemDefId() const override { return treeInfo->config->fruiterId; }
  std::string resName() const override { return "26010000"; }
  PutItemLayer layer() const override { return PutItemLayer::Building; }
  Grid startGrid() const override { return treeInfo->startGrid; }
  Grid endGrid() const override { return treeInfo->startGrid; }
};

// Shows how a fruit tree is.
class TreeCtrller : public ThingCtrller {
  REFLECTED
 public:
  Ref<tk2dMixedSprite> m_sprite;

  void SetItem(const PutItemPtr& item) override;
};
