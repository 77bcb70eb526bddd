#pragma once

#include "session/VisitInitReq.h"

// Visits the town of a player who is shown in a ranking or a list:
//   TownVisit::Begin(userId, VisitInitReq::Trigger_PH);
// Does nothing for `AppData::USER_ID`, and for the owner of the town that is shown.
struct TownVisit {
  static void Begin(int userId, int trigger);
};
