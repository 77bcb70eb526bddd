/*
 * Fills one cell of a depot's list: the base class takes the data first, then the item's picture,
 * count and tip are set. Without an item or an icon the cell stays as the base left it.
 */
#include "building/StorageItem.h"

#include "items/goods/ID.h"
#include "items/goods/ItemInfo.h"
#include "platform/base/Reflection.h"
#include "ui/parts/CustomIcon.h"
#include "ui/tips/UITipHelper.h"

REFLECT(StorageItem, DataWrapContentItem)

void StorageItem::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  const auto item = data.As<ItemInfoPtr>();
  const auto icon = object()->Get<CustomIcon>();
  if (!item || !icon) return;
  icon->SetSpriteName(ID::IIcon(item->itemDefId));
  icon->SetCountString(std::to_string(item->itemCount()));
  icon->SetNeedBkground(true);
  UITipHelper::Instance()->SetItemTip(object(), item->itemDefId);
}
