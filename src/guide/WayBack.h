#pragma once

#include "platform/scene/Component.h"

// Helps a player who has lost the thing of a step, for example by moving the map away or closing a window. It
// waits until the player has done nothing for some time, which is longer each time, and also if flowers must
// grow first.
class WayBack : public Component {
  REFLECTED
 protected:
  void LateUpdate() override;

 private:
  float rested_ = 0, patience_ = 0;
  int step_ = 0;
};
