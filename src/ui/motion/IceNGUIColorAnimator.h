#pragma once

#include "platform/widgets/Widget.h"
#include "ui/motion/IceAnimator.h"

// Changes the colour of the target's widget and of all widgets below, with a curve for each channel.
class IceNGUIColorAnimator : public IceAnimator {
  REFLECTED
 public:
  IceNGUIColorAnimator() : IceAnimator(4) {}

  Color InitialColor, TargetColor, StaticColor;

  void ResetToStaticState() override;

 protected:
  void OnPlay() override { m_Widget = Target()->GetInChildren<Widget>(false); }
  void Interpolate(const std::vector<float>& args) override;

 private:
  std::vector<Ref<Widget>> m_Widget;
};
