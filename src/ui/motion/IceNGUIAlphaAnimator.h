#pragma once

#include "platform/widgets/Widget.h"
#include "ui/motion/IceAnimator.h"

// Changes the alpha of the target's widget.
class IceNGUIAlphaAnimator : public IceAnimator {
  REFLECTED
 public:
  IceNGUIAlphaAnimator() : IceAnimator(1) {}

  float InitAlpha = 1, TargetAlpha = 1, StaticAlpha = 1;
  bool UseInitAlpha = true;  // otherwise it starts with the widget's current alpha

  void Animate(float initialAlpha, float targetAlpha);
  void ResetToStaticState() override;
  void CopyTo(IceAnimator& other) const override;

 protected:
  void OnPlay() override { OnStartPlay(); }
  void OnStartPlay() override;
  void Interpolate(const std::vector<float>& args) override;

 private:
  Ref<Widget> m_Widget;
  float m_InitColor = 1;
};
