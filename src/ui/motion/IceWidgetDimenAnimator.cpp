/*
 * Blends width and height with a curve value each and stores them as whole numbers through Resize,
 * which playing and resetting share.
 */
#include "ui/motion/IceWidgetDimenAnimator.h"

#include "platform/base/Reflection.h"
#include "platform/widgets/Widget.h"
#include "ui/motion/VectorX.h"

REFLECT(IceWidgetDimenAnimator, IceAnimator, InitDimension, TargetDimension, StaticDimension)

namespace {

void Resize(Widget& widget, Vec2 size)
{
  // The cast drops the fraction, so 99.9 becomes 99.
  widget.width = static_cast<int>(size.x);
  widget.height = static_cast<int>(size.y);
}

}  // namespace

void IceWidgetDimenAnimator::Interpolate(const std::vector<float>& args)
{
  if (const auto widget = Target()->Get<Widget>())
    Resize(*widget, UI::Util::Vector2X::Lerp(InitDimension, TargetDimension, args));
}

void IceWidgetDimenAnimator::ResetToStaticState()
{
  for (const auto& widget : Target()->GetInChildren<Widget>(false)) Resize(*widget, StaticDimension);
}
