#pragma once

#include "ui/IceAnimator.h"

// Changes the size of the widget of its target, a curve for the width and one for the height.
class IceWidgetDimenAnimator : public IceAnimator {
  REFLECTED
 public:
  IceWidgetDimenAnimator() : IceAnimator(2) {}

  Vec2 InitDimension, TargetDimension{1, 1}, StaticDimension{1, 1};

  void ResetToStaticState() override;

 protected:
  void Interpolate(const std::vector<float>& args) override;
};
