/*
 * Drives the guild hall on the map: it fetches the invitations, derives the building's state from
 * them, and offers them one by one in a dialog. A finished building, a tap and some events request
 * the list; when it arrives, the state is derived again and then the waiting callbacks run. An
 * answered invitation leaves the local list before the server is told. Apart from this, a timer
 * broadcasts the change of day.
 */
#include "guild/hall/COCBuildingCtrller.h"

#include "config/TextOf.h"
#include "core/grid/CommonItemID.h"
#include "core/news/GlobalEvent.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/time/ServerTime.h"
#include "engine/messages/DialogParam.h"
#include "engine/messages/Tell.h"
#include "guild/hall/COCUI.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCInviteInfo.h"
#include "guild/members/COCNetHelper.h"
#include "items/goods/ID.h"
#include "items/town/SentText.h"
#include "missions/CocMissionEvent.h"
#include "orders/houses/FunctionalBuildingProxy.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "ui/tips/MapBubbleTipUIManager.h"

REFLECT(COCBuildingCtrller, GuildHouseCtrller, m_Atlas, m_InviteSpriteName, m_GOBubbleRoot)

void COCBuildingCtrller::Awake()
{
  GuildHouseCtrller::Awake();
  On(COCEvent::NewInvite, &COCBuildingCtrller::__OnNewInviteEvent);
  On(COCEvent::ClearInvite, &COCBuildingCtrller::__OnClearInviteEvent);
  On(GlobalEvent::ChangeLanguage, &COCBuildingCtrller::OnLanguage);
}

void COCBuildingCtrller::OnDisable()
{
  // A list that arrives after this finds no callbacks, so an earlier tap no longer opens a window.
  m_RequestSuccess.clear();
  if (m_BubbleUI) MapBubbleTipUIManager::Instance()->RecycleUI(m_BubbleUI);
  m_BubbleUI = nullptr;
  GuildHouseCtrller::OnDisable();
}

// The hall is at the far edge of the map, so it is always drawn behind the things that are sorted.
void COCBuildingCtrller::ReDepth(const Grid&)
{
  object()->localPosition.z = CommonItemID::COCBuildingCtrllerZ;
}

void COCBuildingCtrller::_OnRegisterState()
{
  _RegisterState(COCState::Idle, {});
  _RegisterState(COCState::Invite, {this, &COCBuildingCtrller::__OnInviteStart});
}

int COCBuildingCtrller::_OnGetCurrentState(int state)
{
  // Until a list has arrived and the hall is ready, the given state is passed through. After that
  // the list decides: no invitations give 10, two give 11.
  if (!isListKnown_ || !_OnIsReadyToUse()) return state;
  return m_ListInviteInfo.empty() ? COCState::Idle : COCState::Invite;
}

void COCBuildingCtrller::Derive()
{
  _ChangeToCurrentState(false, m_CurrStateCache == static_cast<int>(ConstructionState::Finish));
}

void COCBuildingCtrller::_OnFinish(bool alreadyInMap)
{
  ConstructionCtrller2::_OnFinish(alreadyInMap);
  // Set before the early return below, so the day timer also runs where no invitations are
  // fetched.
  m_NextRefreshTimeByDay = FunctionalBuildingProxy::NextDay();
  const bool isOpen = COCHelper::Instance()->IsFunctionOpen() && Session::Mode() == GameMode::Self;
  if (!isOpen || !_OnIsReadyToUse()) return;
  if (!m_BubbleUI) m_BubbleUI = MapBubbleTipUIManager::Instance()->GetUI(MapBubbleTipUIType::Sprite);
  __RequestInviteList();
}

void COCBuildingCtrller::__UpdateRefreshDayTimer()
{
  // -1 means that `_OnFinish` hasn't started the timer yet.
  if (m_NextRefreshTimeByDay == -1 || ServerTime::Now() < m_NextRefreshTimeByDay) return;
  constexpr int day = 86400;
  // Counts on from the old mark, not from now, so the day keeps changing at the same hour. Missed
  // days are caught up one per frame: with a mark of 100000 and a time of 280000, three updates
  // broadcast, and the mark ends at 359200.
  m_NextRefreshTimeByDay += day;
  Messenger::Broadcast(CocMissionEvent::CocDailyRefMisson);
}

// Invitations

void COCBuildingCtrller::__RequestInviteList(const Delegate<void()>& callback)
{
  // Callbacks wait in one shared event, so the first list that arrives serves them all, even those
  // whose own request is still under way.
  if (callback) m_RequestSuccess.AddOnce(callback);
  const auto received = [this, answers = answers_](const std::vector<Invitation>& invitations) {
    isListKnown_ = true;
    // A list from before the player's last answer still has that invitation.
    if (answers == answers_) m_ListInviteInfo = invitations;
    // Must come before the callbacks, because `OpenOnTap` reads the cached state.
    Derive();
    // The event is emptied before it is called, so a callback that requests the list again is kept
    // for the next answer.
    std::exchange(m_RequestSuccess, {})();
  };
  // One failure drops all waiting callbacks. A later list still updates the state, but opens
  // nothing.
  const auto failed = [this](int, const std::string&) { m_RequestSuccess.clear(); };
  COCNetHelper::Instance()->SendCOCGetInviteList({this, received}, {this, failed});
}

// While the hall is locked, don't ask. With the list it would skip `_OnFinish`, where its bubble is made. The
// list is fetched there anyway.
void COCBuildingCtrller::__OnNewInviteEvent()
{
  if (m_BubbleUI) __RequestInviteList();
}

