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
      rewards(ObjectUtility::FindComponent<GridList>(root, "Rewards")),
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
  if (rewards) rewards->SetDatas(DataWrapAwardItem::Datas(order->clientCompleteRewardEntitys()));
  WrapScrollViewCost->SetDatas(DataWrapAwardItem::Datas(order->needMaterialEntitys));
  UITipHelper::Instance()->HideTip(me, true, false);
  bool isShown = !isThere || OrderPanel::DisableOrderUseTips();
  for (size_t i = 0; i < order->needMaterialEntitys.size() && i < WrapScrollViewCost->childrensByOrder.size();
       i++) {
    const EntityData& material = order->needMaterialEntitys[i];
    const auto& cell = WrapScrollViewCost->childrensByOrder[i];
    UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Go, cell, material.itemDefId);
    EventListener::Get(*cell)->onClick -= {this, &OrderDetailComponent::ShowOrderUseTips};
    if (isShown || material.currCount() >= material.count) continue;
    isShown = true;
    PointAt(cell);
  }
}

void OrderDetailComponent::PointAt(const Ref<Object>& cell)
{
  constexpr float above = 140;
  EventListener::Get(*cell)->onClick += {this, &OrderDetailComponent::ShowOrderUseTips};
  if (!useTips) return;
  useTips->SetActive(true);
  useTips->SetPosition(cell->position());
  useTips->localPosition.y += above;
  // The words take the place of the title, as they would cover other things anywhere else.
  const auto words = useTips->Find("Words");
  if (!words || !OrderName) return;
  words->SetPosition(OrderName->object()->position());
  OrderName->object()->SetActive(false);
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
