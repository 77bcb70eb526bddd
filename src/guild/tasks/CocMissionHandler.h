#pragma once

#include "core/news/BaseCSEventHandler.h"

// Fetches the player's guild missions, takes them, gives them up and finishes them, and buys new ones.
class CocMissionHandler : public BaseCSEventHandler {
 public:
  CocMissionHandler();

 private:
  static void GetMissionVo(int missionId);
  static void DailyRefresh();
  static void ManualRefresh();
  static void Take(int missionId);
  static void GiveUp(int missionId);
  static void Finish(int missionId);
};
