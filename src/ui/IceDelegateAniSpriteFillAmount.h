#pragma once

#include "platform/scene/Component.h"

// Lets the `IceDelegateAnimator` beside it fill the sprite of its target.
class IceDelegateAniSpriteFillAmount : public Component {
  REFLECTED
 protected:
  void Awake() override;
};
