#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "config/data/MissionConditionType.h"
#include "core/news/Proxy.h"

class MissionInfo;
class Timer;

// The progress of one condition, as the server last sent it.
struct ConditionData {
  std::int64_t ConditionId = 0;
  std::string ContentId;
  MissionConditionType ContentType = MissionConditionType::None;
  int Count = 0, CurCount = 0;

  bool IsOk() const { return CurCount >= Count; }
};

// The server counts the progress of missions. This class knows which missions may have changed after
// something that the player did. A moment later it asks the server for exactly those, and reports the
// missions that are complete. Features report what the player did by `MissionReports`.
// All players' towns share its tables, but in other players' towns nothing is counted.
class MissionConditionManager : public Proxy<MissionConditionManager>, public IProxy {
 public:
  using MissionInfoPtr = std::shared_ptr<MissionInfo>;

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override {}

  // The server is asked `delay` seconds after the last call.
  static void BroadcastCondition(MissionConditionType conditionType, float delay);

  // Watches a mission until it is complete or removed. A mission without open conditions isn't added.
  void AddConditionListener(const MissionInfoPtr& info);
  void RemoveConditionListener(std::int64_t missionId);

  static MissionConditionType GetConditionType(const std::string& contentId);  // `None` when it can't be read
  const ConditionData* GetConditionData(std::int64_t missionId, std::int64_t conditionId) const;
  const ConditionData* GetConditionDataByIndex(std::int64_t missionId, int conditionIndex) const;
  static const std::vector<ConditionData>* GetConditionDatas(std::int64_t missionId);

  // Call it when the mission has a new record.
  void RefreshConditionData(std::int64_t missionId);

 private:
  void AddConditionTypes(MissionConditionType cType, std::int64_t missionId);
  void RemoveConditionTypes(MissionConditionType cType, std::int64_t missionId);
  void FinishedCallback(const MissionInfoPtr& info);
  static void DeferBroadcastCondition();

  static std::map<std::int64_t, std::vector<ConditionData>> MissionConditionDatas;
  // Missions that have this type of condition.
  static std::map<MissionConditionType, std::vector<std::int64_t>> ConditionTypes;
  // Missions for the next request.
  static std::vector<std::int64_t> DeferGetMissionIds;
  static std::shared_ptr<Timer> timer;
};
