#pragma once

#include "session/VisitInitReq.h"

// Goes to somebody's town, from where a ranking names them. Nobody visits himself.
struct RankVisit {
  static void FromHall(int userId) { From(VisitInitReq::Trigger_PH, userId); }
  static void FromNewspaper(int userId) { From(VisitInitReq::Trigger_DB, userId); }

 private:
  static void From(int trigger, int userId);
};