// The invitations contain names of neighbours and their guilds, which are different in each language.
void COCBuildingCtrller::OnLanguage()
{
  if (!m_ListInviteInfo.empty()) __OnNewInviteEvent();
}

void COCBuildingCtrller::__OnClearInviteEvent()
{
  ClearInvitations();
}

void COCBuildingCtrller::ClearInvitations()
{
  m_ListInviteInfo.clear();
  // The state isn't derived here and may stay Invite with an empty list, so `OpenOnTap` tests
  // both.
  __HideNewInviteBubble();
}

void COCBuildingCtrller::__HideNewInviteBubble()
{
  if (m_BubbleUI) m_BubbleUI->Hide();
}

void COCBuildingCtrller::__OnInviteStart(bool)
{
  __ShowNewInviteBubble();
}

void COCBuildingCtrller::__ShowNewInviteBubble()
{
  if (!m_BubbleUI) return;
  m_BubbleUI->Show(
      {.count = static_cast<int>(m_ListInviteInfo.size()),
       .posRange = {},
       .mapTarget = m_GOBubbleRoot,
       .clickCallback = {this, [this](const Ref<Object>&, const ItemInfoPtr&) { __ShowInvite(); }},
       .atlas = m_Atlas,
       .spriteName = m_InviteSpriteName});
}

void COCBuildingCtrller::_OnClicked(int state)
{
  ConstructionCtrller2::_OnClicked(state);
  COCHelper::Instance()->CheckAndSendCOCCheck();
  // The guild or the invitation opens only when the fresh list has come; if the request fails, the
  // tap opens nothing.
  __RequestInviteList({this, &COCBuildingCtrller::OpenOnTap});
}

void COCBuildingCtrller::OpenOnTap()
{
  const bool isInvited = m_CurrStateCache == COCState::Invite && !m_ListInviteInfo.empty();
  // A tap asks only once about an invitation. After that, the bubble over the house does.
  if (isInvited && askedCOCId_ != m_ListInviteInfo.front()->COCId()) return __ShowInvite();
  // With guilds 7 and 9 in the list, the first tap asks about 7 and the second opens the guild
  // window. Once 7 is answered, 9 is in front and is asked about in turn. In the states below 10
  // nothing opens.
  if (isInvited || m_CurrStateCache == COCState::Idle) COCHelper::OpenCOCUI();
}

void COCBuildingCtrller::__ShowInvite()
{
  // Reached when the last invitation has been answered; the state then goes back to Idle.
  if (m_ListInviteInfo.empty()) return Derive();
  // A copy, not a reference into the list. The dialog's callbacks keep the invitation alive if the
  // list is replaced, and `TakeAway` can compare with it while it erases.
  const Invitation invite = m_ListInviteInfo.front();
  askedCOCId_ = invite->COCId();
  const std::string guild = ID::ParseUnicodeZhString(invite->COCName());
  Tell::Dialog(DialogParam{
      .msg = TextOf("coc_txt_invitejoin", {SentText::Quote(invite->InviterName()), SentText::Quote(guild)}),
      .onConfirm = {this, [=, this] { __ConfirmInvite(invite); }},
      .hasCancelBtn = true,
      .onCancel = {this, [=, this] { __CancelInvite(invite); }},
      .replaceConfirmTxtKey = "COC_Tab_Join",
      .replaceCancelTxtKey = "coc_member_op_refuse"});
}

// The list may have changed while the dialog was open, so find the invitation by its guild.
void COCBuildingCtrller::TakeAway(const Invitation& invite)
{
  // Lists requested before this moment carry a lower count, so their content is ignored when they
  // arrive.
  answers_++;
  std::erase_if(m_ListInviteInfo, [&](const auto& other) { return other->COCId() == invite->COCId(); });
  __ShowNewInviteBubble();
}

void COCBuildingCtrller::__ConfirmInvite(const Invitation& invite)
{
  TakeAway(invite);
  COCNetHelper::Instance()->SendCOCConfirmInvite(invite->COCId(), {this, &COCBuildingCtrller::OnConfirmed});
}

void COCBuildingCtrller::OnConfirmed(COCNetStatus status)
{
  // A player who already has a guild can't use the other invitations either, so both cases clear
  // the list.
  const bool isIn = status == COCNetStatus::Success || status == COCNetStatus::AlreadyInCOC;
  if (isIn) ClearInvitations();
  if (status == COCNetStatus::Success) return COCUI::Enter();
  // After the message, a player who is in a guild goes to its window; otherwise the next
  // invitation is shown. The one that failed stays out of the local list until a new list brings
  // it back.
  const auto next =
      isIn ? Delegate<void()>(&COCUI::Enter) : Delegate<void()>(this, &COCBuildingCtrller::__ShowInvite);
  COCNetHelper::Instance()->ShowNetStatusInfo(status, next);
}

void COCBuildingCtrller::__CancelInvite(const Invitation& invite)
{
  TakeAway(invite);
  // A list that was asked for earlier may have come meanwhile, which still has this invitation.
  const auto cancelled = [=, this](COCNetStatus status) {
    // After a failure no further invitation is offered by itself; the bubble or a tap leads to the
    // next one.
    if (status != COCNetStatus::Success) return;
    // This also raises `answers_` again, so a list requested between the two calls and still on
    // its way is ignored.
    TakeAway(invite);
    __ShowInvite();
  };
  COCNetHelper::Instance()->SendCOCCancelInvite(invite->COCId(), {this, cancelled});
}
