/*
 * Turns the server's data and the config tables into one sorted list of entries, and works out the
 * red dots from it. Init parses the notices first, because that step empties the list except for
 * the daily presents; the presents for payments are built last. Later changes go through OnUpdate
 * or UpdateNoticeData, which build the affected entries again. Progress on payments stays in the
 * records of the town's activity list, while seen notices and events are kept in the device's
 * preferences.
 */
#include "events/presents/ActivityProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/DateTimeExtend.h"
#include "core/time/ServerTime.h"
#include "events/presents/SignInEvent.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "net/GameInitAck.h"
#include "platform/base/Text.h"
#include "platform/device/Preferences.h"
#include "session/DataManager.h"

REGISTER SessionParts::Holder(HolderPlace::Activity, [] { return ActivityProxy::Automatic(); });

namespace {

constexpr int secondsPerDay = 86400, shownDays = 15, signInId = 2, firstRechargeId = 10;

// Each player on this device has seen other notices.
std::string SeenNoticeTimeKey()
{
  return "seenNoticeTime" + std::to_string(AppData::USER_ID);
}

ActivityDataPtr MakeEntry(ActivityType type, int id, const char* title, const char* panelName)
{
  const auto entry = std::make_shared<ActivityData>(type);
  entry->Id = id;
  entry->Title = title;
  entry->PanelName = panelName;
  return entry;
}

const Vd_game_eventConfig* EventOf(const Vo::ActivityVoLP& record)
{
  return ConfigManager::Find(&Vd_game_eventConfig::indexId, record.activityId);
}

// The days that are shown may start near the end of the table and continue at its beginning. Then `first` is
// greater than `last`.
bool IsWithin(int index, int first, int last)
{
  return first <= last ? first <= index && index <= last : index >= first || index <= last;
}

}  // namespace

void ActivityProxy::NewOrClear()
{
  activies_.clear();
  signedInfo_ = nullptr;
  noticeHintState = SignClickWaiting = false;
}

void ActivityProxy::Init(const GameInitAck& ack)
{
  parseNoticeData(ack.noticeList);
  parseSignInData(ack.activitySignedInfo);
  parseRechargeRewardData();
}

void ActivityProxy::SetActivies(List list)
{
  activies_ = std::move(list);
  OnUpdate();
}

void ActivityProxy::OnUpdate()
{
  const ActivityDataPtr old = GetActivityData(ActivityType::Signin), today = MakeSignIn();
  // Only the contents are exchanged, so whoever holds the entry sees the new days. If there is no
  // such entry, none is added.
  if (old && today) old->signIn = today->signIn;
  parseRechargeRewardData();
}

void ActivityProxy::UpdateNoticeData(const Vo::MapOf<Vo::GmSaveNotice>& noticeDict)
{
  parseNoticeData(noticeDict);
  // parseNoticeData has removed the entries for payments, so they are built again.
  parseRechargeRewardData();
}

ActivityDataPtr ActivityProxy::GetActivityData(ActivityType type, int id) const
{
  const auto found = std::ranges::find_if(
      activies_, [&](const auto& data) { return data->Type == type && (id == -1 || data->Id == id); });
  return found == activies_.end() ? nullptr : *found;
}

void ActivityProxy::AddActivityData(const ActivityDataPtr& data)
{
  // Callers pass on what they have without a test: there may be no entry for the daily presents.
  if (!data) return;
  activies_.push_back(data);
  std::ranges::stable_sort(activies_, {}, [](const auto& one) { return std::pair(one->Type, one->Id); });
}

void ActivityProxy::ClearActivity(ActivityType type)
{
  std::erase_if(activies_, [&](const auto& data) { return data->Type == type; });
}

void ActivityProxy::parseNoticeData(const Vo::MapOf<Vo::GmSaveNotice>& dict)
{
  const ActivityDataPtr signIn = GetActivityData(ActivityType::Signin);
  activies_.clear();
  AddActivityData(signIn);
  noticeHintState = false;
  std::vector<std::shared_ptr<Vo::GmSaveNotice>> notices;
  for (const auto& [key, notice] : dict) {
    if (notice) notices.push_back(notice);
  }
  std::ranges::stable_sort(notices, std::greater(),
                           [](const auto& notice) { return std::pair(notice->startTime, notice->sort); });
  const int seen = Preferences::GetInt(SeenNoticeTimeKey(), 0);
  for (size_t i = 0; i < notices.size(); i++) {
    // The notices are sorted from the newest to the oldest, so the newest gets id 0.
    // MarkNoticesSeen relies on this when it stores the time of the first one.
    const auto entry = MakeEntry(ActivityType::Notice, static_cast<int>(i), "activity_notice", "Notice");
    entry->notice = notices[i];
    // If the last seen time is 500, notices from 700, 500 and 300 set the hint because of the
    // first one only.
    noticeHintState |= notices[i]->startTime > seen;
    AddActivityData(entry);
  }
}

