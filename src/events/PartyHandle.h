#pragma once

#include "core/BaseCSEventHandler.h"

// Asks how far a task of the fair is, and shows it in the open window.
class PartyHandle : public BaseCSEventHandler {
 public:
  PartyHandle();

 private:
  static void GetMission(int missionId);
};
