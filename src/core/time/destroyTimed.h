#pragma once

#include "platform/scene/Component.h"

// Destroys its object after a while. Only for scripts.
class destroyTimed : public Component {
  REFLECTED
 public:
  float destroyTime = 5;

 protected:
  void Start() override;
};
