#pragma once

#include "platform/scene/Component.h"

// Destroys its object after a while.
class destroyTimed : public Component {
  REFLECTED
 public:
  float destroyTime = 5;

 protected:
  void Start() override;
};
