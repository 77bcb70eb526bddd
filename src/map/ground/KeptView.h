#pragma once

#include "core/time/TownStay.h"
#include "platform/base/Delegate.h"
#include "platform/base/Vector.h"

// Remembers what the player saw of the town before a window or a scene moved the camera, and shows it again
// afterwards.
class KeptView {
 public:
  // Calls `move`, which moves the camera. When several moves follow each other, the view before the first one
  // is kept.
  void MoveAway(const Delegate<void()>& move);
  // Moves the camera back. If the player or something else has moved it since `MoveAway`, it stays there.
  void GiveBack();
  // Comes as close again as before `MoveAway`, but stays at this place. If the player has zoomed since, it
  // does nothing.
  void ZoomBack();
  // Ends the way back, as something needs the camera where it is now.
  static void Stay();

 private:
  struct View {
    Vec2 middle;
    float zoom = 0;
  };

  static View Goal();
  bool isUntouched() const;  // whether the camera is where this class has left it
  bool isZoomUntouched() const;

  View before_, after_;
  Ref<TownStay> stay_;  // in which the views are; none before the first move
  bool isAway_ = false;
};
