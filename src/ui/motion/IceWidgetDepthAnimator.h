#pragma once

#include "ui/motion/IceAnimator.h"

// Changes the depth of the target's widget.
class IceWidgetDepthAnimator : public IceAnimator {
  REFLECTED
 public:
  IceWidgetDepthAnimator() : IceAnimator(1) {}

  float InitDepth = 1, TargetDepth = 1, StaticDepth = 1;

  void ResetToStaticState() override;

 protected:
  void Interpolate(const std::vector<float>& args) override;
};
