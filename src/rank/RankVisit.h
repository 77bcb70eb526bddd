#pragma once

#include "session/VisitInitReq.h"

// Visits the town of a player who is shown in a ranking. Does nothing for the player himself.
struct RankVisit {
  static void FromHall(int userId) { From(VisitInitReq::Trigger_PH, userId); }
  static void FromNewspaper(int userId) { From(VisitInitReq::Trigger_DB, userId); }

 private:
  static void From(int trigger, int userId);
};
