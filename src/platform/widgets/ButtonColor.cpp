#include "platform/widgets/ButtonColor.h"

#include "platform/base/Reflection.h"
#include "platform/input/Collider.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Widget.h"

REFLECT(ButtonColor, Component, normal, pressed, disabled, (isEnabled, PROPERTY(isEnabled, SetIsEnabled)),
        OnPress)

void ButtonColor::SetIsEnabled(bool isEnabled)
{
  isEnabled_ = isEnabled;
  if (!object()) return;
  if (const auto collider = object()->Get<Collider>()) collider->SetEnabled(isEnabled);
  Show(isEnabled ? normal : disabled);
}

void ButtonColor::OnPress(bool isPressed)
{
  if (!isEnabled_) return;
  // It may be gray already, or have become gray while it was pressed. A colour without red is drawn in gray.
  const auto widget = object()->Get<Widget>();
  const bool isGray = widget && widget->color.r == 0;
  Show(isGray ? disabled : isPressed ? pressed : normal);
}

void ButtonColor::Show(const Color& color)
{
  const auto widget = enabled() ? object()->Get<Widget>() : Ref<Widget>();
  if (widget) widget->color = {color.r, color.g, color.b, widget->color.a};
}
