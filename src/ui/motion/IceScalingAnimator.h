/*
 * Blends the target's local scale between two ends; all scales default to 1, so an animator that
 * was not set up keeps the natural size.
 */
#pragma once

#include "ui/motion/IceAnimator.h"

// Scales its target, with a curve for each axis.
class IceScalingAnimator : public IceAnimator {
  REFLECTED
 public:
  IceScalingAnimator() : IceAnimator(3) {}

  Vec3 InitialScale{1, 1, 1}, TargetScale{1, 1, 1}, StaticScale{1, 1, 1};

  void Animate(Vec3 initialScale, Vec3 targetScale);
  // Starts at the scale the target has now, read before Play.
  void ScaleTo(Vec3 targetScale) { Animate(Target()->localScale, targetScale); }
  void ResetToStaticState() override { Target()->localScale = StaticScale; }
  void CopyTo(IceAnimator& other) const override;

 protected:
  void Interpolate(const std::vector<float>& args) override;
};
