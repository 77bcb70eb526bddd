#pragma once

#include "platform/scene/Component.h"

// Connects the `IceDelegateAnimator` on its object with the target's sprite, of which it fills a part.
class IceDelegateAniSpriteFillAmount : public Component {
  REFLECTED
 protected:
  void Awake() override;
};
