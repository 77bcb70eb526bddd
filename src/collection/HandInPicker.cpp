/*
 * Keeps a chosen count within what ItemProxy says is owned and what is needed, and redraws the
 * label and both buttons after each tap. The owner calls Open, then reads count() when it hands
 * in; nothing is consumed here.
 */
#include "collection/HandInPicker.h"

#include <algorithm>

#include "engine/messages/Tell.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(HandInPicker, Component, submitDialogIconImg, submitCountTxt, addBtn, subBtn, OnAddBtnClick,
        OnSubBtnClick, OnMaskBtnClick)

int HandInPicker::Owned() const
{
  return ItemProxy::Instance()->GetItemCount(itemDefId_);
}

void HandInPicker::Open(int itemDefId, int needCount)
{
  itemDefId_ = itemDefId;
  needCount_ = needCount;
  // With 5 needed, owning 8 proposes 5, owning 5 proposes 4, and owning 1 proposes 0.
  count_ = Owned() > needCount ? needCount : std::max(Owned() - 1, 0);
  submitDialogIconImg->spriteName = ID::IIcon(itemDefId);
  object()->SetActive(true);
  Ui::ShowsNew(*object()->parent());  // the button beside it has opened it, and hands in from now on
  ShowCount();
}

void HandInPicker::ShowCount()
{
  submitCountTxt->SetText(std::to_string(count_));
  GameObjectExtends::SetButtonClickable(addBtn, count_ < std::min(Owned(), needCount_));
  GameObjectExtends::SetButtonClickable(subBtn, count_ > 1);
}

void HandInPicker::OnAddBtnClick()
{
  const int owned = Owned();
  if (count_ < std::min(owned, needCount_)) count_++;
  if (count_ == needCount_) Tell::Message("collection_hint_submitFull");
  if (count_ == owned) Tell::Message("collect_hint_last", {ID::ItemName(itemDefId_)});
  ShowCount();
}

void HandInPicker::OnSubBtnClick()
{
  // Taps cannot go below 1, but Open can leave 0, so the caller has to check count().
  if (count_ > 1) count_--;
  ShowCount();
}
