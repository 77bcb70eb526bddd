/*
 * Moves a factor between 0 and 1 and hands the eased value to OnUpdate, which the subclass
 * implements. A start from code goes through Rewind, then the subclass's values, then RunOrJump.
 * After that Update waits for the delay, steps the factor, and loops, turns round or ends.
 */
#include "platform/tween/Tween.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"

REFLECT(Tween, Component, duration, delay, style, easing, curve, onFinished, PlayForward, PlayReverse,
        ResetToBeginning)

void Tween::PlayForward()
{
  isForward_ = true;
  SetEnabled(true);
}

void Tween::PlayReverse()
{
  isForward_ = false;
  SetEnabled(true);
}

void Tween::ResetToBeginning()
{
  waited_ = 0;
  factor_ = isForward_ ? 0 : 1;
  Sample(factor_, false);
}

void Tween::Sample(float factor, bool finished)
{
  float value = std::clamp(factor, 0.0f, 1.0f);
  if (easing == Easing::EaseInOut) {
    constexpr float circle = 2 * std::numbers::pi_v<float>;
    // Slow at both ends, while 0, 0.5 and 1 keep their places. For example, 0.25 becomes about
    // 0.09.
    value -= std::sin(value * circle) / circle;
  }
  if (!curve.empty()) value = curve.At(value);
  OnUpdate(value, finished);
}

void Tween::Rewind(float newDuration)
{
  duration = newDuration;
  delay = 0;
  style = Style::Once;
  isForward_ = true;
  factor_ = 0;
  waited_ = 0;
}

void Tween::RunOrJump()
{
  if (duration > 0) {
    SetEnabled(true);
    return;
  }
  // This path doesn't call onFinished itself.
  factor_ = 1;
  Sample(1, true);
  SetEnabled(false);
}

void Tween::OnEnable()
{
  waited_ = 0;
}

void Tween::Update()
{
  if (waited_ < delay) {
    waited_ += Clock::delta;
    if (waited_ < delay) return;
  }
  const float step = duration > 0 ? Clock::delta / duration : 1;
  factor_ += isForward_ ? step : -step;
  if (style == Style::Loop) {
    // Works in both directions: 1.2 becomes 0.2, and -0.2 becomes 0.8.
    factor_ -= std::floor(factor_);
  } else if (style == Style::PingPong && (factor_ > 1 || factor_ < 0)) {
    // Turns round and mirrors what went too far: 1.2 becomes 0.8 going down, -0.2 becomes 0.2
    // going up.
    isForward_ = factor_ < 0;
    factor_ = std::clamp(factor_ > 1 ? 2 - factor_ : -factor_, 0.0f, 1.0f);
  }
  const bool isOver = style == Style::Once && (isForward_ ? factor_ >= 1 : factor_ <= 0);
  factor_ = std::clamp(factor_, 0.0f, 1.0f);
  Sample(factor_, isOver);
  if (!isOver) return;
  // Switched off before the event, so a handler can start the tween again and it stays on.
  SetEnabled(false);
  onFinished();
}
