#pragma once

#include "platform/base/Ref.h"

// The time that the player spends in the town that is shown now. It ends when the player leaves. Calls that
// are bound to it then do nothing:
//   Defer::Seconds(2, {TownStay::Now(), [this] { … }});
// A coroutine checks it after each wait:
//   const Ref<TownStay> stay = TownStay::Now();
//   co_await Seconds(2);
//   if (!stay) co_return;
class TownStay : public Tracked {
 public:
  static TownStay* Now();
  static void End();  // called by the session; a new stay begins
};
