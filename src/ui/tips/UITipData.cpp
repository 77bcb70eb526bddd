/*
 * Decides when an open tip closes. ListenToHover notes whether a finger is on the tip. Lifting it
 * goes through UITipHelper::HideTip, which calls StartCloseTimer for a tip that may stay, and
 * OnTimer then asks the helper to remove the tip at once.
 */
#include "ui/tips/UITipData.h"

#include "platform/input/Collider.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Widget.h"
#include "ui/tips/UITipHelper.h"

void UITipData::StartCloseTimer()
{
  constexpr float delay = 1.5f;
  EndCloseTimer();
  // The timer gets only a weak pointer, because a shared one stored in timer_ would keep this tip
  // alive in a circle.
  timer_ = [tip = weak_from_this()](int firecount, const Args& param) {
    if (const auto held = tip.lock()) held->OnTimer(firecount, param);
  };
  Heartbeat::HeartBeat::Instance()->RegistFunByTime(delay, 1, timer_);
}

void UITipData::EndCloseTimer()
{
  if (timer_) Heartbeat::HeartBeat::Instance()->Cancel(timer_);
  timer_ = {};
}

void UITipData::OnTimer(int, const Args&)
{
  // If the time ends while a finger is down, nothing happens; lifting the finger starts a new
  // wait.
  if (TimeoutClose && !bHoverTip) UITipHelper::Instance()->HideTip(BindTarget, true, true);
}

void UITipData::ListenToHover()
{
  const auto widget = TipObject ? TipObject->Get<Widget>() : Ref<Widget>();
  if (!widget) return;
  if (!TipObject->Get<Collider>()) TipObject->Add<Collider>();
  widget->fitCollider = true;
  const auto onPress = [tip = weak_from_this()](Object*, bool isPressed) {
    const auto held = tip.lock();
    if (!held || !held->TipObject) return;
    held->bHoverTip = isPressed;
    if (!isPressed) UITipHelper::Instance()->HideTip(held->BindTarget, false, true);
  };
  for (const auto& collider : TipObject->GetInChildren<Collider>())
    EventListener::Get(*collider->object())->onPress += onPress;
}

void UITipData::DestroyMe()
{
  EndCloseTimer();
  if (TipObject) TipObject->Destroy();
  TipObject = {};
}
