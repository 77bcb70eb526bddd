/*
 * Turns the target between two world rotations; playing and ResetToStaticState both go through
 * Write, which allows for the parent.
 */
#pragma once

#include "ui/motion/IceAnimator.h"

// Rotates its target. There is a curve for each axis, in degrees.
class IceEulerRotationAnimator : public IceAnimator {
  REFLECTED
 public:
  IceEulerRotationAnimator() : IceAnimator(3) {}

  Vec3 InitialRotation_Angle, TargetRotation_Angle, StaticRotation_Angle;

  void Animate(Vec3 initialRotation_Angle, Vec3 targetRotation_Angle);
  // The current world rotation is read before Play is called and becomes the start.
  void RotateTo(Vec3 angle) { Animate(Target()->rotation(), angle); }
  void ResetToStaticState() override { Write(StaticRotation_Angle); }
  void CopyTo(IceAnimator& other) const override;

 protected:
  void Interpolate(const std::vector<float>& args) override;

 private:
  void Write(Vec3 angle) const;
};
