#pragma once

#include "core/news/BaseCSEventHandler.h"
#include "guild/tasks/CocMissionProxy.h"
#include "platform/base/Reflected.h"

// The server's answer with the player's missions. Without a guild it is empty.
struct CocDailyRefMissionAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::CocMission> cocMissionVo;
  std::shared_ptr<Vo::CocMember> cocMemberVo;
};

// Fetches the player's guild missions, takes them, gives them up and finishes them, and buys new ones.
class CocMissionHandler : public BaseCSEventHandler {
 public:
  CocMissionHandler();

 private:
  // Events
  void Get(int missionId);
  void DailyRefresh();
  void ManualRefresh();
  void Take(int missionId);
  void GiveUp(int missionId);
  void Finish(int missionId);

  // What follows when the server has done it
  void GetMissionVo();
  void DailyRefreshMission(const std::shared_ptr<CocDailyRefMissionAck>& ack);
  void ManualRefreshMission(const std::shared_ptr<CocDailyRefMissionAck>& ack);
  void RefreshMissions(const std::shared_ptr<Vo::CocMember>& cocMemberVo,
                       const std::shared_ptr<Vo::CocMission>& cocMissionVo);
  void RefreshMissionsAndTracker();
  void TakeMission(int missionId);
  void TakeNewCocMissionCallback();
  void GiveUpMission(int missionId);
  void FinishMission(const CocMissionInfoPtr& info);
};
