#pragma once

#include "platform/scene/Component.h"

// Leads a player back who has lost what a step is about, because he dragged the map away or closed a window.
// Everybody may look around, so he has to rest first; and each time longer, as he may have reasons.
class WayBack : public Component {
  REFLECTED
 protected:
  void LateUpdate() override;

 private:
  static bool isBusy();

  float rested_ = 0, patience_ = 0;
  int step_ = 0;
};
