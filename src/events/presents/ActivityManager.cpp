/*
 * Runs the two events from the entry into a town until they end. Init drops what is left of the
 * last stay and asks which events are on; the answer leads to the check of the pack and to the
 * request for the player's first week. HasSignActivity and HasLevelGiftPackActivity set the start
 * and end times, so they must run before BeginSign and BeginLevelGiftPack, which place the visitor
 * and start a timer that looks for the end each second. A level-up can also begin either event.
 * The pack's records live in the session's activity list.
 */
#include "events/presents/ActivityManager.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/news/SessionParts.h"
#include "core/time/DateTimeExtend.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "core/time/TownStay.h"
#include "customers/NPCManager2.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "events/presents/ActivityLevelGiftPackPanel.h"
#include "events/presents/ActivityProxy.h"
#include "events/store/RechargeProxy.h"
#include "items/goods/ID.h"
#include "items/town/DataUtility.h"
#include "items/town/UserDataManager.h"
#include "map/things/ConstructionManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/GameInitAck.h"
#include "net/Request.h"
#include "platform/base/Reflection.h"
#include "render/SkeletonAnimationPlayer.h"
#include "session/DataManager.h"

REFLECT(ActivityManager, Component)

namespace {

using KelEngine::UI::UIModule;

REGISTER SessionParts::Step(SessionStep::EnterActivities,
                            [](const GameInitAck*) { ActivityManager::Instance()->Init(); });
REGISTER SessionParts::Step(SessionStep::DisposeActivities,
                            [](const GameInitAck*) { ActivityManager::Instance()->Dispose(); });

constexpr int day = 86400, hour = 3600, minute = 60;

int Level()
{
  const auto& player = UserDataManager::Instance()->user;
  // Before the player is loaded the level is 0, so an event with a positive trigger level can't
  // begin.
  return player ? player->level : 0;
}

std::string KeyOf(const ActivityManager::Event& event)
{
  return std::to_string(event.indexId);
}

// Shows or hides the offer on the main screen.
void ShowOffer(bool isShown, const std::string& timeLeft = "")
{
  UIModule::Instance()->CallInterface(WindowName::GameMainUI, "DisplayLevelGiftPackInfo",
                                      {isShown, timeLeft});
}

void StopTimer(std::shared_ptr<Timer>& timer)
{
  if (timer) timer->Stop();
  timer = nullptr;
}

}  // namespace

void ActivityManager::Awake()
{
  RechargeProxy::Instance()->RechargeCallback += {this, &ActivityLevelGiftPackPanel::payResultHandler};
}

void ActivityManager::Init()
{
  // All this is reset before the check below, so that nothing from the last stay remains even if
  // Init stops there. While gmData is empty, IsOn is false for both events.
  signConfig = lgpConfig = nullptr;
  gmData.clear();
  signData = nullptr;
  // HasSignActivity would otherwise take the old moment as the beginning of the week.
  signActivatedTime = 0;
  Dispose();
  ShowOffer(false);
  if (!DataManager::Instance()->Available()) return;
  // Taken at the login only. A later entry into a town must not move these levels, because they
  // decide which pack was missed and which events a level-up has just opened.
  if (!DataManager::IsGameLoggedIn) firstLevel_ = knownLevel_ = Level();
  signConfig = ConfigManager::Find(&Event::type, static_cast<int32_t>(GEType::Sign));
  std::make_shared<Request>(APINameConst::ActivityGetActivityLibInfo, Args{AppData::USER_ID})
      ->Do({TownStay::Now(), this, &ActivityManager::OnGetGMDataSuccess});
}

void ActivityManager::Dispose()
{
  Clear();
  StopTimer(signTimer);
  StopTimer(lgpTimer);
}

void ActivityManager::Clear()
{
  for (const auto& [type, npc] : std::exchange(_npcs, {})) {
    if (npc) npc->object()->Destroy();
  }
}

void ActivityManager::OnGetGMDataSuccess(const std::shared_ptr<Vo::MapOf<Vo::ActivityVoGM>>& events)
{
  if (!events) return;
  // This must come first, because both calls below lead to IsOn, which reads it.
  gmData = *events;
  RequestSignData();
  RequestLevelGiftPackData();
}

