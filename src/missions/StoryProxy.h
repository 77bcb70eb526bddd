#pragma once

#include <map>

#include "config/data/items.h"
#include "config/data/missions.h"
#include "core/news/Proxy.h"
#include "missions/MissionInfo.h"
#include "net/records/orders.h"
#include "net/records/profile.h"
#include "platform/base/Event.h"

struct StoryAtk;

// A mission of a travel.
class StoryInfo : public MissionInfo {
 public:
  StoryInfo(const Vd_taskConfig* cfg, MissionState mState, const Record& missionVo)
      : MissionInfo(cfg, mState, missionVo, MissionState::Processing)
  {
    UpdateState(mState, missionVo);
  }
};
using StoryInfoPtr = std::shared_ptr<StoryInfo>;

// All travels, those that the player has begun, their missions, and the plane tickets.
class StoryProxy : public Proxy<StoryProxy>, public IProxy {
 public:
  MEMBER_ENUM(StoryState, CanStart, Locked, Expired, Running, Done)
  using Story = std::shared_ptr<Vo::Story>;
  using Mission = MissionInfo::Record;

  static constexpr int AirTicketID = 13000001;
  static constexpr const char* UpdateStoryPanel = "UpdateStoryPanel";  // sent when a travel has changed

  void NewOrClear() override {}  // keep the data while the player visits other towns
  void Init(const GameInitAck& ack) override;

  void UpdateMissionData(const Mission& record);
  void UpdateStoryData(const StoryAtk& storyAtk);
  void UpdateStoryCompleteTimes();       // counts the chosen travel as made once more
  void FinishFirstMission(int storyId);  // removes it; the next one becomes the first
  void AddStoryInfo(const StoryInfoPtr& info);
  StoryInfoPtr GetStoryInfo(std::int64_t missionId) const;
  void ClearStoryInfoDic();

  static std::vector<const Vd_storyConfig*> StoryConfigList();  // all travels of the table
  bool IsStoryOpen(const std::string& storyId) const;
  bool IsStoryOpen(int storyId) const { return IsStoryOpen(std::to_string(storyId)); }
  Story GetStoryData(int storyId) const;
  Story GetCurrentStoryData() const { return GetStoryData(CurrentStoryID); }
  const Vd_storyConfig* GetStoryConfig(int storyId) const;
  const Vd_storyConfig* GetCurrentStoryConfig() const { return GetStoryConfig(CurrentStoryID); }
  Mission GetCurrentMissionData() const;
  StoryState GetStoryState(int storyId) const;
  // Whether a running travel still needs this mission. After its end, nobody can hand in its missions.
  bool IsOnTheWay(std::int64_t missionId) const;
  std::vector<Mission> GetMissionList(int storyId) const;  // the missions that are left, the next one first

  int AirTicketCount() const { return airTicketCount; }
  void SetAirTicketCount(int count);
  static const Module_item_defConfig* AirTicketConfig();
  static int ticketLimit();
  static int recoverInterval();  // seconds; 0 when tickets don't come back
  static int recoverCount();

  // Adds the tickets that came back while the player was away, one for each interval.
  void TakeTicketInfo(const Vo::ModuleProfileInfo& info);
  // Call it when an interval has passed. While the computer slept, there may have been more of them.
  void RecoverTickets();

  Event<> AirTicketChangeAction;
  int lastRecoverTime = 0;
  int CurrentStoryID = 0, CurrentMissionID = 0;  // the travel and the mission that the player chose

 private:
  int userId_ = 0, airTicketCount = 0;
  Vo::MapOf<Vo::Story> StoryDict;
  std::map<std::int64_t, StoryInfoPtr> m_StoryInfoDict;
};
