#pragma once

#include <map>

#include "config/data/items.h"
#include "config/data/missions.h"
#include "core/Proxy.h"
#include "missions/MissionInfo.h"
#include "net/records/orders.h"
#include "net/records/profile.h"
#include "platform/base/Event.h"

struct StoryAtk;

// A mission of a travel.
class StoryInfo : public MissionInfo {
 public:
  explicit StoryInfo(const Vd_taskConfig* cfg, const Record& record = {})
      : MissionInfo(cfg, MissionState::Processing)
  {
    UpdateState(MissionState::CouldRequest, record);
  }
};
using StoryInfoPtr = std::shared_ptr<StoryInfo>;

// Travels: which there are, which the player has begun, their missions, and the plane tickets they cost.
class StoryProxy : public Proxy<StoryProxy>, public IProxy {
 public:
  MEMBER_ENUM(StoryState, CanStart, Locked, Expired, Running, Done)
  using Story = std::shared_ptr<Vo::Story>;
  using Mission = MissionInfo::Record;

  static constexpr int AirTicketID = 13000001;
  static constexpr const char* UpdateStoryPanel = "UpdateStoryPanel";  // a travel has changed

  void NewOrClear() override {}  // a player's travels outlive visits
  void Init(const GameInitAck& ack) override;

  void UpdateMissionData(const Mission& record);
  void UpdateStoryData(const StoryAtk& storyAtk);
  void UpdateStoryCompleteTimes();       // of the chosen travel
  void FinishFirstMission(int storyId);  // those behind it move up
  void AddStoryInfo(const StoryInfoPtr& info);
  StoryInfoPtr GetStoryInfo(std::int64_t missionId) const;
  void ClearStoryInfoDic();

  bool IsStoryOpen(int storyId) const { return GetStoryData(storyId) != nullptr; }
  Story GetStoryData(int storyId) const;
  Story GetCurrentStoryData() const { return GetStoryData(CurrentStoryID); }
  static const Vd_storyConfig* GetStoryConfig(int storyId);
  const Vd_storyConfig* GetCurrentStoryConfig() const { return GetStoryConfig(CurrentStoryID); }
  Mission GetCurrentMissionData() const;
  StoryState GetStoryState(int storyId) const;
  std::vector<Mission> GetMissionList(int storyId) const;  // what is left, the next one first

  int AirTicketCount() const { return airTicketCount; }
  void SetAirTicketCount(int count);
  static const Module_item_defConfig* AirTicketConfig();
  static int ticketLimit();
  static int recoverInterval();  // seconds; 0 when none come back
  static int recoverCount();

  // Tickets come back while the player is away, one for each interval.
  void TakeTicketInfo(const Vo::ModuleProfileInfo& info);
  void RecoverTickets();  // another interval has passed

  Event<> AirTicketChangeAction;
  int lastRecoverTime = 0;
  int CurrentStoryID = 0, CurrentMissionID = 0;  // what the player chose

 private:
  int userId = 0, airTicketCount = 0;
  Vo::MapOf<Vo::Story> StoryDict;
  std::map<std::int64_t, StoryInfoPtr> m_StoryInfoDict;
};
