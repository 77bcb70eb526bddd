#include "ui/motion/TweenMultiColor.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/Widget.h"

REFLECT(TweenMultiColor, Tween, from, to)

void TweenMultiColor::Cache()
{
  mCached = true;
  shown.clear();
  for (const auto& widget : object()->GetInChildren<Widget>()) shown.emplace_back(widget);
  if (shown.empty()) shown = object()->GetInChildren<Renderer>();
}

void TweenMultiColor::SetValue(Color color)
{
  if (!mCached) Cache();
  m_CurrValue = color;
  for (const auto& renderer : shown) {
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
