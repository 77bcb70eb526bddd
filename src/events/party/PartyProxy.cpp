/*
 * Follows the fair of a town, with separate objects for the player's own town and a visited one.
 * PartyListeningStart picks a row of the event table, sets the flags for the present moment and
 * sets timers for the changes still to come. The server's data arrives through Init, Init2 or
 * TakeParties and is kept in curActivityParty. curPartyState derives the view from flags, row and
 * data on each call, so nothing has to keep a stored view up to date. The two config rows in
 * PartyConfigManage are static and thus shared by both objects.
 */
#include "events/party/PartyProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "core/time/TimerWrap.h"
#include "core/time/TownStay.h"
#include "events/party/ActivityGetPartyInfo.h"
#include "events/party/PartyConfigManage.h"
#include "items/town/UserDataManager.h"
#include "missions/MissionProxy.h"
#include "net/GameInitAck.h"
#include "platform/device/Preferences.h"
#include "session/DataManager.h"
#include "ui/parts/GameMainUIEvent.h"

REGISTER SessionParts::Holder(HolderPlace::Party, [] { return PartyProxy::Automatic(); });
REGISTER SessionParts::Step(SessionStep::ClearParty, [](const GameInitAck*) {
  PartyProxy::Instance()->PartyListeningStop();
  PartyProxy::Neighbor()->PartyListeningStop();
});

namespace {

// The first is compared with the type of event rows, the second with the sysId of unlock rows.
constexpr int fair = 3, feature = 17000040;
constexpr int betweenGuests = 600;  // seconds
constexpr const char *previewKey = "isPreviewReward", *previewTimeKey = "isPreviewRewardTime";

template <class List>
int At(const List& list, int place)
{
  // A place outside the list gives 0: with three entries, place 2 gives the last one and place 3
  // gives 0.
  return place >= 0 && place < static_cast<int>(list.size()) ? list[place] : 0;
}

}  // namespace

void PartyProxy::NewOrClear()
{
  curActivityParty = nullptr;
  isPreview = IsOpen = IsSynced = false;
  // The game data may have been read anew since the last town: these rows would be gone.
  PartyConfigManage::eventConfig = nullptr;
  PartyConfigManage::partyConfig = nullptr;
  PartyListeningStop();
}

void PartyProxy::Init(const GameInitAck& ack)
{
  const auto& parties = ack.activityPartyList;
  // Only the first entry counts. An empty list means that this town has no fair data, which the
  // getters below treat as phase 0 and no guests.
  curActivityParty = parties.empty() ? nullptr : parties.begin()->second;
}

void PartyProxy::Init2(const GameInitAck& ack)
{
  // Init alone leaves this flag as it is. Until it is set, an open fair stays in the state
  // SyncingData.
  IsSynced = true;
  Init(ack);
}

void PartyProxy::TakeParties(const Parties& parties)
{
  const auto& town = DataManager::Instance()->_;
  if (!town) return;
  // The town's data is replaced first, since Init reads the list from there and keeps a pointer to
  // its entry.
  town->activityPartyList = parties;
  Automatic()->Init(*town);
}

// Times

void PartyProxy::PartyListeningStart()
{
  // Timers of an earlier run must go first, because the row chosen below may be another one.
  PartyListeningStop();
  if (!IsUnlocked()) return;
  const int now = ServerTime::Now();
  const auto rows = ConfigManager::FindAll(&Vd_game_eventConfig::type, fair);
  // Takes the first row that has not ended, so the order of the rows decides. A row that ends
  // exactly now is passed over, which lets OnTimerEnd move on to the next fair.
  const auto next = std::ranges::find_if(rows, [now](const auto* row) { return row->ending > now; });
  if (next == rows.end()) return;
  const auto* row = PartyConfigManage::eventConfig = *next;
  PartyConfigManage::partyConfig = ConfigManager::Find(&Vd_game_event_partyConfig::partyId, row->eventId);
  // The two rows are only useful together, so an event without its party row counts as no fair.
  if (!PartyConfigManage::partyConfig) {
    PartyConfigManage::eventConfig = nullptr;
    return;
  }
  // With preview at 100, start at 200 and end at 300, a call at 150 gives isPreview but not
  // IsOpen, and sets the timers for start and end. A call at 250 gives both flags, asks the server
  // at once and needs only the end timer of these three.
  isPreview = now >= row->preview;
  IsOpen = now >= row->starting;
  if (!isPreview) After("preview", ServerTime::Until(row->preview), &PartyProxy::OnTimerPreview);
  if (IsOpen) {
    RequestInfo();
  } else {
    After("start", PartyConfigManage::GetOpenTime(), &PartyProxy::OnTimerStart);
  }
  After("end", ServerTime::Until(row->ending), &PartyProxy::OnTimerEnd);
  if (mode == GameMode::Self) After("guests", betweenGuests, &PartyProxy::LookForGuests);
}

