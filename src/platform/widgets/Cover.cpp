/*
 * Scales the object evenly, by at least 1, until its widget is large enough for the screen in both
 * directions.
 */
#include "platform/widgets/Cover.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Widget.h"

REFLECT(Cover, Component)

void Cover::Fit()
{
  const auto widget = object()->Get<Widget>();
  if (!widget || widget->width <= 0 || widget->height <= 0) return;
  const float height = Screen::uiHeight();
  const float width = height * static_cast<float>(Screen::width) / static_cast<float>(Screen::height);
  const Vec3 at = object()->position();  // from the middle of the screen
  // Growth goes to both sides, so a widget off the middle needs twice its distance in addition.
  // With a screen width of 1000, x at 50 and a widget 550 wide, the width asks for 1100 / 550 = 2.
  const float scale = std::max({1.0f, (width + 2 * std::abs(at.x)) / static_cast<float>(widget->width),
                                (height + 2 * std::abs(at.y)) / static_cast<float>(widget->height)});
  object()->localScale = {scale, scale, 1};
}
