#pragma once

#include "session/VisitInitReq.h"

// Visits the town of a player who is shown in a ranking or a list:
//   TownVisit::Begin(userId, VisitInitReq::Trigger_PH);
// Does nothing for the player himself, and for the owner of the town that is shown.
struct TownVisit {
  static void Begin(int userId, int trigger);
};