void PartyProxy::After(const char* name, int seconds, Timer task)
{
  // Both objects use the same TimerWrap, which finds timers by name. Without the prefix, stopping
  // one town's timers would hit the other's.
  const std::string timer =
      (mode == GameMode::Self ? "Party, own, " : "Party, visited, ") + std::string(name);
  // LookForGuests sets its timer again and again under one name, which should be listed once.
  if (std::ranges::find(mTimerList, timer) == mTimerList.end()) mTimerList.push_back(timer);
  TimerWrap::Instance()->ListenToTimer(
      timer, {}, {TownStay::Now(), [=, this](const Args& args) { (this->*task)(args); }}, seconds, false);
}

void PartyProxy::PartyListeningStop()
{
  // The list is emptied before the loop runs, so a second call finds nothing to destroy.
  for (const std::string& name : std::exchange(mTimerList, {})) TimerWrap::Instance()->DestroyTimer(name);
}

void PartyProxy::OnTimerPreview(const Args&)
{
  isPreview = true;
  Refresh();
}

void PartyProxy::OnTimerStart(const Args&)
{
  // From here curPartyState gives SyncingData, unless IsSynced is already set, until the server's
  // data comes in through Init2.
  IsOpen = true;
  RequestInfo();
}

void PartyProxy::OnTimerEnd(const Args&)
{
  isPreview = IsOpen = IsSynced = false;
  // This has to come before PartyListeningStart, because it stores the end time of the current
  // row, and that call may put the next fair's row in its place. Refresh comes last so that the
  // views show the newly found state.
  SetisPreviewReward(false);
  curActivityParty = nullptr;
  PartyListeningStart();
  Refresh();
}

void PartyProxy::Refresh()
{
  onRefreshCall();
  OnRefreshCallMap();
  Messenger::Broadcast(GameMainUIEvent::RefreshBtnsVisible);
}

// Requests

void PartyProxy::RequestInfo()
{
  // Without a loaded user for this town, nothing is sent.
  if (UserDataManager::Same(mode)->user) std::make_shared<ActivityGetPartyInfo>(this)->Do();
}

void PartyProxy::GetMissionVo()
{
  if (!curActivityParty) return;
  for (const auto& [key, task] : curActivityParty->taskIds) {
    // Each task is asked for separately, and each answer redraws the list.
    MissionProxy::Ask(task, true, {TownStay::Now(), [this] { onRefreshScrollViewCall(); }});
  }
}

// Forgets the progress that the same tasks had at the last fair.
void PartyProxy::BeginStage()
{
  if (!curActivityParty) return;
  // The old records go before the new request, so IsReady cannot count old progress while the
  // answers are on their way.
  for (const auto& [key, task] : curActivityParty->taskIds) MissionProxy::Instance()->RemoveMissionData(task);
  GetMissionVo();
}

// The fair's state

bool PartyProxy::IsUnlocked() const
{
  const auto& host = UserDataManager::Same(mode)->user;
  return host && host->level >= getUnlockLv();
}

int PartyProxy::getUnlockLv() const
{
  const auto* row = ConfigManager::Find(&Vd_game_system_unlockConfig::sysId, feature);
  // Without a row the level is 0, so the fair is not held back by level.
  return row ? row->level : 0;
}

PartyState PartyProxy::curPartyState() const
{
  const auto* row = PartyConfigManage::partyConfig;
  // The order of these checks matters. Phase and status mean little before the server's data is
  // there, so this comes first.
  if (IsOpen && !IsSynced) return PartyState::SyncingData;
  if ((!isPreview && !IsOpen) || !IsUnlocked() || !row) return PartyState::StartViewNone;
  // Phases count from 0: with three rewards, phases 0 to 2 are stages and phase 3 means that all
  // are done.
  if (curPhase() >= static_cast<int>(row->phaseRewardss.size())) return PartyState::EndGetRewardView;
  if (!isPreview) return PartyState::StartViewNone;
  if (!IsOpen) return PartyState::StartViewPreview;
  if (Session::Mode() == GameMode::Other) {
    const bool isHeld = curActivityParty && curActivityParty->status == 1;
    return isHeld ? PartyState::InviteFriends : PartyState::StartViewNone;
  }
  // isReceiveReward is also true without fair data, so that case passes on and ends as
  // StartViewNone in the last line.
  if (!isReceiveReward()) return PartyState::ValentimesDayReceive;
  if (!isPreviewReward()) return PartyState::ValentimesDayPreview;
  return curActivityParty ? PartyState::CurrentStage : PartyState::StartViewNone;
}

bool PartyProxy::IsAvailable() const
{
  const PartyState state = curPartyState();
  // SyncingData counts as available, while the preview does not, because the fair is not open yet.
  return IsOpen && state != PartyState::StartViewNone && state != PartyState::EndGetRewardView;
}

// Stored on this device. The stored time makes sure that it only counts for one fair.
bool PartyProxy::isPreviewReward() const
{
  return ServerTime::Now() <= Preferences::GetInt(previewTimeKey) && Preferences::GetInt(previewKey) == 1;
}

