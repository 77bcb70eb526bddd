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
  static void GetMissionVo(int missionId);
  static void DailyRefresh();
  static void ManualRefresh();
  void Take(int missionId);
  static void GiveUp(int missionId);
  static void Finish(int missionId);

  // What follows when the server has done it
  static void DailyRefreshMission(const std::shared_ptr<CocDailyRefMissionAck>& ack);
  static void ManualRefreshMission(const std::shared_ptr<CocDailyRefMissionAck>& ack);
  static void RefreshMissions(const CocDailyRefMissionAck& ack);
  void TakeMission(int missionId);
  void TakeNewCocMissionCallback();
  static void GiveUpMission(int missionId);
  static void FinishMission(const CocMissionInfoPtr& info);
};
