/*
 * Turns presses on two arrows into moves through a list whose length the derived class supplies. A
 * press moves one step at once and sets the time from which `Update` goes on by the quick step,
 * until a release, the finger leaving or a disabled arrow clears it. Each move ends in `Refresh`,
 * which clamps the index, grays the arrows and calls `OnSelected`.
 */
#include "ui/dialogs/ArrowSelector.h"

#include <algorithm>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(ArrowSelector, Component, m_BtnMinus, m_BtnAdd, OPTIONAL(m_ColliderMinus, m_ColliderAdd))

void ArrowSelector::Awake()
{
  Listen(Minus());
  Listen(Add());
}

void ArrowSelector::Listen(Arrow arrow)
{
  if (!arrow.button) return;
  if (!arrow.collider) arrow.collider = arrow.button->object()->Get<Collider>();
  // `Arrow` holds references into this object, so the listeners keep only the direction and build
  // it anew when called.
  const bool isMinus = arrow.direction < 0;
  arrow.button->onPress = {
      this, [this, isMinus](Object*, bool isPressed) { OnPress(isMinus ? Minus() : Add(), isPressed); }};
  arrow.button->onHover = {this, [this, isMinus](Object*, bool isOver) {
                             if (!isOver) (isMinus ? Minus() : Add()).longPressTime = -1;
                           }};
}

void ArrowSelector::OnPress(Arrow arrow, bool isPressed)
{
  arrow.longPressTime = isPressed ? Clock::realTime + m_LongPressDelay : -1;
  if (isPressed) Refresh(m_CurrIdx + arrow.direction * steps_.idxStep, steps_);
}

void ArrowSelector::Update()
{
  Hurry(Minus());
  Hurry(Add());
}

void ArrowSelector::Hurry(Arrow arrow)
{
  if (arrow.longPressTime < 0 || Clock::realTime < arrow.longPressTime) return;
  if (arrow.collider && !arrow.collider->enabled()) {
    arrow.longPressTime = -1;
  } else {
    Refresh(m_CurrIdx + arrow.direction * steps_.quickIdxStep, steps_);
  }
}

void ArrowSelector::EndLongPresses()
{
  m_BtnMinusLongPressTime = m_BtnAddLongPressTime = -1;
}

void ArrowSelector::Refresh(int idx, const Steps& steps)
{
  const Steps own = steps;  // a copy, as the argument may be `steps_` itself
  steps_ = own;
  const int count = Count();
  // An empty list gives -1, so `OnSelected` must cope with that. With 5 entries, a quick step of 3
  // from 3 ends at 4.
  m_CurrIdx = count > 0 ? std::clamp(idx, 0, count - 1) : -1;
  const auto whyNot = [&](bool isAtEnd, const std::string& reason) {
    return !own.autoDisableArrow || !isAtEnd ? "" : count == 0 ? "common_hint_choose" : reason;
  };
  SetUsable(Minus(), whyNot(m_CurrIdx < 1, "selector_end"));
  SetUsable(Add(), whyNot(m_CurrIdx >= count - 1, own.whyNoMore.empty() ? "selector_end" : own.whyNoMore));
  OnSelected(m_CurrIdx);
}

void ArrowSelector::SetUsable(Arrow arrow, const std::string& whyNot)
{
  if (arrow.button) GameObjectExtends::SetUsable(arrow.button->object(), whyNot);
  if (!whyNot.empty()) arrow.longPressTime = -1;
}
