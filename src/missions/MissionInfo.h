#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "config/data/missions.h"
#include "items/goods/EntityData.h"
#include "net/records/orders.h"
#include "platform/base/Enum.h"
#include "platform/base/OrderedMap.h"

struct ConditionData;

// One mission with its conditions, its reward and the player's progress. Travels, achievements and the guild
// have classes of their own that derive from it.
class MissionInfo {
 public:
  MEMBER_ENUM(MissionType, None = 0, Story = 1, Party = 85, CocMission = 86, Achievement = 98)
  MEMBER_ENUM(MissionState, CouldRequest, Done, Processing, CouldSubmit)
  using Record = std::shared_ptr<Vo::Mission>;

  // Derived classes call `UpdateState` again, so that their own one runs too.
  MissionInfo(const Vd_taskConfig* cfg, MissionState mState, const Record& missionVo,
              MissionState defaultState);
  virtual ~MissionInfo() = default;

  MissionState State = MissionState::CouldRequest;
  MissionType Type;
  std::int64_t MissionId;
  std::string Title, Icon, ConditionText;  // ids of texts
  const Vd_taskConfig* MissionCfg;
  // By their ids, in the order of the table. Unknown ones are left out.
  OrderedMap<int, const Vd_task_conditionConfig*> ConditionCfgs;
  EntityList RewardEDatas;

  // A mission that is `Done` stays so. Otherwise the record decides whether all conditions are met; while one
  // is open, the state is `defaultState`. Without `missionVo` the record of `MissionProxy` is used.
  virtual void UpdateState(MissionState mState, Record missionVo = {},
                           MissionState defaultState = MissionState::Processing);
  virtual int GetConditionNum(std::int64_t missionId) const;              // -1 when the mission isn't watched
  virtual std::string GetConditionNumText(std::int64_t missionId) const;  // for example "3/5"; may be empty

  // Only for scripts. The first one returns none when the mission isn't watched. The other one writes a line
  // for each item and its number into `ConditionText`.
  const std::vector<ConditionData>* GetConditionDataList(std::int64_t missionId) const;
  void RefreshConditionText(const Vo::IntMap& conditions);

  const Vd_task_conditionConfig* FirstCondition() const;  // none if it has no conditions
  static MissionType GetMissionType(int taskType);
  static std::string Describe(const Vd_task_conditionConfig& condition);  // for example "Cut 300 flowers"
  static int Progress(const Vo::Mission& record, int conditionId);
};
using MissionInfoPtr = std::shared_ptr<MissionInfo>;
