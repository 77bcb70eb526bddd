#pragma once

#include "platform/scene/Component.h"

// Connects the `IceDelegateAnimator` on its object with the target's progress bar.
class IceDelegateAniProgressBarValue : public Component {
  REFLECTED
 protected:
  void Awake() override;
};
