/*
 * Shows a cost against what is owned. `InitItem` looks up the child "OK" once, and `UpdateData`
 * then sets the numbers, the picture and this child each time the cell gets data.
 */
#include "ui/lists/DataWrapCostItem.h"

#include "core/basics/StringFormat.h"
#include "items/goods/ID.h"
#include "items/goods/ItemInfo.h"
#include "platform/base/Reflection.h"
#include "ui/parts/Utility.h"

REFLECT(DataWrapCostItem, DataWrapContentItem, m_DisableColor, m_EnableColor)

void DataWrapCostItem::InitItem()
{
  OK = Utility::FindGameObject(object(), "OK");
}

void DataWrapCostItem::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  endata = data.As<std::shared_ptr<EntityData>>();
  const auto icon = object()->Get<CustomIcon>();
  if (!endata || !icon) return;
  // Without item info nothing counts as owned, so a cost of 5 is formatted from 0 and 5.
  const int owned = endata->itemInfo ? endata->itemInfo->itemCount() : 0;
  icon->SetCountString(StringFormat::FormatFontColorStr(owned, endata->count, m_DisableColor, m_EnableColor));
  icon->SetSpriteName(ID::IIcon(endata->itemDefId), align_);
  // The child is optional, so a layout without it still works.
  if (OK) OK->SetActive(endata->bOk());
}
