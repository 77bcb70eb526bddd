/*
 * Drives one color tween for a chosen thing, with colors and duration from UIAnimationHelper.
 * Awake prepares a swing between two colors and leaves it off; Play starts it and Stop ends it.
 */
#include "ui/tips/SelectedShineAnimation.h"

#include "platform/base/Reflection.h"
#include "ui/tips/UIAnimationHelper.h"

REFLECT(SelectedShineAnimation, Component, m_TweenColor)

void SelectedShineAnimation::Awake()
{
  // Uses the tween from the layout, then one on the object, and adds one otherwise, so the other
  // methods needn't check it.
  if (!m_TweenColor) m_TweenColor = object()->Get<TweenMultiColor>();
  if (!m_TweenColor) m_TweenColor = object()->Add<TweenMultiColor>();
  const auto* const settings = UIAnimationHelper::Instance();
  m_TweenColor->style = Tween::Style::PingPong;
  m_TweenColor->duration = settings->testDragTweenDuration();
  m_TweenColor->from = settings->testDragNormalColor();
  m_TweenColor->to = settings->testDragEndColor();
  m_TweenColor->SetEnabled(false);
}

void SelectedShineAnimation::Play()
{
  m_TweenColor->SetEnabled(true);
  m_TweenColor->Cache();
  m_TweenColor->ResetToBeginning();
  m_TweenColor->PlayForward();
}

void SelectedShineAnimation::Stop()
{
  m_TweenColor->SetEnabled(false);
  // Switching off leaves the color wherever the swing was, so the normal one is set.
  m_TweenColor->SetValue(UIAnimationHelper::Instance()->testDragNormalColor());
}

void SelectedShineAnimation::SetCanPut(bool canPut)
{
  const auto* const settings = UIAnimationHelper::Instance();
  // With both ends equal, the running tween shows a steady color.
  m_TweenColor->from = m_TweenColor->to =
      canPut ? settings->testDragNormalColor() : settings->testDragDisableColor();
}
