/*
 * Blends each colour channel by its own curve value and gives the same result to all widgets
 * collected in OnPlay, so differences between them are lost.
 */
#include "ui/motion/IceNGUIColorAnimator.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Reflection.h"

REFLECT(IceNGUIColorAnimator, IceAnimator, InitialColor, TargetColor, StaticColor)

void IceNGUIColorAnimator::Interpolate(const std::vector<float>& args)
{
  const auto mix = [&](float Color::*channel, int curve) {
    return std::lerp(InitialColor.*channel, TargetColor.*channel, std::clamp(args[curve], 0.0f, 1.0f));
  };
  const Color color{mix(&Color::r, 0), mix(&Color::g, 1), mix(&Color::b, 2), mix(&Color::a, 3)};
  for (const auto& widget : m_Widget) {
    // The list dates from OnPlay, so an entry may be empty by now.
    if (widget) widget->color = color;
  }
}

void IceNGUIColorAnimator::ResetToStaticState()
{
  for (const auto& widget : Target()->GetInChildren<Widget>(false)) widget->color = StaticColor;
}
