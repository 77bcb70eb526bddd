#pragma once

#include "platform/scene/Component.h"

// Helps a player who has lost the thing of a step, for example by moving the map away or closing a window. It
// waits until the player has done nothing for some time, and waits longer each time.
class WayBack : public Component {
  REFLECTED
 public:
  static bool isTouching();  // the player touches something or turns the wheel
  static bool isBusy();      // the same, or he has opened a window
  static bool hasOpenWindow();
  static bool isDragging();  // a thing of the town, or something out of a window
  static bool isWatching();  // a pop-up, or the scene after a new level
  // A button like "Go" has led the player to a thing, and he has had no time to do something there.
  static bool isLedElsewhere();

 protected:
  void LateUpdate() override;

 private:
  static inline double lastTouch_ = 0;

  float rested_ = 0, patience_ = 0;
  int step_ = 0;
};
