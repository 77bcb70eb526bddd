/*
 * Takes a seed or similar icon out of its list and reports the drag through delegates that the
 * owner of the list sets. The copy under the finger does the work: OnClone gives it the delegates
 * and its own Item, and OnDrag raises isOutOfBounds once the finger leaves the panel's clip
 * rectangle. Before that, neither painting nor a release is reported.
 */
#include "farm/GameDragDecorateItem.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/DragScroll.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Ui.h"

REFLECT(GameDragDecorateItem, UIDragDropItem, OnDrag)

void GameDragDecorateItem::OnClone(UIDragDropItem* me, UIDragDropItem*)
{
  const auto* icon = dynamic_cast<GameDragDecorateItem*>(me);
  if (!icon) return;
  OnDragBegin = icon->OnDragBegin;
  OnDragOut = icon->OnDragOut;
  OnDragDecorate = icon->OnDragDecorate;
  OnDropRelease = icon->OnDropRelease;
  if (icon->Item) Item = std::dynamic_pointer_cast<PutItem>(icon->Item->Clone({}));
}

void GameDragDecorateItem::OnDragDropStart()
{
  UIDragDropItem::OnDragDropStart();
  isOutOfBounds = false;
  OnDragBegin(object(), Item);
}

void GameDragDecorateItem::OnDrag(Vec2 delta)
{
  UIDragDropItem::OnDrag(delta);
  if (!isClone()) return;  // a locked icon gets no copy and stays in its list
  if (!isOutOfBounds && IsOutOfContainer()) {
    isOutOfBounds = true;
    OnDragOut(this, Item);
  }
  if (isOutOfBounds) OnDragDecorate(this, touchPosition(), Item);
}

void GameDragDecorateItem::OnDragDropRelease(Object* surface)
{
  // The base call may destroy this icon. The Ref then turns empty, and neither the flag nor the
  // Item is read.
  const Ref<GameDragDecorateItem> self = this;
  UIDragDropItem::OnDragDropRelease(surface);
  if (self && isOutOfBounds) OnDropRelease(this, surface, Item);
}

// Whether the finger has left the list. Always true for an icon without a list.
bool GameDragDecorateItem::IsOutOfContainer() const
{
  const auto link = object()->Get<DragScroll>();
  const auto panel = link && link->scrollView ? link->scrollView->panel() : Ref<Panel>();
  if (!panel) return true;
  const Vec3 finger = Ui::ScreenToLocal(touchPosition(), *panel->object());
  return !panel->clipRect().Contains(finger.xy());
}
