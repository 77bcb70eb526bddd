#pragma once

#include "platform/scene/Component.h"

// The only object in the first scene. It sets the resolution for the device and then opens the main scene.
class ResolutionManager : public Component {
  REFLECTED
 protected:
  void Awake() override;
  void OnEnable() override;
  void Start() override;
};