void PartyProxy::SetisPreviewReward(bool isSeen)
{
  Preferences::SetInt(previewKey, isSeen);
  Preferences::SetInt(previewTimeKey, PartyConfigManage::GetEndTime());
}

std::string PartyProxy::getResources() const
{
  const auto* row = PartyConfigManage::partyConfig;
  if (!row || row->resources.empty() || curPartyState() == PartyState::StartViewNone) return "";
  // After the last stage the phase is one too high, so the last picture stays: with three
  // pictures, phase 3 still gives index 2. The check for an empty list above keeps the upper bound
  // from becoming -1.
  const auto last = static_cast<int>(row->resources.size()) - 1;
  return row->resources[std::clamp(curPhase(), 0, last)];
}

int PartyProxy::joinPeople() const
{
  return curActivityParty ? static_cast<int>(curActivityParty->friends.size()) : 0;
}

int PartyProxy::joinPeopleMax() const
{
  const auto* row = PartyConfigManage::partyConfig;
  return row ? At(row->joins, curPhase()) : 0;
}

bool PartyProxy::IsInFriends() const
{
  const auto& player = UserDataManager::Instance()->user;
  return curActivityParty && player && std::ranges::any_of(curActivityParty->friends, [&](const auto& seat) {
           return seat.second && seat.second->userId == player->userId;
         });
}

int PartyProxy::getMaxJoinCount() const
{
  return PartyConfigManage::partyConfig ? PartyConfigManage::partyConfig->joinLimit : 0;
}

int PartyProxy::getEndTime() const
{
  return PartyConfigManage::partyConfig ? ServerTime::Until(PartyConfigManage::GetEndTime()) : 0;
}

int PartyProxy::getOpenTime() const
{
  return PartyConfigManage::partyConfig ? PartyConfigManage::GetOpenTime() : 0;
}

int PartyProxy::getRewardTime() const
{
  return curActivityParty ? ServerTime::Until(curActivityParty->limitTime) : 0;
}

bool PartyProxy::isFinishAllTask() const
{
  // Only the numbers are compared, so finishTaskIds must hold each task once. Three of three tasks
  // with one of two guests is not finished yet.
  return curActivityParty && curActivityParty->finishTaskIds.size() == curActivityParty->taskIds.size() &&
         joinPeople() == joinPeopleMax();
}

bool PartyProxy::IsReady(int task)
{
  const auto record = MissionProxy::Instance()->GetMissionData(task);
  const auto* row = ConfigManager::Find(&Vd_taskConfig::taskId, task);
  const auto* condition =
      row && !row->conditionIds.empty()
          ? ConfigManager::Find(&Vd_task_conditionConfig::conditionId, row->conditionIds.front())
          : nullptr;
  // Only the first condition of a task is looked at. A count of 5 is met from progress 5 on, and a
  // missing record or row means not ready.
  return record && condition && MissionInfo::Progress(*record, condition->conditionId) >= condition->count;
}

bool PartyProxy::HasSomethingToDo() const
{
  const PartyState state = curPartyState();
  if (state == PartyState::ValentimesDayReceive) return true;
  // CurrentStage is only given when curActivityParty is set, so the code below uses it without a
  // check.
  if (state != PartyState::CurrentStage) return false;
  const auto isTaken = [this](int task) {
    return std::ranges::any_of(curActivityParty->finishTaskIds,
                               [task](const auto& entry) { return entry.second == task; });
  };
  return isFinishAllTask() || std::ranges::any_of(curActivityParty->taskIds, [&](const auto& entry) {
           return !isTaken(entry.second) && IsReady(entry.second);
         });
}

// Guests come without a message from the server, so the game looks for them.
void PartyProxy::LookForGuests(const Args&)
{
  if (curPartyState() == PartyState::CurrentStage && joinPeople() < joinPeopleMax()) RequestInfo();
  // The timer is set again even if nothing was asked, since the next stage may have free seats.
  After("guests", betweenGuests, &PartyProxy::LookForGuests);
}

void PartyProxy::SetcurPhase(int phase)
{
  if (curActivityParty) curActivityParty->phase = phase;
}

void PartyProxy::SetisReceiveReward(bool isReceived)
{
  // True is stored as 1, the value that isReceiveReward looks for.
  if (curActivityParty) curActivityParty->status = isReceived;
}

std::shared_ptr<Vo::ActivityVoLP> PartyProxy::curActivityVoLP() const
{
  const auto& town = DataManager::Instance()->_;
  const auto* event = PartyConfigManage::eventConfig;
  if (!town || !event) return nullptr;
  // The event's indexId, not its eventId, is what the server's records carry as activityId.
  const auto found = std::ranges::find_if(town->activityList, [&](const auto& entry) {
    return entry.second && entry.second->activityId == event->indexId;
  });
  return found == town->activityList.end() ? nullptr : found->second;
}
