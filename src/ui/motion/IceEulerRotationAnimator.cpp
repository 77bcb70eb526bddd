/*
 * Turns the curve values into world angles and stores them on the target relative to its parent.
 */
#include "ui/motion/IceEulerRotationAnimator.h"

#include "platform/base/Reflection.h"
#include "ui/motion/VectorX.h"

REFLECT(IceEulerRotationAnimator, IceAnimator, InitialRotation_Angle, TargetRotation_Angle,
        StaticRotation_Angle)

void IceEulerRotationAnimator::Animate(Vec3 initialRotation_Angle, Vec3 targetRotation_Angle)
{
  // If Play refuses, the previous angles stay.
  if (!Play()) return;
  InitialRotation_Angle = initialRotation_Angle;
  TargetRotation_Angle = targetRotation_Angle;
}

void IceEulerRotationAnimator::Interpolate(const std::vector<float>& args)
{
  // Angles blend as plain numbers: from 350 to 10, a curve value of 0.5 gives 180, not 0.
  Write(UI::Util::Vector3X::Lerp(InitialRotation_Angle, TargetRotation_Angle, args));
}

// `angle` is an angle in the world, so subtract the parent's.
void IceEulerRotationAnimator::Write(Vec3 angle) const
{
  const auto turned = Target();
  // A world angle of 90 under a parent at 30 is stored as 60; without a parent it is stored
  // unchanged.
  const Vec3 above = turned->parent() ? turned->parent()->rotation() : Vec3();
  turned->localRotation = angle - above;
}

void IceEulerRotationAnimator::CopyTo(IceAnimator& other) const
{
  IceAnimator::CopyTo(other);
  if (auto* copy = dynamic_cast<IceEulerRotationAnimator*>(&other)) {
    copy->InitialRotation_Angle = InitialRotation_Angle;
    copy->TargetRotation_Angle = TargetRotation_Angle;
    copy->StaticRotation_Angle = StaticRotation_Angle;
  }
}
