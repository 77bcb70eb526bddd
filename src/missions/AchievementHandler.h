#pragma once

#include <set>

#include "core/BaseCSEventHandler.h"
#include "missions/AchievementEvent.h"

// Asks the server how far achievements are, fetches their rewards, and opens their window.
class AchievementHandler : public BaseCSEventHandler {
 public:
  AchievementHandler() { RegistEvent(&AchievementEvent::All); }
  void handler(const std::string& eventType, const Args& param) override;

 private:
  static void Claim(int missionId);
  static void FinishAchievement(const Value& reply);

  static inline std::set<int> fnishedAchvIds;  // whose reward is being asked for
};
