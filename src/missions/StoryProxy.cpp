/*
 * Keeps the player's travels and plane tickets in step with the server's records and works out
 * what state a travel is in. Init and UpdateStoryData put travels into StoryDict and pass the
 * missions to UpdateMissionData, which shares them with MissionProxy and builds a StoryInfo for
 * those of type Story. GetStoryState derives the state anew from the record, the table and the
 * clock, so no stored state can go stale. Changes of the ticket number go through
 * SetAirTicketCount, which tells the listeners.
 */
#include "missions/StoryProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/player.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "items/town/UserDataManager.h"
#include "missions/MissionConditionManager.h"
#include "missions/MissionProxy.h"
#include "missions/MissionTipUI.h"
#include "missions/StoryAtk.h"
#include "net/GameInitAck.h"
#include "platform/base/Text.h"

REGISTER SessionParts::Holder(HolderPlace::Story, [] { return StoryProxy::Automatic(); });

namespace {

// A missing row and a value that is not a number both give 0, so callers must cope with 0.
int Setting(const char* key)
{
  const auto* row = ConfigManager::Find(&Module_profileConfig::key, key);
  return row ? Text::ToNumber<int>(row->value).value_or(0) : 0;
}

}  // namespace

void StoryProxy::Init(const GameInitAck& ack)
{
  const int user = ack.profile ? ack.profile->userId : 0;
  // The same player keeps the choice and the tickets through a new Init. A lastRecoverTime of 0
  // marks the ticket number as not known yet.
  if (std::exchange(userId_, user) != user) {  // another player has logged in
    m_StoryInfoDict.clear();
    CurrentStoryID = CurrentMissionID = lastRecoverTime = airTicketCount = 0;
  }
  StoryDict = ack.storyList;
  for (const auto& [key, record] : ack.missionList) UpdateMissionData(record);
}

void StoryProxy::UpdateMissionData(const Mission& record)
{
  if (!record) return;
  // MissionProxy takes records of all types; only those whose row has the type Story go on from
  // here.
  MissionProxy::Same(mode)->AddMissionData(record);
  const auto* row = ConfigManager::Find(&Vd_taskConfig::taskId, record->missionId);
  if (!row || MissionInfo::GetMissionType(row->taskType) != MissionInfo::MissionType::Story) return;
  const auto info = std::make_shared<StoryInfo>(row, MissionInfo::MissionState::CouldRequest, record);
  if (info->State == MissionInfo::MissionState::Processing)
    MissionConditionManager::Instance()->AddConditionListener(info);
  AddStoryInfo(info);
}

void StoryProxy::UpdateStoryData(const StoryAtk& storyAtk)
{
  if (storyAtk.storyVo) StoryDict[storyAtk.storyVo->storyId] = storyAtk.storyVo;
  for (const auto& [key, record] : storyAtk.missionVoList) UpdateMissionData(record);
}

void StoryProxy::UpdateStoryCompleteTimes()
{
  if (const Story story = GetCurrentStoryData()) story->completeTimes++;
}

void StoryProxy::FinishFirstMission(int storyId)
{
  const Story story = GetStoryData(storyId);
  const int* first = story ? story->missions.Get("0") : nullptr;
  if (!first) return;
  // `first` points into story->missions, so it has to be used before that map is replaced below.
  MissionConditionManager::Instance()->RemoveConditionListener(*first);
  MissionTipUI::Forget(*first);
  Vo::IntMap left;
  for (const auto& [position, missionId] : story->missions) {
    // Numbers the rest from 0 again: {0: 7, 1: 8, 2: 9} becomes {0: 8, 1: 9}. The size is read
    // before the new key goes in.
    if (position != "0") left[left.size()] = missionId;
  }
  story->missions = left;
}

void StoryProxy::AddStoryInfo(const StoryInfoPtr& info)
{
  if (info) m_StoryInfoDict[info->MissionId] = info;
}

StoryInfoPtr StoryProxy::GetStoryInfo(std::int64_t missionId) const
{
  const auto found = m_StoryInfoDict.find(missionId);
  return found == m_StoryInfoDict.end() ? nullptr : found->second;
}

void StoryProxy::ClearStoryInfoDic()
{
  for (const auto& [missionId, info] : m_StoryInfoDict)
    MissionConditionManager::Instance()->RemoveConditionListener(missionId);
  m_StoryInfoDict.clear();
}

std::vector<const Vd_storyConfig*> StoryProxy::StoryConfigList()
{
  return ConfigManager::FindAll<Vd_storyConfig>();
}

