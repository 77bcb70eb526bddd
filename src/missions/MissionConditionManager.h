#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "config/data/MissionConditionType.h"
#include "core/Proxy.h"

class MissionInfo;
class Timer;

// How far a condition of a mission is, as the server last told.
struct ConditionData {
  std::int64_t ConditionId = 0;
  std::string ContentId;
  MissionConditionType ContentType = MissionConditionType::None;
  int Count = 0, CurCount = 0;

  bool IsOk() const { return CurCount >= Count; }
};

// The server counts for missions; this knows which of them something that the player did may have advanced.
// After a pause it asks for exactly those, and tells whoever owns one that it is complete. Features report by
// `MissionReports`.
// Its tables are one for the own town and for those that are visited, where nothing counts.
class MissionConditionManager : public Proxy<MissionConditionManager>, public IProxy {
 public:
  using MissionInfoPtr = std::shared_ptr<MissionInfo>;

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override {}

  // The missions are asked for `delay` seconds after the last report.
  static void BroadcastCondition(MissionConditionType conditionType, float delay);

  // Counts for a mission until it is complete or removed. One without anything left to do isn't taken.
  static void AddConditionListener(const MissionInfoPtr& info);
  static void RemoveConditionListener(std::int64_t missionId);

  static MissionConditionType GetConditionType(const std::string& contentId);  // None for an unreadable one
  static const ConditionData* GetConditionData(std::int64_t missionId, std::int64_t conditionId);
  static const ConditionData* GetConditionDataByIndex(std::int64_t missionId, int conditionIndex);
  static const std::vector<ConditionData>* GetConditionDatas(std::int64_t missionId);

  // After the mission's holder got a new record.
  static void RefreshConditionData(std::int64_t missionId);

 private:
  static void AddConditionTypes(MissionConditionType cType, std::int64_t missionId);
  static void RemoveConditionTypes(MissionConditionType cType, std::int64_t missionId);
  static void FinishedCallback(const MissionInfoPtr& info);
  static void DeferBroadcastCondition();

  static std::map<std::int64_t, std::vector<ConditionData>> MissionConditionDatas;
  static std::map<MissionConditionType, std::vector<std::int64_t>> ConditionTypes;  // who listens
  static std::vector<std::int64_t> DeferGetMissionIds;                              // asked for next
  static std::shared_ptr<Timer> timer;
};
