/*
 * Holds the ends of a movement and a separate resting position, which a reset writes directly
 * without running the curves.
 */
#pragma once

#include "ui/IceAnimator.h"

// Moves its target, a curve an axis.
class IceMovementAnimator : public IceAnimator {
  REFLECTED
 public:
  IceMovementAnimator() : IceAnimator(3) {}

  Vec3 InitialPosition, TargetPosition, StaticPosition;
  bool UseWorldSpacePosition = false;
  bool IncludeZ = true;

  void Animate(Vec3 initialPos, Vec3 targetPos);
  void MoveTo(Vec3 targetPos);  // from where it is
  // Uses `StaticPosition` alone, whatever the initial and target positions are.
  void ResetToStaticState() override { Write(StaticPosition); }
  void CopyTo(IceAnimator& other) const override;

 protected:
  void Interpolate(const std::vector<float>& args) override;

 private:
  void Write(Vec3 position) const;
};
