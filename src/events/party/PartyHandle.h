#pragma once

#include "core/news/BaseCSEventHandler.h"

// Asks the server for the progress of a fair's task, and shows it in the open window.
class PartyHandle : public BaseCSEventHandler {
 public:
  PartyHandle();

 private:
  void GetMission(int missionId);
  void GetMissionVo();  // the answer has come
};
