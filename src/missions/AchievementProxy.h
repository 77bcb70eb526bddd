#pragma once

#include <map>

#include "config/data/missions.h"
#include "core/news/Proxy.h"
#include "missions/MissionInfo.h"
#include "net/records/orders.h"
#include "net/records/profile.h"
#include "platform/base/Ref.h"

class AchievementCtrller;
struct FinishMissionAck;

// An achievement. Its reward can be taken once.
class AchievementInfo : public MissionInfo {
 public:
  AchievementInfo(const Vd_taskConfig* cfg, MissionState mState, const Record& missionVo)
      : MissionInfo(cfg, mState, missionVo, MissionState::Processing)
  {
    UpdateState(mState, missionVo);
  }
  std::string GetConditionNumText(std::int64_t missionId) const override;
  double Progress() const;  // of its first condition, from 0 to 1
};
using AchievementInfoPtr = std::shared_ptr<AchievementInfo>;

// The achievements of a town, those whose reward was taken, and the total score.
class AchievementProxy : public Proxy<AchievementProxy>, public IProxy {
 public:
  using ProfileInfo = std::shared_ptr<Vo::ModuleProfileInfo>;

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  // `finishedAchvInfo` lists the achievements whose reward was taken. Without it, the known ones stay.
  void ResetAllAchievement(const Vo::MapOf<Vo::Mission>& missionDict, const ProfileInfo& finishedAchvInfo);
  void UpdateAllAchievement(const Vo::MapOf<Vo::Mission>& missionDict,
                            const ProfileInfo& finishedAchvInfo = {});
  void UpdateAchievementScore(const ProfileInfo& scoreInfo);
  void AddAchievementInfo(const AchievementInfoPtr& info);
  void RemoveAchievementInfo(std::int64_t id);
  void ClearAchievementInfoDic();
  AchievementInfoPtr GetAchievementInfo(std::int64_t missionId) const;
  // First the achievements with a reward to take, then the others with the most progress first.
  const std::vector<AchievementInfoPtr>& AchievementInfoList();
  bool IsTaken(std::int64_t id) const;  // the player has the reward
  int CompletedNum() const { return static_cast<int>(FinishedAchvIds.size()); }
  void RefreshBuilding();
  // The next total score for which the player gets more than the achievement's own reward; null after the
  // last one.
  const Vd_task_achievement_bonusConfig* NextBonus() const;
  static EntityList RewardsOf(const Vd_task_achievement_bonusConfig& bonus);

  // Called when the server has given the reward.
  void FinishAchievementCb(const FinishMissionAck& ack);

  bool NeedUpdateMission = false;  // the list must be sorted again
  Ref<AchievementCtrller> ACtrller;
  int Score = 0;

 private:
  void UpdateAchievement(const Vd_taskConfig* row, const MissionInfo::Record& record);
  void FinishAchievementCbEnd(const MissionInfoPtr& info);

  std::vector<int> FinishedAchvIds;
  std::map<std::int64_t, AchievementInfoPtr> m_AchievementInfoDict;
  std::vector<AchievementInfoPtr> m_AchievementInfoList;
};