void ActivityManager::RequestSignData()
{
  if (!signConfig || Level() < signConfig->triggerLv) return;
  const Args parameters{AppData::USER_ID, signConfig->indexId, ServerTime::Now()};
  std::make_shared<Request>(APINameConst::ActivityGetLoginInfo, parameters)
      ->SetImmediate(true)
      .Do({TownStay::Now(), this, &ActivityManager::OnGetSignData});
}

void ActivityManager::OnGetSignData(const std::shared_ptr<Vo::ActivitySignVo>& answer)
{
  signData = answer;
  // A time of 0 means that the week hasn't begun yet, and HasSignActivity then begins it now. A
  // negative time keeps the visitor away here.
  if (signData && signData->lastLoginTime >= 0 && HasSignActivity()) BeginSign();
}

void ActivityManager::RequestLevelGiftPackData()
{
  // The pack needs no request of its own: its record is already in the session's list.
  if (levelGiftPackData() && HasLevelGiftPackActivity()) BeginLevelGiftPack();
}

void ActivityManager::BeginSign()
{
  if (!signConfig) return;
  if (const auto npc = CreateNPC(*signConfig)) npc->SetBubbleState(SignHasBubble());
  // The timer starts even if no visitor could be placed, since it also closes the window at the
  // end.
  AwaitSecond(signTimer, &ActivityManager::onSignTimer);
}

void ActivityManager::BeginLevelGiftPack()
{
  if (!lgpConfig) return;
  if (const auto npc = CreateNPC(*lgpConfig)) npc->SetBubbleState(LevelGiftHasBubble());
  AwaitSecond(lgpTimer, &ActivityManager::onlgpTimer);
}

Vo::MapOf<Vo::ActivityVoLP>* ActivityManager::levelGiftPackData() const
{
  const auto* session = DataManager::Instance();
  // Points into the session itself, so a record that is added or changed through it is seen by
  // everyone who reads that list.
  return session->Available() ? &session->_->activityList : nullptr;
}

// Which events are running

bool ActivityManager::IsOn(const Event* event) const
{
  // An event that is null, not in the answer or has status 0 is off. The callers rely on the null
  // case: they use their config only after this test.
  const auto* known = event ? gmData.Get(KeyOf(*event)) : nullptr;
  return known && *known && (*known)->status != 0;
}

bool ActivityManager::HasSignActivity()
{
  if (!IsOn(signConfig) || Level() < signConfig->triggerLv) return false;
  const int now = ServerTime::Now();
  const bool hasBegun = signData && signData->lastLoginTime > 0;
  // The server's time comes first, then the moment found by an earlier call, and only then the
  // present moment. So repeated calls don't push the end further away.
  const int begins = hasBegun ? signData->lastLoginTime : signActivatedTime > 0 ? signActivatedTime : now;
  // The week lasts 7 * 86400 = 604800 seconds from that moment, not until a midnight.
  signExpTime = begins + SignDayCount * day;
  if (now >= signExpTime) return false;
  signActivatedTime = begins;
  return true;
}

bool ActivityManager::HasLevelGiftPackActivity()
{
  lgpConfig = nullptr;
  for (const Event* row : ConfigManager::FindAll<Event>()) {
    // The last matching row wins, so the order in which the rows come decides between several
    // packs that the player's level allows.
    if (row->type == static_cast<int>(GEType::LevelGiftPack) && row->triggerLv <= Level()) lgpConfig = row;
  }
  auto* const offers = levelGiftPackData();
  if (!offers || !IsOn(lgpConfig)) return false;
  const int now = ServerTime::Now();
  if (const auto* known = offers->Get(KeyOf(*lgpConfig)); known && *known) {
    // A record with a count other than 0 has been bought. An old record also keeps its first end,
    // so entering the town again doesn't prolong the offer.
    const bool isOpen = (*known)->count == 0 && now < (*known)->expireTime;
    if (isOpen) lgpExpTime = (*known)->expireTime;
    return isOpen;
  }
  // Without a record, a pack whose level was already passed at the login isn't offered any more.
  // With trigger level 10, a login at level 12 misses it, but a login at 10 or lower doesn't. A
  // new offer gets its record at once, and the next call finds the same end there.
  const bool isMissed = lgpConfig->triggerLv < firstLevel_;
  lgpExpTime = isMissed ? now - 1 : now + lgpConfig->duration;
  if (isMissed) return false;
  (*offers)[KeyOf(*lgpConfig)] = std::make_shared<Vo::ActivityVoLP>(
      Vo::ActivityVoLP{AppData::USER_ID, lgpConfig->indexId, 0, lgpExpTime, lgpConfig->eventId, {}});
  return true;
}

