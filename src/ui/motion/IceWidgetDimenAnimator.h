#pragma once

#include "ui/motion/IceAnimator.h"

// Changes width and height of the target's widget, with a curve for each.
class IceWidgetDimenAnimator : public IceAnimator {
  REFLECTED
 public:
  IceWidgetDimenAnimator() : IceAnimator(2) {}

  Vec2 InitDimension, TargetDimension{1, 1}, StaticDimension{1, 1};

  void ResetToStaticState() override;

 protected:
  void Interpolate(const std::vector<float>& args) override;
};
