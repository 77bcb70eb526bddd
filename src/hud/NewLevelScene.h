#pragma once

#include "core/time/TownStay.h"
#include "platform/base/Routine.h"
#include "platform/base/Value.h"

// Shows the player what the new level has opened: trees fall, and houses wake. It is the last of the pop-ups
// of a new level, so the lessons wait until it is over.
class NewLevelScene {
 public:
  static void Queue();
  static bool IsOver();

 private:
  static void Begin(const std::string& eventType, const Args& param);
  static Routine Play();
  static Routine Show();

  static inline Ref<TownStay> playedIn_;  // none while it isn't played
};
