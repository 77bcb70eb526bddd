/*
 * Lets the player drag a tool from the window onto the mine. `RefreshUI` turns the item's index
 * into a tool, its count and its lock. During a drag `OnDrag` notes the cell under the finger, and
 * `OnDragDropEnd` raises `onUsed` if that cell belongs to the mine. The count isn't lowered here;
 * that is left to others.
 */
#include "production/mine/MineConsumeItem.h"

#include "config/TextOf.h"
#include "core/grid/MapMath.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapStatus.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Guard.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Ui.h"
#include "production/mine/MineProxy.h"
#include "render/SpriteX.h"
#include "ui/drag/DragHint.h"
#include "ui/tips/UITipHelper.h"

REFLECT(MineConsumeItem, UIDragDropItem, Icon, Lock, Num, onUsed, OnDrag)

void MineConsumeItem::RefreshUI()
{
  const auto mine = MineProxy::Automatic()->InfoData;
  const auto* row = mine ? mine->MineCfg() : nullptr;
  // Tools and levels are parallel lists, so the shorter one sets the limit. With 4 tools and 3
  // levels, index 3 counts as not there and is shown locked, without a number.
  const bool isThere =
      row && Index < static_cast<int>(std::min(row->mineIds.size(), row->unlockLevels.size()));
  ItemId = isThere ? row->mineIds[Index] : 0;
  ItemCount = isThere ? ItemProxy::Automatic()->GetItemCount(ItemId) : 0;
  isUnlock = isThere && UserDataManager::Automatic()->UserLevel() >= row->unlockLevels[Index];
  // The count plays no part: an open tool of which the player has none still reacts, so that a tap
  // can tell where to get it.
  interactable = isUnlock;
  Num->SetText(isThere ? std::to_string(ItemCount) : "");
  Lock->object()->SetActive(!isUnlock);
  SpriteX::SetGray(Icon, !isUnlock);
  if (!isThere) return;
  Icon->spriteName = ID::IIcon(ItemId);
  UITipHelper::checkUnlock = true;
  UITipHelper::Instance()->SetItemTip(object(), ItemId);
  EventListener::Get(*object())->onClick.AddOnce({this, &MineConsumeItem::Tap});
}

void MineConsumeItem::Tap(Object*)
{
  if (!interactable) return;
  // Some players open the mine late, so this isn't only for beginners.
  if (ItemCount > 0) return DragHint::Show("mine_hint_drag", object().get());
  const auto tool = ItemProxy::Automatic()->GetItemInfo(ItemId);
  const std::string source = tool && tool->itemDef ? TextOf(tool->itemDef->source) : "";
  DragHint::Show(TextOf("collect_hint_missing", {ID::ItemName(ItemId), source}), object().get());
}

void MineConsumeItem::StartDragging()
{
  if (!interactable) return;
  MapStatus::Instance()->EnterDrag();
  UIDragDropItem::StartDragging();
}

void MineConsumeItem::OnClone(UIDragDropItem* me, UIDragDropItem*)
{
  Num->object()->SetActive(false);  // also the plate behind it
  object()->localPosition = Ui::ScreenToParent(touchPosition(), *object());
}

void MineConsumeItem::OnDrag(Vec2 delta)
{
  if (!interactable) return;
  UIDragDropItem::OnDrag(delta);
  CurrentGrid = MapMath::ScreenPosToGrid(touchPosition());
}

void MineConsumeItem::OnDragDropRelease(Object* surface)
{
  // Cleared before the base method runs, so that `OnDragDropEnd` finds no cell and doesn't use the
  // tool.
  if (!surface) CurrentGrid.reset();  // the drag was ended, and the player hasn't released the tool
  UIDragDropItem::OnDragDropRelease(surface);
}

void MineConsumeItem::OnDragDropEnd()
{
  // Matches `EnterDrag` in `StartDragging`. It stands before the checks, so the map leaves the
  // drag even when the tool is dropped beside the mine.
  MapStatus::Instance()->LeaveDrag();
  const auto mine = MineProxy::Instance()->InfoData;
  const auto building = mine ? mine->BuildngInfo : nullptr;
  if (building && CurrentGrid && building->ContainsGrid(*CurrentGrid)) onUsed();
}
