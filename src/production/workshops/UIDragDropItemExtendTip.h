#pragma once

#include "ui/drag/UIDragDropItem.h"

// Something that is dragged out of a window over the map. It reports where it was released. Meanwhile the map
// ignores taps.
class UIDragDropItemExtendTip : public UIDragDropItem {
  REFLECTED
 public:
  using DragDropCallBack = Delegate<void(UIDragDropItemExtendTip* item, Object* object, bool isOnContainer)>;
  using CloneCallBack = Delegate<void(UIDragDropItem* source, UIDragDropItem* clone)>;

  Ref<Object> TipPrefab;

  void OnDestroyByClickOtherUI() override;
  void SetOnDragDropCallBack(DragDropCallBack action) { OnDragDropCallBack = std::move(action); }
  void SetOnCloneCallBack(CloneCallBack action) { OnCloneCallBack = std::move(action); }

 protected:
  void OnDragDropStart() override;
  void OnDragDropRelease(Object* surface) override;
  using UIDragDropItem::OnClone;
  void OnClone(UIDragDropItem* me, UIDragDropItem* clone) override;

 private:
  DragDropCallBack OnDragDropCallBack;  // each copy has its own
  CloneCallBack OnCloneCallBack;
};