bool StoryProxy::IsStoryOpen(const std::string& storyId) const
{
  const Story* story = StoryDict.Get(storyId);
  return story && *story;
}

StoryProxy::Story StoryProxy::GetStoryData(int storyId) const
{
  const Story* story = StoryDict.Get(storyId);
  return story ? *story : nullptr;
}

const Vd_storyConfig* StoryProxy::GetStoryConfig(int storyId) const
{
  return ConfigManager::Find(&Vd_storyConfig::storyId, storyId);
}

StoryProxy::Mission StoryProxy::GetCurrentMissionData() const
{
  return MissionProxy::Same(mode)->GetMissionData(CurrentMissionID);
}

StoryProxy::StoryState StoryProxy::GetStoryState(int storyId) const
{
  if (const Story story = GetStoryData(storyId)) {
    // The end time is checked first, so a travel with all missions done expires too. With an end
    // of 100 it is not over at 100, but at 101.
    if (story->storyEndTime < ServerTime::Now()) return StoryState::Expired;
    return story->missions.empty() ? StoryState::Done : StoryState::Running;
  }
  const auto* row = GetStoryConfig(storyId);
  if (!row || row->unlockLv > UserDataManager::Same(mode)->UserLevel()) return StoryState::Locked;
  const Story previous = GetStoryData(row->preStory);
  // A preStory of -1 means that no other travel has to be made first.
  const bool isNext = row->preStory == -1 || (previous && previous->completeTimes > 0);
  return isNext ? StoryState::CanStart : StoryState::Locked;
}

bool StoryProxy::IsOnTheWay(std::int64_t missionId) const
{
  return std::ranges::any_of(StoryDict, [=, this](const auto& entry) {
    const Story& story = entry.second;
    return story && GetStoryState(story->storyId) == StoryState::Running &&
           std::ranges::count(story->missions, missionId, [](const auto& mission) { return mission.second; });
  });
}

std::vector<StoryProxy::Mission> StoryProxy::GetMissionList(int storyId) const
{
  std::vector<Mission> missions;
  const Story story = GetStoryData(storyId);
  if (!story) return missions;
  for (const auto& [position, missionId] : story->missions) {
    // Missions that MissionProxy doesn't know are left out, so the list can be shorter than
    // story->missions.
    if (const Mission mission = MissionProxy::Same(mode)->GetMissionData(missionId))
      missions.push_back(mission);
  }
  return missions;
}

void StoryProxy::SetAirTicketCount(int count)
{
  airTicketCount = count;
  AirTicketChangeAction();
}

const Module_item_defConfig* StoryProxy::AirTicketConfig()
{
  return ConfigManager::Find(&Module_item_defConfig::itemDefId, AirTicketID);
}

int StoryProxy::ticketLimit()
{
  return Setting("ticketLimit");
}

int StoryProxy::recoverInterval()
{
  return std::max(0, Setting("ticketChargeInterval"));
}

int StoryProxy::recoverCount()
{
  return Setting("ticketChargeAmount");
}

void StoryProxy::TakeTicketInfo(const Vo::ModuleProfileInfo& info)
{
  const int interval = recoverInterval();
  // A time that lies ahead of the server clock counts as no time passed.
  const int passed = std::max(-ServerTime::Until(info.time), 0);
  const int missed = interval > 0 ? passed / interval : 0;
  // Keeps the part of the interval that has already run: with 600 seconds and 1500 passed, 2 were
  // missed and the current one began 300 seconds ago. Set this before the count, because listeners
  // read it.
  lastRecoverTime = ServerTime::Now() - (interval > 0 ? passed % interval : passed);
  const int count = Text::ToNumber<int>(Text::Replace(info.info, "\"", "")).value_or(0);
  // Gives the smaller of count + missed and the limit: 4 tickets, 2 missed and a limit of 5 make
  // min(4, 3) + 2 = 5.
  SetAirTicketCount(std::min(count, ticketLimit() - missed) + missed);
}

void StoryProxy::RecoverTickets()
{
  const int interval = std::max(recoverInterval(), 1), amount = recoverCount();
  // Counts at least one interval, even if the timer rings a little early.
  const int passed = std::max(-ServerTime::Until(lastRecoverTime), interval);
  lastRecoverTime = ServerTime::Now() - passed % interval;
  if (amount < 1) return;
  // Only whole portions that fit are added, and none when the count is already above the limit.
  // With 2 tickets of 5, portions of 1 and 2 intervals passed, 3 would fit and 2 are added.
  const int fitting = (ticketLimit() - airTicketCount) / amount;
  SetAirTicketCount(airTicketCount + amount * std::clamp(fitting, 0, passed / interval));
}
