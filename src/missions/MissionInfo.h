#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "config/data/missions.h"
#include "items/EntityData.h"
#include "net/records/orders.h"
#include "platform/base/Enum.h"

// One mission with its conditions, its reward and how far the player is. Travels, achievements and the guild
// derive their own.
class MissionInfo {
 public:
  MEMBER_ENUM(MissionType, None = 0, Story = 1, Party = 85, CocMission = 86, Achievement = 98)
  MEMBER_ENUM(MissionState, CouldRequest, Done, Processing, CouldSubmit)
  using Record = std::shared_ptr<Vo::Mission>;

  MissionInfo(const Vd_taskConfig* cfg, MissionState defaultState);
  virtual ~MissionInfo() = default;

  MissionState State = MissionState::CouldRequest;
  MissionType Type;
  std::int64_t MissionId;
  std::string Title, Icon, ConditionText;  // texts by their ids
  const Vd_taskConfig* MissionCfg;
  std::vector<const Vd_task_conditionConfig*> ConditionCfgs;  // in their order; only those that exist
  EntityList RewardEDatas;

  // `Done` stays; else the record tells whether everything is reached, which by default the mission holder
  // has.
  virtual void UpdateState(MissionState mState, Record missionVo = {});
  virtual int GetConditionNum(std::int64_t missionId) const;              // -1 when nobody counts for it
  virtual std::string GetConditionNumText(std::int64_t missionId) const;  // "3/5", or nothing

  static MissionType GetMissionType(int taskType);
  static std::string Describe(const Vd_task_conditionConfig& condition);  // "Cut 300 flowers"
  static int Progress(const Vo::Mission& record, int conditionId);

 private:
  MissionState defaultState;  // while something is left to do
};
using MissionInfoPtr = std::shared_ptr<MissionInfo>;
