/*
 * Drags a copy of a tool over the map and uses it once on its target tree. The copy takes the
 * target and the callbacks from the original, follows the finger and tests the points on its way.
 * It acts only on a withered tree and then ends the drag itself.
 */
#include "farm/TreeDragUIItem.h"

#include <algorithm>

#include "map/ground/MapStatus.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"

REFLECT(TreeDragUIItem, UIDragDropItem, OnDragStart, OnDrag)

void TreeDragUIItem::OnDragStart()
{
  UIDragDropItem::OnDragStart();
  OnStart();
  MapStatus::Instance()->EnterDrag();
}

void TreeDragUIItem::OnClone(UIDragDropItem* me, UIDragDropItem*)
{
  const auto* source = dynamic_cast<TreeDragUIItem*>(me);
  if (!source) return;
  target = source->target;
  OnHoverTree = source->OnHoverTree;
  OnMissed = source->OnMissed;
  finger_.Begin(touchPosition());
  object()->localPosition = Ui::ScreenToParent(touchPosition(), *object());
}

void TreeDragUIItem::OnDrag(Vec2 delta)
{
  UIDragDropItem::OnDrag(delta);
  if (!isClone() || !target) return;
  object()->localPosition = Ui::ScreenToParent(touchPosition(), *object());
  const auto isOnTree = [this](Vec2 point) { return FarmTouch::IsOnTree(*target, point); };
  const bool hasHit = std::ranges::any_of(finger_.Way(touchPosition()), isOnTree);
  if (!hasHit || target->GetStatus() != TreeInfo::TreeStatus::DieAway) return;
  // The target is cleared before the callback runs. OnDragDropEnd therefore knows that the tool
  // was used and doesn't report a miss.
  OnHoverTree(std::exchange(target, nullptr));
  SetEnabled(false);  // this ends the drag
}

void TreeDragUIItem::OnDragDropEnd()
{
  MapStatus::Instance()->LeaveDrag();
  if (isClone() && target) OnMissed();
}
