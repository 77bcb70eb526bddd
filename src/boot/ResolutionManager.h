#pragma once

#include "platform/scene/Component.h"

// The one thing in the first scene: rates the device, then opens the game itself.
class ResolutionManager : public Component {
  REFLECTED
 protected:
  void Awake() override;
  void OnEnable() override;
  void Start() override;
};
