/*
 * Fills the cell as the base class does, then sets the item's tip if there is an entity to
 * describe.
 */
#include "social/MailThingDataWrap.h"

#include "platform/base/Reflection.h"
#include "ui/tips/UITipHelper.h"

REFLECT(MailThingDataWrap, DataWrapAwardItem)

void MailThingDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapAwardItem::UpdateData(data, go, index, realIndex);
  if (endata) UITipHelper::Instance()->SetItemTip(object(), endata->itemDefId);
}
