/*
 * Keeps a value from 0 to 1 and shows it with a foreground, a thumb or both. `FollowFinger` turns
 * a touch into a value, as the reverse of how `Show` places the thumb. Touches and other code both
 * use `SetValue`, which calls `onChange` only if the limited value differs from the last one.
 */
#include "platform/widgets/ProgressBar.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Ui.h"

REFLECT(ProgressBar, Component, draggable, isVertical, length, onChange, onDragFinished,
        (value, PROPERTY(value, SetValue)), OnPress, OnDrag, OnDragEnd, OPTIONAL(foreground, thumb))

void ProgressBar::Awake()
{
  // The width in the layout stands for the value 1, so it must be read before `Show` changes it.
  if (foreground) fullWidth_ = foreground->width;
  Show();
}

void ProgressBar::SetValue(float value)
{
  const float held = std::clamp(value, 0.0f, 1.0f);
  if (held == value_) return Show();
  value_ = held;
  Show();
  onChange();
}

void ProgressBar::Show()
{
  if (foreground && fullWidth_ > 0) {
    if (foreground->type == Sprite::Type::Filled) {
      foreground->fillAmount = value_;
    } else {
      // A bar with borders must be at least as wide as its two ends.
      const ImagePtr image = foreground->shownImage();
      const int ends = image ? static_cast<int>(image->border.x + image->border.z) : 0;
      const int width = static_cast<int>(std::lround(static_cast<float>(fullWidth_) * value_));
      // With a full width of 200, a value of 0.25 gives 50, but 60 if both ends need 30.
      foreground->width = std::max(width, ends);
      foreground->SetEnabled(value_ > 0);
    }
  }
  if (!thumb) return;
  // With a way of 300, the value 0.25 puts the thumb at -75, or at 75 in a vertical bar, where 0
  // is at the top.
  const float way = static_cast<float>(length > 0 ? length : fullWidth_);
  (isVertical ? thumb->localPosition.y : thumb->localPosition.x) =
      way * (isVertical ? 0.5f - value_ : value_ - 0.5f);
}

void ProgressBar::OnPress(bool isPressed)
{
  if (draggable && isPressed) FollowFinger();
}

void ProgressBar::OnDrag(Vec2)
{
  if (draggable) FollowFinger();
}

void ProgressBar::OnDragEnd()
{
  if (draggable) onDragFinished();
}

void ProgressBar::FollowFinger()
{
  const float way = static_cast<float>(length > 0 ? length : fullWidth_);
  if (way <= 0) return;
  const Vec3 at = Ui::ScreenToLocal(Ui::lastEventPosition, *object());
  SetValue(isVertical ? 0.5f - at.y / way : at.x / way + 0.5f);
}
