#pragma once

#include "platform/scene/Component.h"

// Leads a player back who has lost what a step is about, because he dragged the map away or closed a window;
// but only once he rests, as everybody may look around.
class WayBack : public Component {
  REFLECTED
 protected:
  void LateUpdate() override;

 private:
  static bool isBusy();

  float rested_ = 0;
};
