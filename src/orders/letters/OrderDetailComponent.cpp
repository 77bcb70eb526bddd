/*
 * Fills the lists for the chosen order and runs a bubble that points at one missing item.
 * UpdateOrderData first removes an old bubble, then fills the lists, and then walks through the
 * cells until PointAt has marked the first item of which there is too little. A click on that cell
 * ends the hint through a flag that OrderPanel keeps.
 */
#include "orders/letters/OrderDetailComponent.h"

#include "config/TextOf.h"
#include "core/basics/ObjectUtility.h"
#include "orders/letters/OrderPanel.h"
#include "platform/widgets/EventListener.h"
#include "ui/lists/DataWrapAwardItem.h"
#include "ui/tips/UIItemTooltipListener.h"

OrderDetailComponent::OrderDetailComponent(const Ref<Object>& root, const Ref<Object>& tips)
    : me(root),
      useTips(tips),
      WrapScrollViewCost(ObjectUtility::FindComponent<GridList>(root, "WrapScrollViewCost")),
      rewards_(ObjectUtility::FindComponent<GridList>(root, "Rewards")),
      OrderName(ObjectUtility::FindComponent<Label>(root, "OrderName"))
{
}

void OrderDetailComponent::UpdateOrderData(const NormalOrderInfoPtr& order)
{
  const bool isThere = order && !order->isCoolDown();
  if (me) me->SetActive(isThere);
  HideUseTips();
  if (!order || !WrapScrollViewCost) return;
  if (OrderName) OrderName->SetText(TextOf(order->orderConfig->title));
  if (rewards_) rewards_->SetDatas(DataWrapAwardItem::Datas(order->clientCompleteRewardEntitys()));
  WrapScrollViewCost->SetDatas(DataWrapAwardItem::Datas(order->needMaterialEntitys));
  UITipHelper::Instance()->HideTip(me, true, false);
  // Starting with true means that no bubble is wanted: the place is resting, or the hint was
  // already used.
  bool isShown = !isThere || OrderPanel::DisableOrderUseTips();
  for (size_t i = 0; i < order->needMaterialEntitys.size() && i < WrapScrollViewCost->childrensByOrder.size();
       i++) {
    const EntityData& material = order->needMaterialEntitys[i];
    const auto& cell = WrapScrollViewCost->childrensByOrder[i];
    UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Go, cell, material.itemDefId);
    // The cells may have served another order before. A listener left on one would let a click on
    // the wrong item end the hint.
    EventListener::Get(*cell)->onClick -= {this, &OrderDetailComponent::ShowOrderUseTips};
    // With 3 of 5 there, the bubble points here; with 5 of 5 the search goes on.
    if (isShown || material.currCount() >= material.count) continue;
    isShown = true;
    PointAt(cell);
  }
}

void OrderDetailComponent::PointAt(const Ref<Object>& cell)
{
  constexpr float above = 140, toArrow = 64, toWords = 98;
  EventListener::Get(*cell)->onClick += {this, &OrderDetailComponent::ShowOrderUseTips};
  if (!useTips) return;
  useTips->SetActive(true);
  useTips->SetPosition(cell->position());
  useTips->localPosition.y += above;
  const auto words = useTips->Find("Words"), arrow = useTips->Find("Arrow");
  if (!words || !arrow || !OrderName) return;
  // The words lie below the thing. If more things are there, the words take the place of the title.
  constexpr size_t nextRow = 2;
  const auto& cells = WrapScrollViewCost->childrensByOrder;
  const bool isBelow = cells.size() > nextRow && !cells[nextRow]->activeSelf();
  words->SetPosition(OrderName->object()->position());
  if (isBelow) words->localPosition.y = -above - toWords;
  // The bubble was raised by 140, so -140 is the height of the cell again. Below it, the arrow is
  // at -204 and the words at -238; otherwise the arrow is at -76.
  arrow->localPosition.y = -above + (isBelow ? -toArrow : toArrow);
  arrow->localScale.y = isBelow ? -1.0f : 1.0f;
  // The title makes room for the words, and HideUseTips brings it back.
  OrderName->object()->SetActive(isBelow);
}

void OrderDetailComponent::ShowOrderUseTips(Object* cell)
{
  EventListener::Get(*cell)->onClick -= {this, &OrderDetailComponent::ShowOrderUseTips};
  HideUseTips();
  OrderPanel::SetDisableOrderUseTips(true);
}

void OrderDetailComponent::HideUseTips()
{
  if (useTips) useTips->SetActive(false);
  if (OrderName) OrderName->object()->SetActive(true);
}
