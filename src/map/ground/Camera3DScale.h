#pragma once

#include "platform/scene/Component.h"

// Makes a camera with perspective show the same width on narrower screens. Only for scripts.
class Camera3DScale : public Component {
  REFLECTED
 public:
  void AutoScale();

 protected:
  void Start() override;

 private:
  float mSrcFov = 0;
};
