/*
 * Rounds the blended depth to a whole number: from 1 to 4, a curve value of 0.4 gives 2.2 and so
 * depth 2.
 */
#include "ui/motion/IceWidgetDepthAnimator.h"

#include "platform/base/Reflection.h"
#include "platform/base/Rounding.h"
#include "platform/widgets/Widget.h"

REFLECT(IceWidgetDepthAnimator, IceAnimator, InitDepth, TargetDepth, StaticDepth)

void IceWidgetDepthAnimator::Interpolate(const std::vector<float>& args)
{
  if (const auto widget = Target()->Get<Widget>())
    widget->depth = RoundToInt(InitDepth + (TargetDepth - InitDepth) * args[0]);
}

void IceWidgetDepthAnimator::ResetToStaticState()
{
  // The widgets are looked up afresh, so no earlier play is needed.
  for (const auto& widget : Target()->GetInChildren<Widget>(false)) widget->depth = RoundToInt(StaticDepth);
}
