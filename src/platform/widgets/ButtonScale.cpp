/*
 * Shrinks the object on a press and restores it on release with a scale tween, using `scale_` as
 * the resting size.
 */
#include "platform/widgets/ButtonScale.h"

#include <utility>

#include "platform/base/Reflection.h"
#include "platform/tween/ValueTween.h"

REFLECT(ButtonScale, Component, pressed, seconds, OnPress)

void ButtonScale::OnPress(bool isPressed)
{
  if (!enabled() || isPressed == isPressed_) return;
  const auto tween = ValueTween::Find(*object(), ValueTween::Kind::Scale);
  // While a tween runs, the current scale is only an in-between value, so the remembered one is
  // kept.
  if (isPressed && (!tween || !tween->isOn())) scale_ = object()->localScale.x;
  isPressed_ = isPressed;
  const float scale = isPressed ? scale_ * pressed : scale_;
  ValueTween::Begin(*object(), ValueTween::Kind::Scale, seconds, {scale, scale, 1, 0});
}

void ButtonScale::OnDisable()
{
  if (!std::exchange(isPressed_, false)) return;
  // A running tween would overwrite the scale set below.
  if (const auto tween = ValueTween::Find(*object(), ValueTween::Kind::Scale)) tween->SetEnabled(false);
  object()->localScale = {scale_, scale_, 1};
}
