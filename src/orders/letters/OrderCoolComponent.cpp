/*
 * Shows how long the chosen place still has to rest, and turns a paid click into the end of that
 * rest. UpdateOrderData keeps the order and joins the countdown of its place, whose ticks then
 * refresh the time and the price. BuyClick doesn't change the order itself: it stops the countdown
 * and passes the order on with an event.
 */
#include "orders/letters/OrderCoolComponent.h"

#include "config/TextOf.h"
#include "core/basics/ObjectUtility.h"
#include "core/news/Messenger.h"
#include "core/time/TimerWrap.h"
#include "engine/messages/Tell.h"
#include "orders/letters/OrderEvent.h"

OrderCoolComponent::OrderCoolComponent(const Ref<Object>& root)
    : me(root),
      Timer(ObjectUtility::FindComponent<Label>(root, "Timer")),
      Title(ObjectUtility::FindComponent<Label>(root, "Title")),
      Hint(ObjectUtility::FindComponent<Label>(root, "Hint")),
      BuyBtn(ObjectUtility::FindComponent<CustomButton>(root, "BuyBtn"))
{
  if (!BuyBtn) return;
  BuyBtn->successCallBack = {this, &OrderCoolComponent::BuyClick};
  BuyBtn->failCallBack = {this, &OrderCoolComponent::FailBuyClick};
}

void OrderCoolComponent::UpdateOrderData(const NormalOrderInfoPtr& order)
{
  mOrderData = order;
  const bool isResting = order && order->isCoolDown();
  if (me) me->SetActive(isResting);
  if (!isResting) return;
  if (Title) Title->SetText(TextOf("order_noavailable_title"));
  if (Hint) Hint->SetText(TextOf("order_noavailable_explain"));
  if (BuyBtn)
    BuyBtn->buttonState = order->isInSendingMsg ? CustomButton::HINT_STATE : CustomButton::HEALTH_STATE;
  // Listen to the countdown of this place. It is missing only when it has just ended.
  const std::string name = OrderEvent::GetOrderTimerName(order->position());
  if (TimerWrap::Instance()->HaveTimer(name)) {
    TimerWrap::Instance()->ListenToTimer(name, {this, &OrderCoolComponent::UpdateTimer}, {},
                                         order->SecondsToRest());
  }
}

void OrderCoolComponent::UpdateTimer(int, const std::string& strSecs, const Args& param)
{
  const auto order = Arg<NormalOrderInfoPtr>(param, 0);
  // A tick carries the order that was given to the countdown, and that may be a place chosen
  // earlier. Places are compared instead of objects, because a new order for the same place is a
  // new object.
  if (!order || !mOrderData || order->position() != mOrderData->position()) return;
  if (Timer) Timer->SetText(strSecs);
  if (BuyBtn) BuyBtn->ShowPriceOfWait(order->coolCost());
}

void OrderCoolComponent::BuyClick(Object*)
{
  if (!mOrderData) return;
  // Stop the countdown before the event, or it would run on under this place's name after the wait
  // is over.
  TimerWrap::Instance()->DestroyTimer(OrderEvent::GetOrderTimerName(mOrderData->position()));
  Messenger::Broadcast(OrderEvent::sSkipCoolDown, {mOrderData});
}

void OrderCoolComponent::FailBuyClick(Object*)
{
  if (mOrderData && mOrderData->isInSendingMsg) Tell::Message("order_hint_waitLoading");
}
