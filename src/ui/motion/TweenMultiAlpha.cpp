/*
 * Gives one alpha to a list of widgets or renderers. The list is built by the first SetValue and
 * reused until Cache is called again.
 */
#include "ui/motion/TweenMultiAlpha.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/Widget.h"

REFLECT(TweenMultiAlpha, Tween, from, to)

void TweenMultiAlpha::Cache()
{
  mCached = true;
  shown_.clear();
  for (const auto& widget : object()->GetInChildren<Widget>()) shown_.emplace_back(widget);
  if (shown_.empty()) shown_ = object()->GetInChildren<Renderer>();
  // The first entry stands for all as the current value, even if others differ.
  if (!shown_.empty()) m_CurrValue = shown_[0]->color.a;
}

void TweenMultiAlpha::SetValue(float alpha)
{
  if (!mCached) Cache();
  m_CurrValue = alpha;
  for (const auto& renderer : shown_) {
    if (renderer) renderer->color.a = alpha;
  }
}

void TweenMultiAlpha::OnUpdate(float factor, bool)
{
  // Limited, so that an overshooting curve cannot push the alpha past its ends.
  SetValue(from + (to - from) * std::clamp(factor, 0.0f, 1.0f));
}

Ref<TweenMultiAlpha> TweenMultiAlpha::Begin(Object& go, float duration, float alpha, float fromAlpha)
{
  const auto tween = Tween::Begin<TweenMultiAlpha>(go, duration);
  tween->from = fromAlpha;
  tween->to = alpha;
  tween->RunOrJump();
  return tween;
}
