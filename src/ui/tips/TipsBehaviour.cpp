/*
 * Passes the object, kind and offset from the layout to UITipHelper, along with the item given at
 * run time.
 */
#include "ui/tips/TipsBehaviour.h"

#include "platform/base/Reflection.h"

REFLECT(TipsBehaviour, Component, go, tipType, offset)

void TipsBehaviour::Set(int itemdefid)
{
  UITipHelper::Instance()->SetItemTip(tipType, go, itemdefid, offset);
}
