#pragma once

#include "ui/motion/IceAnimator.h"

// Changes hue, saturation, brightness and alpha of the target's material, with a curve for each. Only for
// scripts.
class IceHSVAnimator : public IceAnimator {
  REFLECTED
 public:
  IceHSVAnimator() : IceAnimator(4) {}

  float initH = 0, targetH = 0, initS = 0, targetS = 0, initV = 0, targetV = 0, initA = 0, targetA = 0;

 protected:
  void Interpolate(const std::vector<float>& args) override;
};
