#pragma once

#include "platform/base/Reflected.h"

// When the calls of a player came, and so which times the server believes. A call contains the time at which
// the player acted, by the game's clock. Usually it comes within seconds. But while a computer sleeps, calls
// may wait for hours.
struct Contact {
  int last = 0;                          // when the newest call came
  int silentSince = 0, silentUntil = 0;  // the latest long time without calls
  int reached = 0;                       // the latest moment for which the player has waited
  REFLECTED_RECORD

  void NoteCall(int now);
  void NoteLogin(int now);  // no call of the new game can be older
  // The player has used something that was ready at this moment. So all later calls were made after it.
  void NoteReached(int moment);
  // The sent time, or the nearest possible one.
  int Believe(int sent, int now) const;
};
