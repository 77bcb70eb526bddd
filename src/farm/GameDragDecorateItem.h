#pragma once

#include "map/things/PutItem.h"
#include "ui/drag/UIDragDropItem.h"

// An icon that is dragged out of a list to paint on the map, for example seeds. It follows the finger and
// reports each step.
class GameDragDecorateItem : public UIDragDropItem {
  REFLECTED
 public:
  PutItemPtr Item;
  Delegate<void(const Ref<Object>& icon, const PutItemPtr& item)> OnDragBegin;
  Delegate<void(GameDragDecorateItem* icon, const PutItemPtr& item)> OnDragOut;  // called once for each drag
  Delegate<void(GameDragDecorateItem* icon, Vec2 touch, const PutItemPtr& item)> OnDragDecorate;
  Delegate<void(GameDragDecorateItem* icon, Object* surface, const PutItemPtr& item)> OnDropRelease;

 protected:
  void OnClone(UIDragDropItem* me, UIDragDropItem* clone) override;
  void OnDragDropStart() override;
  void OnDrag(Vec2 delta) override;
  void OnDragDropRelease(Object* surface) override;

 private:
  bool IsOutOfContainer() const;

  bool isOutOfBounds = false;
};
