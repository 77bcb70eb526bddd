/*
 * Writes the blended scale straight into the target's localScale, so it is relative to the parent.
 */
#include "ui/motion/IceScalingAnimator.h"

#include "platform/base/Reflection.h"
#include "ui/motion/VectorX.h"

REFLECT(IceScalingAnimator, IceAnimator, InitialScale, TargetScale, StaticScale)

void IceScalingAnimator::Animate(Vec3 initialScale, Vec3 targetScale)
{
  // If Play refuses, the ends stay as they were.
  if (!Play()) return;
  InitialScale = initialScale;
  TargetScale = targetScale;
}

void IceScalingAnimator::Interpolate(const std::vector<float>& args)
{
  // Curve values above 1 overshoot: from 1 to 2, a value of 1.1 gives 2.1.
  Target()->localScale = UI::Util::Vector3X::Lerp(InitialScale, TargetScale, args);
}

void IceScalingAnimator::CopyTo(IceAnimator& other) const
{
  IceAnimator::CopyTo(other);
  if (auto* copy = dynamic_cast<IceScalingAnimator*>(&other)) {
    copy->InitialScale = InitialScale;
    copy->TargetScale = TargetScale;
  }
}
