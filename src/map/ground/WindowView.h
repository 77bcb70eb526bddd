#pragma once

#include "core/time/TownStay.h"
#include "map/ground/KeptView.h"
#include "platform/base/Routine.h"

// A tap on a thing of the town can move the map, so that the thing is visible beside its window. When all
// windows are closed, the player sees his own view again.
class WindowView {
 public:
  // Calls `move`, which moves the map and opens a window, at once or after the server's answer.
  static void MoveAway(const Delegate<void()>& move);
  // The view stays where it is: now the player has something to do or to watch there.
  static void Stay() { view = {}; }

 private:
  static Routine GiveBack();
  static bool HasWindow();

  static inline KeptView view;
  static inline Ref<TownStay> awaitedIn;  // none while no window is expected or open
  static inline double latest = 0;        // when a window must have opened
};
