#include "map/things/tk2dUITweenItemX.h"

#include <algorithm>

#include "core/news/Session.h"
#include "map/ground/MapStatus.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"

REFLECT(tk2dUITweenItemX, Component, CanScaleAnyway, onDownScale, tweenDuration, canButtonBeHeldDown,
        useOnReleaseInsteadOfOnUp, OPTIONAL(uiItem))

void tk2dUITweenItemX::OnEnable()
{
  if (!uiItem) uiItem = object()->Get<TouchItem>();
  if (uiItem) {
    uiItem->onDown += {this, &tk2dUITweenItemX::ButtonDown};
    if (canButtonBeHeldDown) ReleaseEvent() += {this, &tk2dUITweenItemX::ButtonUp};
  }
  internalTweenInProgress = false;
  tweenTimeElapsed = 0;
}

void tk2dUITweenItemX::OnDisable()
{
  if (std::exchange(isPressed_, false) || internalTweenInProgress) object()->localScale = onUpScale;
  if (!uiItem) return;
  uiItem->onDown -= {this, &tk2dUITweenItemX::ButtonDown};
  if (canButtonBeHeldDown) ReleaseEvent() -= {this, &tk2dUITweenItemX::ButtonUp};
}

// A change of size that is still running would turn the thing back, so let it end with the new size.
void tk2dUITweenItemX::UpdateOrient()
{
  onUpScale = tweenStartingScale = tweenTargetScale = object()->localScale;
}

Event<>& tk2dUITweenItemX::ReleaseEvent() const
{
  return useOnReleaseInsteadOfOnUp ? uiItem->onRelease : uiItem->onUp;
}

bool tk2dUITweenItemX::IsAllowed() const
{
  return (CanScaleAnyway || Session::Available()) && !MapStatus::Instance()->isOverUI;
}

void tk2dUITweenItemX::ButtonDown()
{
  if (!IsAllowed()) return;
  isPressed_ = true;
  if (tweenDuration > 0) object()->localScale = onUpScale;
  TweenTo(onUpScale * onDownScale);
  ButtonDownCallback();
}

void tk2dUITweenItemX::ButtonUp()
{
  // A thing that was pressed must get its full size back, even if it may not react any more.
  if (!std::exchange(isPressed_, false) && !IsAllowed()) return;
  TweenTo(onUpScale);
  ButtonUpCallback();
}

// When it is still changing its size, only start and end are set anew.
void tk2dUITweenItemX::TweenTo(Vec3 scale)
{
  if (tweenDuration <= 0) {
    object()->localScale = scale;
    return;
  }
  tweenTargetScale = scale;
  tweenStartingScale = object()->localScale;
  if (internalTweenInProgress) return;
  internalTweenInProgress = true;
  StartRoutine(ScaleTween());
}

Routine tk2dUITweenItemX::ScaleTween()
{
  for (tweenTimeElapsed = 0; tweenTimeElapsed < tweenDuration; tweenTimeElapsed += Clock::delta) {
    const float share = std::clamp(tweenTimeElapsed / tweenDuration, 0.0f, 1.0f);
    object()->localScale = tweenStartingScale + (tweenTargetScale - tweenStartingScale) * share;
    co_await Frame();
  }
  object()->localScale = tweenTargetScale;
  internalTweenInProgress = false;
  if (!canButtonBeHeldDown && tweenTargetScale != onUpScale) TweenTo(onUpScale);
}
