/*
 * Shows a cost as its base does, then brings the item's tip in line with the new data, since a
 * cell is reused.
 */
#include "ui/DataWrapCostItemNoPerfect.h"

#include "platform/base/Reflection.h"
#include "ui/TipsBehaviour.h"
#include "ui/UIItemTooltipListener.h"
#include "ui/UITipHelper.h"

REFLECT(DataWrapCostItemNoPerfect, DataWrapCostItem)

DataWrapCostItemNoPerfect::DataWrapCostItemNoPerfect()
{
  m_EnableColor = "4E432F";
  align = CustomIconSimpleAlign::None;
}

void DataWrapCostItemNoPerfect::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  // Comes first, so that `endata` is tested below only after the base has run.
  DataWrapCostItem::UpdateData(data, go, index, realIndex);
  if (const auto layoutTip = object()->Get<TipsBehaviour>()) layoutTip->Destroy();
  if (endata) {
    UITipHelper::Instance()->SetItemTip(object(), endata->itemDefId);
  } else if (const auto tip = object()->Get<UIItemTooltipListener>()) {
    // The listener itself stays on the cell.
    tip->itemId = 0;  // remove the tip of the old item
  }
}