int ActivityManager::DaysSince(int moment)
{
  // Both moments are moved back to midnight before they are subtracted. From 23:00 to 01:00 the
  // result is 1, although only two hours have passed.
  const auto midnight = [](int time) { return DateTimeExtend::Get0ClockTime(time, false).ticks(); };
  return static_cast<int>((midnight(ServerTime::Now()) - midnight(moment)) / DateTime::ticksPerDay);
}

bool ActivityManager::SignHasBubble() const
{
  // On the first day DaysSince is 0 and only day 1 is checked; after three midnights days 1 to 4
  // are. Missed days count too, and the number never goes beyond 7.
  for (int one = 1; one <= std::min(DaysSince(signActivatedTime) + 1, SignDayCount); one++) {
    if (!IsSigned(one)) return true;
  }
  return false;
}

// The visitors

std::string ActivityManager::GetNPCResourceId(GEType activityType) const
{
  return ID::NPCResourceId(activityType == GEType::Sign ? 99010019 : 99010018);
}

Ref<ActivityNPC> ActivityManager::CreateNPC(const Event& config)
{
  const auto type = static_cast<GEType>(config.type);
  // BeginSign and BeginLevelGiftPack may run again for the same event, and there must not be two
  // visitors of one type.
  DeleteNPC(type);
  NPCManager2* const people = NPCManager2::Instance();
  const Ref<Object> prefab = people->GetNPCPrefab(GetNPCResourceId(type));
  // The position needs both x and y. Without them or the prefab the event runs without a visitor.
  if (!prefab || config.npcPositions.size() < 2) return {};
  const int x = config.npcPositions[0], y = config.npcPositions[1];
  const Ref<Object> visitor = prefab->Clone(people->object());
  visitor->name = "activity npc " + KeyOf(config);
  visitor->SetActive(true);
  visitor->localPosition = Vec3(Grid(x, y).Position());
  for (const auto& player : visitor->GetInChildren<SkeletonAnimationPlayer>())
    player->Play("idle1", 0, true, {}, "default", true, false);
  const Ref<ActivityNPC> npc = visitor->Get<ActivityNPC>();
  if (!npc) return {};
  // ActivityNPC reads this at the tap. With its default value each visitor would open the window
  // of the first week.
  npc->type = type;
  _npcs[type] = npc;
  ConstructionManager::AddSimpleDepthSortableThing(visitor, x, y, 1, 1, false, true,
                                                   SortableThingPriority::Thing);
  return npc;
}

void ActivityManager::DeleteNPC(GEType activityType)
{
  if (const Ref<ActivityNPC> npc = GetNPC(activityType)) npc->object()->Destroy();
  _npcs.erase(activityType);
}

Ref<ActivityNPC> ActivityManager::GetNPC(GEType activityType) const
{
  const auto found = _npcs.find(activityType);
  return found == _npcs.end() ? Ref<ActivityNPC>() : found->second;
}

// Each second

// Don't use a repeating timer: after a long pause it would run once for each second that has passed.
void ActivityManager::AwaitSecond(std::shared_ptr<Timer>& timer, void (ActivityManager::*task)(Timer*))
{
  // Stops the earlier timer, so that beginning an event twice doesn't leave two chains of ticks.
  // Each tick must call this again to get the next one.
  StopTimer(timer);
  timer = Timer::Make(1, {this, task}, true, true);
}

void ActivityManager::onSignTimer(Timer*)
{
  if (ServerTime::Now() > signExpTime) {
    DeleteNPC(GEType::Sign);
    UIModule::Instance()->CloseWindow(WindowName::ActivitySignPanel);
    return StopTimer(signTimer);
  }
  AwaitSecond(signTimer, &ActivityManager::onSignTimer);
  // Checked each second, because midnight may bring another present and a taken one may have been
  // the last.
  if (const auto npc = GetNPC(GEType::Sign)) npc->SetBubbleState(SignHasBubble());
}

