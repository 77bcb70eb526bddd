#pragma once

#include "core/grid/Grid.h"
#include "platform/base/Event.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/drag/UIDragDropItem.h"

// A tool in the mine's window. When it is released over the mine, it is used.
class MineConsumeItem : public UIDragDropItem {
  REFLECTED
 public:
  Ref<Sprite> Icon, Lock;
  Ref<Label> Num;
  Event<> onUsed;
  int ItemId = 0, ItemCount = 0;
  bool isUnlock = false;

  void InitItem(int index) { Index = index; }
  void RefreshUI();

 protected:
  void StartDragging() override;
  using UIDragDropItem::OnClone;
  void OnClone(UIDragDropItem* me, UIDragDropItem* clone) override;
  void OnDrag(Vec2 delta) override;
  void OnDragDropRelease(Object* surface) override;
  void OnDragDropEnd() override;

 private:
  void Tap(Object*);

  int Index = 0;
  std::optional<Grid> CurrentGrid;  // the cell under the finger
};
