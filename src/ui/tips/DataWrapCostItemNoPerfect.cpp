/*
 * Extends the cell's update with a tip. The base class runs first, and then endata decides: with
 * an item the cell gets that item's tip, without one an existing tip gets the id 0, as the cell
 * may have shown an item before.
 */
#include "ui/tips/DataWrapCostItemNoPerfect.h"

#include "platform/base/Reflection.h"
#include "ui/tips/TipsBehaviour.h"
#include "ui/tips/UIItemTooltipListener.h"
#include "ui/tips/UITipHelper.h"

REFLECT(DataWrapCostItemNoPerfect, DataWrapCostItem)

DataWrapCostItemNoPerfect::DataWrapCostItemNoPerfect()
{
  m_EnableColor = "4E432F";
  align_ = CustomIconSimpleAlign::None;
}

void DataWrapCostItemNoPerfect::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapCostItem::UpdateData(data, go, index, realIndex);
  if (const auto layoutTip = object()->Get<TipsBehaviour>()) layoutTip->Destroy();
  if (endata) {
    UITipHelper::Instance()->SetItemTip(object(), endata->itemDefId);
  } else if (const auto tip = object()->Get<UIItemTooltipListener>()) {
    tip->itemId = 0;  // remove the tip of the old item
  }
}
