/*
 * Holds the selected thing and lets the player set how many of it to give; a click broadcasts its
 * id and the number with `PutInItem`. `UpdateSelectItem` sets the range, and `ChangeValue` makes
 * the button follow the number.
 */
#include "social/LikeSelectPutIn.h"

#include <algorithm>

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "social/LikeEvent.h"

REFLECT(LikeSelectPutIn, Component, CustomNumEditer, OkBtn, CustomIcon)

void LikeSelectPutIn::Awake()
{
  mIns = this;
  CustomNumEditer->changeNotify = {this, &LikeSelectPutIn::ChangeValue};
  OkBtn->successCallBack = {this, &LikeSelectPutIn::ClickPutIn};
  OkBtn->SetBtnName(TextOf("like_button_putin"));
}

ItemInfoPtr LikeSelectPutIn::GetSelectItemInfo()
{
  return mIns ? mIns->selectItem : nullptr;
}

void LikeSelectPutIn::UpdateSelectItem(const ItemInfoPtr& select)
{
  // The same item keeps its chosen number. Null goes on, so that number, icon and button are
  // reset.
  if (select && select == selectItem) return;
  constexpr int most = 100, speed = 10;
  selectItem = select;
  // With 250 of a thing, the limit is 100 and the number starts at 1. Without a selection both are
  // 0, which blocks the button.
  const int max = select ? std::min(select->itemCount(), most) : 0, value = std::min(max, 1);
  CustomNumEditer->UpdateValue(value, 0, max, speed);
  CustomIcon->object()->SetActive(select != nullptr);
  if (select) CustomIcon->SetPicture(ID::IIcon(select->itemDefId));
  ChangeValue(value);
}

void LikeSelectPutIn::ChangeValue(int value)
{
  OkBtn->SetUsable(value > 0 ? "" : "like_choose");
}

void LikeSelectPutIn::ClickPutIn(Object*)
{
  if (selectItem) Messenger::Broadcast(LikeEvent::PutInItem, {selectItem->itemDefId, CustomNumEditer->Value});
}
