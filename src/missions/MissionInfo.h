#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "config/data/missions.h"
#include "items/goods/EntityData.h"
#include "net/records/orders.h"
#include "platform/base/Enum.h"

// One mission with its conditions, its reward and the player's progress. Travels, achievements and the guild
// have classes of their own that derive from it.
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
  std::string Title, Icon, ConditionText;  // ids of texts
  const Vd_taskConfig* MissionCfg;
  // In the order of the table; unknown ones are left out.
  std::vector<const Vd_task_conditionConfig*> ConditionCfgs;
  EntityList RewardEDatas;

  // A mission that is `Done` stays so. Otherwise the record decides whether all conditions are met. Without
  // `missionVo` the record of `MissionProxy` is used.
  virtual void UpdateState(MissionState mState, Record missionVo = {});
  virtual int GetConditionNum(std::int64_t missionId) const;              // -1 when the mission isn't watched
  virtual std::string GetConditionNumText(std::int64_t missionId) const;  // for example "3/5"; may be empty

  static MissionType GetMissionType(int taskType);
  static std::string Describe(const Vd_task_conditionConfig& condition);  // for example "Cut 300 flowers"
  static int Progress(const Vo::Mission& record, int conditionId);

 private:
  MissionState defaultState;  // the state while a condition is open
};
using MissionInfoPtr = std::shared_ptr<MissionInfo>;
