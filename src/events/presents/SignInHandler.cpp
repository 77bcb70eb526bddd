/*
 * Takes a daily present from the tap to the player, and keeps the main button and its red dot up
 * to date. A login announces the button, offers the window at most once a day for the same player,
 * and starts a timer that sets itself again after each midnight. A tap arrives as a SignIn event
 * and becomes a request; after its success the shared data in ActivityProxy changes first, and
 * then the window and the hint are renewed from it.
 */
#include "events/presents/SignInHandler.h"

#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "core/time/TimerWrap.h"
#include "core/time/TownStay.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "events/presents/ActivityProxy.h"
#include "events/presents/SignInEvent.h"
#include "items/goods/EntityManager.h"
#include "items/town/FeatureProxy.h"
#include "items/town/UserDataManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "session/GameEnterEvent.h"

REGISTER SessionParts::Handler(HandlerPlace::SignIn, [] { return std::make_unique<SignInHandler>(); });

namespace {

using KelEngine::UI::UIModule;

void UpdatePanel()
{
  UIModule::Instance()->CallInterface(WindowName::SignInPanel, "UpdatePanel");
}

bool IsOpen()
{
  return FeatureProxy::Automatic()->IsAvailable(FeatureCategory::SYS_ID_17000036);
}

std::string DateOf(int moment)
{
  constexpr int inLocalTime = 1;
  return TimeStringFormat::FormatDateTime(moment, inLocalTime);
}

}  // namespace

SignInHandler::SignInHandler()
{
  On(SignInEvent::OpenSignInPanel, &SignInHandler::Open);
  On(SignInEvent::SwitchTab, &SignInHandler::SwitchTab);
  On(SignInEvent::SignIn, &SignInHandler::Sign);
  On(GameEnterEvent::LoginSuccess, &SignInHandler::EnterTown);
}

void SignInHandler::Open()
{
  ActivityProxy* const holder = ActivityProxy::Automatic();
  holder->OnUpdate();
  // Only when a new notice is there and no daily present waits does the window begin with the
  // notice. Otherwise `first` is null, and SignInPanel takes the first entry.
  const bool hasOnlyNews = holder->noticeHintState && !holder->loginHintState();
  const auto first = hasOnlyNews ? holder->GetActivityData(ActivityType::Notice) : nullptr;
  UIModule::Instance()->GetWindow(WindowName::SignInPanel)->Open({holder->Activies(), first});
  if (!ActivityProxy::Instance()->noticeHintState) return;
  // This must come after the choice of the first tab, which depends on the notices being unseen.
  ActivityProxy::Instance()->MarkNoticesSeen();
  UpdateHintState();
}

void SignInHandler::SwitchTab(const Args& args)
{
  UIModule::Instance()->CallInterface(WindowName::SignInPanel, "SwitchTab", args);
}

// The player gets the present after the server has answered, even if the depot has become full meanwhile.
void SignInHandler::Sign(std::shared_ptr<SignInData> day)
{
  ActivityProxy* const holder = ActivityProxy::Instance();
  // No request is sent for a signed day, so the flag must be cleared here, or no cell would accept
  // a tap again.
  if (day->bSigned) {
    holder->SignClickWaiting = false;
    return;
  }
  const EntityParam fromFinger = EntityParam().AddAnyWay();
  // The request and SignToday use this same moment, so an answer that comes after midnight still
  // counts for the day of the tap.
  const int now = ServerTime::Now();
  const auto request = std::make_shared<Request>(APINameConst::ActivitySigned, Args{AppData::USER_ID, now});
  // The cell already marked itself as signed at the tap. Drawing it again here shows what the data
  // really says.
  request->Finally([holder] {
    holder->SignClickWaiting = false;
    UpdatePanel();
  });
  request->Do({TownStay::Now(), [=, this] {
                 EntityManager::Instance()->Do(day->bonous, fromFinger);
                 holder->SignToday(now);
                 holder->OnUpdate();
                 // The window and the hint come last, because both read the data changed just
                 // above.
                 UpdatePanel();
                 UpdateHintState();
               }});
}

void SignInHandler::EnterTown()
{
  auto& levels = UserDataManager::Automatic()->OnUserLevelChangedCallback;
  // Removing the callback first keeps it from being registered twice when another login follows.
  // In the mode `Other` it stays removed.
  levels -= {this, &SignInHandler::UserLevelUp};
  if (Session::Mode() == GameMode::Other) return;
  levels += {this, &SignInHandler::UserLevelUp};
  UserLevelChangedData now;
  now.newLevel = UserDataManager::Instance()->user->level;
  // With -1 as the old level, even level 0 counts as a rise, so UserLevelUp doesn't turn this
  // first call away.
  now.oldLevel = -1;
  UserLevelUp(now);
  OfferOnceADay();
  AwaitMidnight();
}

void SignInHandler::OfferOnceADay()
{
  const int now = ServerTime::Now();
  // Another player on the same day gets an own offer, so the user is compared as well as the date.
  const bool isOffered = lastPopUser_ == AppData::USER_ID && DateOf(lastPopTime) == DateOf(now);
  // UpdateHintState stands first so that it also runs, and sends the red dot, when the window was
  // already offered today.
  if (!UpdateHintState() || isOffered) return;
  PopupProxy::Instance()->AddPopUpEvent(WindowName::SignInPanel, SignInEvent::OpenSignInPanel,
                                        PopupPriority::SignInPanel);
  lastPopTime = now;
  lastPopUser_ = AppData::USER_ID;
}

// If the game stays open at midnight, the next present must appear too.
void SignInHandler::AwaitMidnight()
{
  constexpr int day = 86400, later = 2;
  // Seconds since local midnight. At 23:00 it is 82800, so the timer waits 86400 - 82800 + 2 =
  // 3602 seconds. The 2 extra seconds make sure that the new day has begun.
  const int sinceMidnight = (ServerTime::Now() + ServerTime::Instance()->timezoneOffset()) % day;
  const Delegate<void(const Args&)> begins(TownStay::Now(), [this](const Args&) {
    ActivityProxy::Instance()->OnUpdate();
    UpdatePanel();
    UpdateHintState();
    AwaitMidnight();
  });
  TimerWrap::Instance()->ListenToTimer("Midnight", {}, begins, day - sinceMidnight + later, false);
}

void SignInHandler::UserLevelUp(const UserLevelChangedData& change)
{
  if (change.oldLevel >= change.newLevel || !Session::Available()) return;
  Messenger::Broadcast(SignInEvent::UpdateActivie, {IsOpen()});
  UpdateHintState();
}

bool SignInHandler::UpdateHintState()
{
  const ActivityProxy* const own = ActivityProxy::Instance();
  // While the feature is closed there is no hint, whatever waits, and so OfferOnceADay doesn't
  // offer the window either.
  const bool isHint =
      (own->loginHintState() || own->noticeHintState || own->rechargeRewardState()) && IsOpen();
  Messenger::Broadcast(SignInEvent::UpdateState, {isHint});
  return isHint;
}
