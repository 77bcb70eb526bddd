#pragma once

#include "platform/base/Ref.h"

// The player's stay in the town now shown. It ends when that is left, and with it all that was to come later
// for the town: a call bound to it does nothing any more.
//   Defer::Seconds(2, {TownStay::Now(), [this] { … }});
// A routine asks for itself:
//   const Ref<TownStay> stay = TownStay::Now();
//   co_await Seconds(2);
//   if (!stay) co_return;
class TownStay : public Tracked {
 public:
  static TownStay* Now();
  static void End();  // the session's: the next one begins
};
