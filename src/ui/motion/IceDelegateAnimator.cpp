/*
 * Blends two vectors by one curve value and hands the result to whichever callbacks are set, as x,
 * as x and y, or whole.
 */
#include "ui/motion/IceDelegateAnimator.h"

#include "platform/base/Reflection.h"

REFLECT(IceDelegateAnimator, IceAnimator, InitialValue, TargetValue)

void IceDelegateAnimator::Animate(Vec3 initialValue, Vec3 targetValue)
{
  if (!Play()) return;
  InitialValue = initialValue;
  TargetValue = targetValue;
}

void IceDelegateAnimator::Interpolate(const std::vector<float>& args)
{
  const Vec3 value = InitialValue + (TargetValue - InitialValue) * args[0];
  if (DoAction1) DoAction1(value.x);
  if (DoAction2) DoAction2(value.xy());
  if (DoAction3) DoAction3(value);
}

// The callbacks are not copied, so the other animator keeps its own receivers.
void IceDelegateAnimator::CopyTo(IceAnimator& other) const
{
  IceAnimator::CopyTo(other);
  if (auto* copy = dynamic_cast<IceDelegateAnimator*>(&other)) {
    copy->InitialValue = InitialValue;
    copy->TargetValue = TargetValue;
  }
}
