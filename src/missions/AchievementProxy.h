#pragma once

#include <map>

#include "config/data/missions.h"
#include "core/Proxy.h"
#include "missions/MissionInfo.h"
#include "net/records/orders.h"
#include "platform/base/Ref.h"

class AchievementCtrller;
struct FinishMissionAck;

// Something to be proud of, with a reward to be fetched once.
class AchievementInfo : public MissionInfo {
 public:
  AchievementInfo(const Vd_taskConfig* cfg, MissionState mState, const Record& missionVo)
      : MissionInfo(cfg, MissionState::Processing)
  {
    UpdateState(mState, missionVo);
  }
  std::string GetConditionNumText(std::int64_t missionId) const override;
  double Progress() const;  // of its first condition, from 0 to 1
};
using AchievementInfoPtr = std::shared_ptr<AchievementInfo>;

// The achievements of a town, which rewards were fetched, and the score that they made.
class AchievementProxy : public Proxy<AchievementProxy>, public IProxy {
 public:
  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  void UpdateAllAchievement(const Vo::MapOf<Vo::Mission>& missionDict);
  AchievementInfoPtr GetAchievementInfo(std::int64_t missionId) const;
  // What can be fetched first, then by how near they are.
  const std::vector<AchievementInfoPtr>& AchievementInfoList();
  int CompletedNum() const { return static_cast<int>(FinishedAchvIds.size()); }
  void RefreshBuilding();

  // The server has given the reward.
  void FinishAchievementCb(const FinishMissionAck& ack);

  bool NeedUpdateMission = false;  // the list is out of order
  Ref<AchievementCtrller> ACtrller;
  int Score = 0;

 private:
  void UpdateAchievement(const Vd_taskConfig* row, const MissionInfo::Record& record);
  void FinishAchievementCbEnd(const MissionInfoPtr& info);

  std::vector<int> FinishedAchvIds;
  std::map<std::int64_t, AchievementInfoPtr> m_AchievementInfoDict;
  std::vector<AchievementInfoPtr> m_AchievementInfoList;
};
