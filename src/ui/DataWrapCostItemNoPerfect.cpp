#include "ui/DataWrapCostItemNoPerfect.h"

#include "platform/base/Reflection.h"
#include "ui/UITipHelper.h"

REFLECT(DataWrapCostItemNoPerfect, DataWrapCostItem)

DataWrapCostItemNoPerfect::DataWrapCostItemNoPerfect()
{
  m_EnableColor = "4E432F";
  align = CustomIconSimpleAlign::None;
}

void DataWrapCostItemNoPerfect::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapCostItem::UpdateData(data, go, index, realIndex);
  if (endata) UITipHelper::Instance()->SetItemTip(object(), endata->itemDefId);
}
