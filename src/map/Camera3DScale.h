#pragma once

#include "platform/scene/Component.h"

// Keeps what a camera with perspective shows from side to side, also on screens that are less wide.
class Camera3DScale : public Component {
  REFLECTED
 public:
  void AutoScale();

 protected:
  void Start() override;

 private:
  float mSrcFov = 0;
};