// The same notices come again each time when the player returns home.
void ActivityProxy::MarkNoticesSeen()
{
  noticeHintState = false;
  const ActivityDataPtr newest = GetActivityData(ActivityType::Notice);
  if (newest) Preferences::SetInt(SeenNoticeTimeKey(), newest->notice->startTime);
  Preferences::Save();
}

void ActivityProxy::parseSignInData(const Vo::MapOf<Vo::ActivitySigned>& dict)
{
  // Only the first record is used. Without one the player counts as new, and MakeSignIn shows the
  // days from 1 to 15.
  signedInfo_ = dict.empty() ? nullptr : dict.begin()->second;
  ClearActivity(ActivityType::Signin);
  AddActivityData(MakeSignIn());
}

ActivityDataPtr ActivityProxy::MakeSignIn() const
{
  const auto rows = ConfigManager::FindAll<Vd_game_daily_bonusConfig>();
  const int count = static_cast<int>(rows.size());
  // Without rows there is nothing to show, and the remainders below would divide by zero.
  if (count == 0) return nullptr;
  int first = 1, last = shownDays, lastSigned = 0;
  bool isSignedToday = false;
  const int taken = signedInfo_ ? signedInfo_->currSignedCount : 0;
  if (taken > 0) {
    // The days are shown in blocks of 15. With 30 rows and 17 presents taken, 15 lie before this
    // block, so it begins at row 16, and the last taken row is 17.
    const int before = taken / shownDays * shownDays;
    first = (before + 1) % count;
    last = (before + shownDays) % count;
    // In that example 30 % 30 gives 0. The rows are counted from 1 here, so the last row is meant.
    if (last == 0) last = count;
    lastSigned = taken % count;
    isSignedToday = ServerTime::Now() - signedInfo_->signedTime < secondsPerDay;
  }
  const auto data = std::make_shared<ActivitySignInData>();
  data->totalSignedDays = signedInfo_ ? signedInfo_->totalSignedCount : 0;
  for (const auto* row : rows) {
    if (!IsWithin(row->indexId, first, last)) continue;
    const auto entry = std::make_shared<SignInData>(row);
    entry->bSigned = lastSigned >= row->indexId;
    // If row 17 was taken today, it stays today's row. From the next midnight on it is row 18.
    entry->bToday = row->indexId == (isSignedToday ? lastSigned : lastSigned + 1);
    data->days.push_back(entry);
  }
  std::ranges::stable_sort(data->days, {}, [](const auto& entry) { return entry->config->indexId; });
  const auto entry = MakeEntry(ActivityType::Signin, signInId, "activity_signin", "Sign in");
  entry->signIn = data;
  return entry;
}

// Does the same as the server: the next present can be taken from midnight on.
void ActivityProxy::SignToday(int moment)
{
  if (!signedInfo_) signedInfo_ = std::make_shared<Vo::ActivitySigned>();
  signedInfo_->currSignedCount++;
  signedInfo_->totalSignedCount++;
  // MakeSignIn takes a present as today's for 86400 seconds after this time. With the real time,
  // say 15:00, the next present would have to wait until 15:00 tomorrow.
  signedInfo_->signedTime = DateTimeExtend::BeginOfDay(moment);
}

// Although the method is const, it adds missing records to the town's list. They stay there, so
// later calls return the same pointers, by which parseRechargeRewardData recognises its entries.
std::vector<ActivityProxy::Record> ActivityProxy::EnumerateRechargeReward() const
{
  std::vector<Record> records;
  const auto& town = DataManager::Instance()->_;
  const auto& player = UserDataManager::Instance()->user;
  if (!town) return records;
  for (const Event* row : ConfigManager::FindAll<Event>()) {
    if (row->type != RechargeRewardsType) continue;
    const int now = ServerTime::Now();
    // A trigger level, beginning or end of 0 means that there is no such limit.
    if (row->triggerLv > 0 && (!player || player->level < row->triggerLv)) continue;
    if (row->starting > 0 && now < row->starting) continue;
    if (row->ending > 0 && row->ending < now) continue;
    // This must be a reference to the place in the list; a copy would lose the new record.
    Record& record = town->activityList[row->indexId];
    if (!record) record = std::make_shared<Vo::ActivityVoLP>();
    record->activityId = row->indexId;
    // IsNews and UpdateHint read the extra part without a test.
    if (!record->extra) record->extra = std::make_shared<Vo::ActivityVoLP::ExtraExt>();
    records.push_back(record);
  }
  return records;
}

