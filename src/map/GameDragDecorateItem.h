#pragma once

// Not built yet: the thing itself under the finger, that snaps to the cells. Until then its icon is dragged.

#include "map/PutItem.h"
#include "ui/UIDragDropItem.h"

// An icon that is dragged out of a list to paint on the map.
class GameDragDecorateItem : public UIDragDropItem {
  REFLECTED
 public:
  PutItemPtr Item;
  Delegate<void(const Ref<Object>& icon, const PutItemPtr& item)> OnDragBegin;
  Delegate<void(GameDragDecorateItem* icon, const PutItemPtr& item)> OnDragOut;  // once
  Delegate<void(GameDragDecorateItem* icon, Vec2 touch, const PutItemPtr& item)> OnDragDecorate;
  Delegate<void(GameDragDecorateItem* icon, Object* surface, const PutItemPtr& item)> OnDropRelease;
  bool CanCameraFollow = true, CanFollowGridMovement = true;

 protected:
  void OnClone(UIDragDropItem* me, UIDragDropItem* clone) override;
  void OnDragDropStart() override;
  void OnDrag(Vec2 delta) override;
  void OnDragDropRelease(Object* surface) override;

 private:
  bool IsOutOfContainer() const;

  bool isOutOfBounds = false;
};
