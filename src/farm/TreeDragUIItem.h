#pragma once

#include "farm/FarmTouch.h"
#include "farm/TreeProxy.h"
#include "ui/drag/UIDragDropItem.h"

// A tool for one tree. It works once when it is dragged onto the tree.
class TreeDragUIItem : public UIDragDropItem {
  REFLECTED
 public:
  TreeInfoPtr target;
  Delegate<void()> OnStart;
  Delegate<void(const TreeInfoPtr& tree)> OnHoverTree;
  Delegate<void()> OnMissed;  // it was released beside the tree

 protected:
  void OnDragStart() override;
  void OnDrag(Vec2 delta) override;
  void OnClone(UIDragDropItem* me, UIDragDropItem* clone) override;
  void OnDragDropEnd() override;

 private:
  FarmTouch finger_;
};
