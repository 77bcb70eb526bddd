#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/news/Proxy.h"
#include "missions/MissionInfo.h"
#include "net/records/guild.h"
#include "platform/base/Event.h"

class COCMemberInfo;

// A mission of the guild. The server tells its state: offered, taken or done. A taken one whose conditions
// are all met can be finished.
class CocMissionInfo : public MissionInfo {
 public:
  CocMissionInfo(const Vd_taskConfig* cfg, MissionState mState);
  void UpdateState(MissionState mState, Record missionVo = {},
                   MissionState defaultState = MissionState::CouldRequest) override;
  int GetConditionNum(std::int64_t missionId) const override;
  std::string GetConditionNumText(std::int64_t missionId) const override;
  float Progress() const;  // of its first condition, from 0 to 1
};
using CocMissionInfoPtr = std::shared_ptr<CocMissionInfo>;

// The player's missions of today in the guild. The player works on one at a time. The missions aren't in the
// answer to "game.init", see `CocMissionHandler`.
class CocMissionProxy : public Proxy<CocMissionProxy>, public IProxy {
 public:
  void NewOrClear() override { ClearCocMissionInfoDic(); }
  void Init(const GameInitAck& ack) override {}

  const std::vector<CocMissionInfoPtr>& MissionCocList() const { return m_MissionCocList; }
  std::vector<std::int64_t> GetCocMissionIds() const;
  CocMissionInfoPtr GetCocMissionInfo(std::int64_t missionId) const;
  CocMissionInfoPtr GetCurrentMissionInfo() const { return GetCocMissionInfo(MissionId); }
  bool IsProcessing() const { return MissionId > 0; }
  int GetSelectIndex() const;  // the place of the current mission; 0 when there is none

  void UpdateAllCocMission(const Vo::CocMission& cocMissionVo, const std::shared_ptr<COCMemberInfo>& mInfo);
  void AddCocMissionInfo(const CocMissionInfoPtr& info);  // replaces the one with the same id
  // Shows at once what the server has just done. The missions that are fetched next say the same.
  void SetState(std::int64_t missionId, MissionInfo::MissionState state);
  void ClearCocMissionInfoDic();
  // Gives the player the rewards of a mission, by default of the current one.
  void FinishCocMissionCb(CocMissionInfoPtr info = nullptr) const;

  std::int64_t MissionId = 0;                 // the mission that the player works on; 0 when there is none
  int FinishCount = 0, CanFinishCount = 0;    // how many can be finished on a day, and how many are left
  int RefreshCount = 0, CanRefreshCount = 0;  // how often new missions can be bought, in the same way
  Event<> TakeNewMission;                     // the fetched missions contain one that the player works on

 private:
  void UpdateCocMission(const Vd_taskConfig* taskCfg, MissionInfo::MissionState state);

  std::vector<CocMissionInfoPtr> m_MissionCocList;  // in the order of the table
};
