#pragma once

#include <set>

#include "core/news/BaseCSEventHandler.h"
#include "missions/AchievementEvent.h"

struct FinishMissionAck;

// Asks the server about the progress of achievements, takes their rewards, and opens their window.
class AchievementHandler : public BaseCSEventHandler {
 public:
  AchievementHandler();

 private:
  void Open();
  void Ask(int missionId);
  void GetMissionVo();
  void Claim(int missionId);
  void FinishAchievement(const std::shared_ptr<FinishMissionAck>& ack);

  static inline std::set<int> fnishedAchvIds;  // achievements whose reward the server is asked for
};
