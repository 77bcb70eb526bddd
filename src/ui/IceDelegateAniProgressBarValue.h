#pragma once

#include "platform/scene/Component.h"

// Lets the `IceDelegateAnimator` beside it fill the progress bar of its target.
class IceDelegateAniProgressBarValue : public Component {
  REFLECTED
 protected:
  void Awake() override;
};
