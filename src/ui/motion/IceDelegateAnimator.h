#pragma once

#include "ui/motion/IceAnimator.h"

// Calls a callback with the values between a start and an end.
class IceDelegateAnimator : public IceAnimator {
  REFLECTED
 public:
  IceDelegateAnimator() : IceAnimator(1) {}

  Vec3 InitialValue, TargetValue;
  Delegate<void(float)> DoAction1;
  Delegate<void(Vec2)> DoAction2;
  Delegate<void(Vec3)> DoAction3;

  void Animate(Vec3 initialValue, Vec3 targetValue);
  void ResetToStaticState() override { Sample(0); }
  void CopyTo(IceAnimator& other) const override;

 protected:
  void Interpolate(const std::vector<float>& args) override;
};
