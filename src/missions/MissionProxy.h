#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <vector>

#include "core/news/Proxy.h"
#include "missions/MissionInfo.h"
#include "net/Request.h"
#include "net/records/orders.h"

// The newest record of every mission from the server, and the kind of each mission.
class MissionProxy : public Proxy<MissionProxy>, public IProxy {
 public:
  using Record = MissionInfo::Record;

  // Set by the guild, whose folder can't be included here.
  static inline std::function<MissionInfoPtr(std::int64_t missionId)> GetCocMissionInfo = [](std::int64_t) {
    return nullptr;
  };
  static inline std::function<bool()> IsInGuild = [] { return false; };

  void NewOrClear() override { AllMissionVoDict.clear(); }
  void Init(const GameInitAck& ack) override;

  void Refresh(const Vo::MapOf<Vo::Mission>& missions);
  void AddMissionData(const Record& record);
  void RemoveMissionData(std::int64_t missionId) { AllMissionVoDict.erase(missionId); }
  void RemoveMissionDatas(const std::vector<std::int64_t>& missionIds);
  Record GetMissionData(std::int64_t missionId) const;
  // Changes the progress of one condition. Only for scripts.
  void SetMissionData(std::int64_t missionId, int conditionId, int value);
  const std::map<std::int64_t, Record>& all() const { return AllMissionVoDict; }

  // Looks in the player's own town.
  MissionInfoPtr GetMissionInfo(std::int64_t missionId) const;
  MissionInfo::MissionType GetMissionTypeById(std::int64_t missionId) const;

  // Asks the server for a mission's progress. `onKnown` runs after the mission and its conditions were
  // updated.
  static void Ask(int missionId, bool isImmediate = false, const Delegate<void()>& onKnown = {},
                  const ServiceFail& onFail = {});

 private:
  std::map<std::int64_t, Record> AllMissionVoDict;
};