void ActivityManager::onlgpTimer(Timer*)
{
  const int left = lgpExpTime - ServerTime::Now();
  if (left < 1) {
    UIModule::Instance()->CloseWindow(WindowName::ActivityLevelGiftPackPanel);
    return EndLevelGiftPack();
  }
  AwaitSecond(lgpTimer, &ActivityManager::onlgpTimer);
  if (const auto npc = GetNPC(GEType::LevelGiftPack)) npc->SetBubbleState(LevelGiftHasBubble());
  // With 172799 seconds left, the main screen gets 47 hours and 59 minutes.
  ShowOffer(true, TimeStringFormat::FormatAs(TextOf("time_hours_minutes"),
                                             {left / hour, left % hour / minute}, left));
}

void ActivityManager::EndLevelGiftPack()
{
  DeleteNPC(GEType::LevelGiftPack);
  ShowOffer(false);
  // Another tick would show the offer on the main screen again.
  StopTimer(lgpTimer);
}

// Actions of the player

// Several levels may have come at once.
void ActivityManager::OnUserLevelUp()
{
  // HasSignActivity comes first because it rejects a missing config and sets the moment that is
  // handed to the window. The second test finds events that this level-up has opened: from level 4
  // to 6, trigger level 5 passes, and at the next level-up it no longer does.
  if (HasSignActivity() && signConfig->triggerLv > knownLevel_) {
    PopupProxy::Instance()->AddPopUpPanel(WindowName::ActivitySignPanel, PopupPriority::SevenDayPopup,
                                          {signConfig, signActivatedTime});
    BeginSign();
  }
  if (HasLevelGiftPackActivity() && lgpConfig->triggerLv > knownLevel_) {
    PopupProxy::Instance()->AddPopUpPanel(WindowName::ActivityLevelGiftPackPanel,
                                          PopupPriority::LevelUpSevenDayPopup, {lgpConfig, lgpExpTime});
    BeginLevelGiftPack();
  }
  // The known level may rise only after both tests above, which need the old one. Going from 4 to
  // 6 looks at levels 5 and 6, so no level in between is skipped.
  while (knownLevel_ < Level()) {
    if (ActivityProxy::Instance()->FindRechargeRewardActivityLevelOpen(++knownLevel_))
      ActivityProxy::Instance()->parseRechargeRewardData();
  }
}

void ActivityManager::OpenActivityPanel(GEType activityType)
{
  const auto open = [](const char* window, const Event* event, int time) {
    // The meaning of the time depends on the window: the first week gets its beginning, the pack
    // gets its end.
    if (event && UIModule::Exists(window)) UIModule::Instance()->GetWindow(window)->Open({event, time});
  };
  if (activityType == GEType::Sign) open(WindowName::ActivitySignPanel, signConfig, signActivatedTime);
  if (activityType == GEType::LevelGiftPack)
    open(WindowName::ActivityLevelGiftPackPanel, lgpConfig, lgpExpTime);
}

void ActivityManager::BuyLevelGiftPackSuccess()
{
  auto* const offers = levelGiftPackData();
  if (!lgpConfig || !offers) return;
  auto& record = (*offers)[KeyOf(*lgpConfig)];
  if (!record)
    record = std::make_shared<Vo::ActivityVoLP>(
        Vo::ActivityVoLP{AppData::USER_ID, lgpConfig->indexId, 0, lgpExpTime, lgpConfig->eventId, {}});
  // HasLevelGiftPackActivity treats the pack as closed from now on, even if its time isn't over.
  record->count = 1;
  EndLevelGiftPack();
}

bool ActivityManager::IsSigned(int wanted) const
{
  // The map's values are the numbers of the days; its keys only count the entries.
  return signData &&
         std::ranges::any_of(signData->rewardDays, [&](const auto& taken) { return taken.second == wanted; });
}

bool ActivityManager::CanSignin() const
{
  return signData && static_cast<int>(signData->rewardDays.size()) < signData->day;
}

void ActivityManager::FinishSignOneDay(int dayIndex)
{
  if (!signData)
    signData = std::make_shared<Vo::ActivitySignVo>(Vo::ActivitySignVo{dayIndex, signActivatedTime, {}});
  // The size before the insertion becomes the key: with two entries under 0 and 1, the new one
  // gets 2. The day isn't checked for being there already.
  signData->rewardDays[signData->rewardDays.size()] = dayIndex;
}
