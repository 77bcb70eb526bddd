/*
 * Gives one colour to the widgets, or to the renderers if there are none, through a list that the
 * first SetValue builds and later calls reuse.
 */
#include "ui/motion/TweenMultiColor.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/Widget.h"

REFLECT(TweenMultiColor, Tween, from, to)

void TweenMultiColor::Cache()
{
  mCached = true;
  shown_.clear();
  for (const auto& widget : object()->GetInChildren<Widget>()) shown_.emplace_back(widget);
  if (shown_.empty()) shown_ = object()->GetInChildren<Renderer>();
}

void TweenMultiColor::SetValue(Color color)
{
  if (!mCached) Cache();
  m_CurrValue = color;
  for (const auto& renderer : shown_) {
    // The whole colour is assigned, alpha included, so tints that differed before become equal.
    if (renderer) renderer->color = color;
  }
}

void TweenMultiColor::OnUpdate(float factor, bool)
{
  SetValue(Color::Lerp(from, to, factor));
}

Ref<TweenMultiColor> TweenMultiColor::Begin(Object& go, float duration, Color color)
{
  const auto tween = Tween::Begin<TweenMultiColor>(go, duration);
  tween->from = tween->value();
  tween->to = color;
  tween->RunOrJump();
  return tween;
}