const ActivityProxy::Event* ActivityProxy::FindRechargeRewardActivityLevelOpen(int level) const
{
  for (const Record& record : EnumerateRechargeReward()) {
    const Event* event = EventOf(*record);
    // Only running events are searched, so the player must already have reached the level when
    // this is called.
    if (event && event->triggerLv == level) return event;
  }
  return nullptr;
}

// Uses the known entries again, because the open window shows them.
void ActivityProxy::parseRechargeRewardData()
{
  // The copy keeps the old entries alive while the list is cleared and filled again.
  const List known = activies_;
  ClearActivity(ActivityType::RechargeRewards);
  int id = firstRechargeId;
  for (const Record& record : EnumerateRechargeReward()) {
    const Event* event = EventOf(*record);
    for (const auto* row : ConfigManager::FindAll<Vd_game_event_rechargeConfig>()) {
      if (!event || row->rechargeId != event->eventId) continue;
      const auto old = std::ranges::find_if(known, [&](const auto& entry) {
        // Both the row and the record must fit, since one event has an entry for each of its rows.
        // Entries of other types have no row here and don't match.
        return entry->recharge.config == row && entry->recharge.record == record;
      });
      const auto entry = old != known.end() ? *old
                                            : MakeEntry(ActivityType::RechargeRewards, 0,
                                                        "activity_title_recharge", "RechargeRewards");
      // The ids go on from 10 across all events, so the entries keep the order in which they are
      // built, even when old ones are used again.
      entry->Id = id++;
      entry->UID = std::to_string(record->activityId);
      entry->recharge = {record, row};
      AddActivityData(entry);
      UpdateHint(*entry);  // tells the main screen, which looks at all entries
    }
  }
}

void ActivityProxy::UpdateHint(ActivityData& data)
{
  const auto& [record, row] = data.recharge;
  if (!record || !row) return;
  const double paid = record->extra->totalPrice;
  // Counts the steps that the payments have reached. With steps 5, 10 and 20 and 12 paid, that is
  // 2. If one reward has been taken, one is left and the hint is on; after two it is off, unless
  // the event is news.
  const auto reached =
      static_cast<size_t>(std::ranges::count_if(row->values, [=](double value) { return value <= paid; }));
  const bool isAnyLeft = reached > record->extra->rewards.size();
  data.IsHint = isAnyLeft || IsNews(*record);
  Messenger::Broadcast(SignInEvent::HintChanged);
}

bool ActivityProxy::loginHintState() const
{
  const ActivityDataPtr entry = GetActivityData(ActivityType::Signin);
  return entry && entry->signIn && entry->signIn->isWaiting();
}

bool ActivityProxy::rechargeRewardState() const
{
  const auto isHint = [](const auto& data) {
    return data->Type == ActivityType::RechargeRewards && data->IsHint;
  };
  // The records are asked as well, because a running event may have no entry in the list yet.
  return std::ranges::any_of(activies_, isHint) ||
         std::ranges::any_of(EnumerateRechargeReward(),
                             [this](const Record& record) { return IsNews(*record); });
}

// These presents are only for players who have paid, so others get no red dot for them.
bool ActivityProxy::IsNews(const Vo::ActivityVoLP& record) const
{
  const bool isSeen =
      std::ranges::count(rechargeRewardFirstNotifyIds(), std::to_string(record.activityId)) > 0;
  return !isSeen && record.extra->totalPrice > 0;
}

std::vector<std::string> ActivityProxy::rechargeRewardFirstNotifyIds() const
{
  auto ids = Text::Split(Preferences::GetText(rechargeRewardFirstNotifyIdsKey), ",");
  // An empty preference or a stray comma could leave an empty id.
  std::erase(ids, "");
  return ids;
}

void ActivityProxy::SetrechargeRewardFirstNotifyIds(const std::vector<std::string>& ids)
{
  std::string joined;
  // The ids 3 and 7 become "3,7", the form that rechargeRewardFirstNotifyIds splits again.
  for (const std::string& id : ids) joined += (joined.empty() ? "" : ",") + id;
  Preferences::SetText(rechargeRewardFirstNotifyIdsKey, joined);
  Preferences::Save();
  // The hints are renewed only after the ids are stored, because IsNews reads them from the
  // preferences.
  for (const auto& data : activies_) {
    if (data->Type == ActivityType::RechargeRewards) UpdateHint(*data);
  }
}
