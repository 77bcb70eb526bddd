#pragma once

#include "ui/motion/IceAnimator.h"

// Moves its target, with a curve for each axis.
class IceMovementAnimator : public IceAnimator {
  REFLECTED
 public:
  IceMovementAnimator() : IceAnimator(3) {}

  Vec3 InitialPosition, TargetPosition, StaticPosition;
  bool UseWorldSpacePosition = false;
  bool IncludeZ = true;

  void Animate(Vec3 initialPos, Vec3 targetPos);
  void MoveTo(Vec3 targetPos);  // starts at the current position
  void ResetToStaticState() override { Write(StaticPosition); }
  void CopyTo(IceAnimator& other) const override;

 protected:
  void Interpolate(const std::vector<float>& args) override;

 private:
  void Write(Vec3 position) const;
};
