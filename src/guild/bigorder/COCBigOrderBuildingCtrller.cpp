/*
 * Makes the guild's order house follow the phases of the big order. Joining a guild, news of an
 * order, a tap, a finished construction and the end of a phase lead to `__RequestBigOrderInfo`.
 * `OnReceived` stores the answer, derives the state of the house from the phase and then runs the
 * callbacks that waited. The handler of each phase closes the windows of the other phases and may
 * show a bubble. `m_IsRequesting` keeps requests from overlapping, and `m_CanUpdatePhase` keeps
 * `Update` from asking before an answer or a pause.
 */
#include "guild/bigorder/COCBigOrderBuildingCtrller.h"

#include "core/grid/CommonItemID.h"
#include "core/grid/StringX.h"
#include "core/news/GlobalEvent.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "guild/bigorder/COCBigOrderAdvanceUI.h"
#include "guild/bigorder/COCBigOrderBonusUI.h"
#include "guild/bigorder/COCBigOrderInfo.h"
#include "guild/bigorder/COCBigOrderUI.h"
#include "guild/members/COCEvent.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCInfo.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "platform/base/Reflection.h"
#include "platform/device/Preferences.h"
#include "ui/tips/MapBubbleTipUIManager.h"

REFLECT(COCBigOrderBuildingCtrller, GuildHouseCtrller, m_AtlasBigOrderBubble, m_BigOrderBubbleSpriteName,
        m_AtlasBigOrderBonusBubble, m_BigOrderBubbleBonusSpriteName, m_GOBubblePos)

namespace {

// The player has seen an order, or its rewards, when the end of that phase is stored under this key.
std::string Key(const char* what)
{
  // Town and user are both part of the key, so accounts on the same device keep separate marks.
  const auto& town = UserDataManager::Instance()->verdaniaInfo;
  return std::string(what) + (town ? StringX::WipeQuotationMark(town->info) : "") + ":" +
         std::to_string(AppData::USER_ID);
}

std::string CommitKey()
{
  return Key("coc_bigorder_commit_key:");
}

std::string BonusKey()
{
  return Key("coc_bigorder_bonus_key:");
}

}  // namespace

void COCBigOrderBuildingCtrller::Awake()
{
  GuildHouseCtrller::Awake();
  On(COCEvent::JoinCOC, &COCBigOrderBuildingCtrller::OnJoinCOC_);
  On(COCEvent::QuitCOC, &COCBigOrderBuildingCtrller::OnQuitCOC_);
  On(COCEvent::GetNewBigOrder, &COCBigOrderBuildingCtrller::OnGetNewBigOrder);
  On(GlobalEvent::ChangeLanguage, &COCBigOrderBuildingCtrller::OnLanguage);
}

void COCBigOrderBuildingCtrller::OnDisable()
{
  // Left set, this would block later requests if the answer to the present one never got here.
  m_IsRequesting = false;
  m_RequestSuccess.clear();
  for (Ref<MapBubbleTipUI>* bubble : {&m_BigOrderBubble, &m_BigOrderBonusBubble}) {
    // The bubbles are handed back to their manager; `_OnFinish` gets new ones when the pointers
    // are empty.
    if (*bubble) MapBubbleTipUIManager::Instance()->RecycleUI(*bubble);
    *bubble = nullptr;
  }
  GuildHouseCtrller::OnDisable();
}

void COCBigOrderBuildingCtrller::ReDepth(const Grid&)
{
  object()->localPosition.z = CommonItemID::COCBigOrderBuildingCtrllerZ;
}

// The phases of the order

void COCBigOrderBuildingCtrller::_OnRegisterState()
{
  _RegisterState(COCBigOrderState::Advance, {this, &COCBigOrderBuildingCtrller::OnAdvance});
  _RegisterState(COCBigOrderState::BigOrder, {this, &COCBigOrderBuildingCtrller::OnBigOrder});
  _RegisterState(COCBigOrderState::Bonus, {this, &COCBigOrderBuildingCtrller::OnBonus});
}

int COCBigOrderBuildingCtrller::_OnGetCurrentState(int state)
{
  // Without an order, or before the house can be used, the state of the construction stands.
  if (!m_BigOrderInfo || !_OnIsReadyToUse()) return state;
  const COCBigOrderPhase phase = m_BigOrderInfo->bigOrderPhase();
  // Phase 1 gives `Advance` itself, phase 2 the state after it, and so on. So the phases and the
  // states must keep the same order without gaps.
  return phase == COCBigOrderPhase::None ? state : static_cast<int>(phase) + COCBigOrderState::Advance - 1;
}

void COCBigOrderBuildingCtrller::Derive()
{
  _ChangeToCurrentState(false, m_CurrStateCache == static_cast<int>(ConstructionState::Finish));
}

void COCBigOrderBuildingCtrller::_OnFinish(bool alreadyInMap)
{
  ConstructionCtrller2::_OnFinish(alreadyInMap);
  // While guilds aren't open, no bubble is fetched and nothing is requested.
  if (!COCHelper::Instance()->IsFunctionOpen()) return;
  for (Ref<MapBubbleTipUI>* bubble : {&m_BigOrderBubble, &m_BigOrderBonusBubble}) {
    if (!*bubble) *bubble = MapBubbleTipUIManager::Instance()->GetUI(MapBubbleTipUIType::Sprite);
  }
  COCBigOrderAdvanceUI::Close();
  COCBigOrderUI::Close();
  COCBigOrderBonusUI::Close();
  HideBubbles();
  // Only the player's own house asks for an order, not one seen on a visit.
  if (Session::Mode() != GameMode::Self || !_OnIsReadyToUse()) return;
  const auto received = [this](const Guild& guild) {
    if (guild) __RequestBigOrderInfo({}, false);
  };
  // A guild that is already known will do, but its members must be known too, as `ShowBonusBubble`
  // needs the player's own entry. The order is requested only once there is a guild.
  COCHelper::Instance()->GetMyCOCInfo({this, received}, false, true, true);
}

void COCBigOrderBuildingCtrller::OnAdvance(bool)
{
  COCBigOrderUI::Close();
  COCBigOrderBonusUI::Close();
  HideBubbles();
}

void COCBigOrderBuildingCtrller::OnBigOrder(bool)
{
  COCBigOrderAdvanceUI::Close();
  COCBigOrderBonusUI::Close();
  HideBubbles();
  ShowBigOrderBubble();
}

void COCBigOrderBuildingCtrller::OnBonus(bool)
{
  COCBigOrderUI::Close();
  COCBigOrderAdvanceUI::Close();
  HideBubbles();
  ShowBonusBubble();
}

// The server only tells the end of the present phase, so ask it again at that time.
void COCBigOrderBuildingCtrller::Update()
{
  // Without a phase there is no end to wait for. A new order is then announced by
  // `GetNewBigOrder`.
  const bool isKnown = m_BigOrderInfo && m_BigOrderInfo->bigOrderPhase() != COCBigOrderPhase::None;
  if (!m_CanUpdatePhase || !isKnown || m_BigOrderInfo->bigOrderPhaseLeftTime() > 0) return;
  __RequestBigOrderInfo({this, &COCBigOrderBuildingCtrller::Derive}, true);
}

void COCBigOrderBuildingCtrller::__RequestBigOrderInfo(const Delegate<void()>& callback, bool forceRefresh)
{
  m_CanUpdatePhase = false;
  // Queued before the check below, so a caller that comes during a request still gets its callback
  // when that one is answered. Its `forceRefresh` then has no effect.
  if (callback) m_RequestSuccess.AddOnce(callback);
  if (std::exchange(m_IsRequesting, true)) return;
  // Remembered so that `OnReceived` can tell whether the answer has moved on to another phase; 0
  // if no order was held.
  const int phase = m_BigOrderInfo ? static_cast<int>(m_BigOrderInfo->bigOrderPhase()) : 0;
  const auto received = [this, phase](const BigOrder& bigOrder, const Guild& guild) {
    OnReceived(phase, bigOrder, guild);
  };
  const auto failed = [this](int, const std::string&) { OnFailed(); };
  COCHelper::Automatic()->GetBigOrderInfo({this, received}, forceRefresh, {this, failed});
}

void COCBigOrderBuildingCtrller::OnReceived(int phaseBefore, const BigOrder& bigOrder, const Guild& guild)
{
  // If phase 2 was known and phase 2 comes back with -3 left, this much is added. A different
  // phase, or a time of 0 or more, is left as it is.
  constexpr int ForceAddTimeForServerTimeError = 120;
  m_IsRequesting = false;
  m_BigOrderInfo = guild ? bigOrder : nullptr;  // the player may have left the guild meanwhile
  m_COCInfo = guild;
  // The server's clock may be late. Then don't ask again at once.
  if (bigOrder && static_cast<int>(bigOrder->bigOrderPhase()) == phaseBefore &&
      bigOrder->bigOrderPhaseLeftTime() < 0)
    bigOrder->ForceAddPhaseTime(ForceAddTimeForServerTimeError);
  // Must come before the callbacks, because `OpenOnTap` chooses the window by the state that is
  // set here.
  Derive();
  // Emptied before the call, because a callback such as `OnLanguage` can start a new request. For
  // the same reason `m_CanUpdatePhase` is set first: afterwards it would undo the block of that
  // new request.
  const auto waiting = std::exchange(m_RequestSuccess, {});
  m_CanUpdatePhase = true;
  waiting();
}

// Wait before the next try, or a phase that is over would cause a request in each frame.
void COCBigOrderBuildingCtrller::OnFailed()
{
  constexpr float pause = 10;
  m_IsRequesting = false;
  // The waiting callbacks are dropped, so a tap whose request fails opens no window.
  m_RequestSuccess.clear();
  // A tap may start another request during the pause. Then `Update` stays blocked until that one
  // has ended.
  CallLater(pause, {this, [this] { m_CanUpdatePhase = !m_IsRequesting; }});
}

// Events

void COCBigOrderBuildingCtrller::OnJoinCOC_()
{
  if (Session::Mode() == GameMode::Self) __RequestBigOrderInfo({}, false);
}

void COCBigOrderBuildingCtrller::OnQuitCOC_()
{
  if (Session::Mode() != GameMode::Self) return;
  m_COCInfo = nullptr;
  m_BigOrderInfo = nullptr;
  // With the order gone, `_OnGetCurrentState` returns the state of the construction again.
  Derive();
}

// Neighbours' guilds have a name in each language. The answer contains those of the ranking and that of the
// player's own guild, which the message board shows too.
void COCBigOrderBuildingCtrller::OnLanguage()
{
  if (Session::Mode() != GameMode::Self || !m_COCInfo) return;
  // An answer that is on its way may still be in the old language. So ask again after it.
  if (m_IsRequesting) return m_RequestSuccess.AddOnce({this, &COCBigOrderBuildingCtrller::OnLanguage});
  __RequestBigOrderInfo({}, true);
}

void COCBigOrderBuildingCtrller::OnGetNewBigOrder()
{
  // The news is passed on only after the answer, so that listeners get the order along with it.
  __RequestBigOrderInfo({this, &COCBigOrderBuildingCtrller::TellNewBigOrder}, true);
}

void COCBigOrderBuildingCtrller::TellNewBigOrder()
{
  // Both are null if the answer came without a guild.
  Messenger::Broadcast(COCEvent::RefreshBigOrder, {m_BigOrderInfo, m_COCInfo});
}

// Bubbles

void COCBigOrderBuildingCtrller::HideBubbles()
{
  for (const auto& bubble : {m_BigOrderBubble, m_BigOrderBonusBubble}) {
    if (bubble) bubble->Hide();
  }
}

void COCBigOrderBuildingCtrller::ShowBigOrderBubble()
{
  const int seen = Preferences::GetInt(CommitKey(), -1);
  // If the order seen last ended at 5000, the bubble stays away until an order has another end. -1
  // stands for none seen yet.
  if (!m_BigOrderBubble || seen == m_BigOrderInfo->bigOrderCommitEndTime()) return;
  m_BigOrderBubble->Show(
      {.count = 1,
       .posRange = {},
       .mapTarget = m_GOBubblePos,
       .clickCallback = {this, [this](const Ref<Object>&, const ItemInfoPtr&) { OpenBigOrder(false); }},
       .atlas = m_AtlasBigOrderBubble,
       .spriteName = m_BigOrderBubbleSpriteName});
}

void COCBigOrderBuildingCtrller::ShowBonusBubble()
{
  const auto member = COCHelper::Automatic()->myMemberInfo();
  const int seen = Preferences::GetInt(BonusKey(), -1);
  // A member who can't accept a reward gets no bubble, even if this phase hasn't been seen.
  if (!m_BigOrderBonusBubble || !member || !member->CanAcceptBonus()) return;
  if (seen == m_BigOrderInfo->bigOrderBonusEndTime()) return;
  m_BigOrderBonusBubble->Show(
      {.count = 1,
       .posRange = {},
       .target = m_Sprite,
       .clickCallback = {this, [this](const Ref<Object>&, const ItemInfoPtr&) { OpenBonus(); }},
       .atlas = m_AtlasBigOrderBonusBubble,
       .spriteName = m_BigOrderBubbleBonusSpriteName});
}

// Windows

void COCBigOrderBuildingCtrller::_OnClicked(int state)
{
  ConstructionCtrller2::_OnClicked(state);
  COCHelper::Instance()->CheckAndSendCOCCheck();
  // The window opens only after the answer, since the phase may have changed or the player may
  // have left the guild since the last one.
  __RequestBigOrderInfo({this, &COCBigOrderBuildingCtrller::OpenOnTap}, true);
}

void COCBigOrderBuildingCtrller::OpenOnTap()
{
  if (!m_COCInfo) return COCHelper::LeadToGuilds();
  switch (m_CurrStateCache) {
    case COCBigOrderState::Advance:
      HideBubbles();
      return COCBigOrderAdvanceUI::Open({m_BigOrderInfo});
    case COCBigOrderState::BigOrder:
      return OpenBigOrder(true);
    case COCBigOrderState::Bonus:
      return OpenBonus();
    // No phase is running, so the tap opens no window.
    default:
      return;
  }
}

void COCBigOrderBuildingCtrller::OpenBigOrder(bool isFresh)
{
  // Marks the order as seen, whether the player came by the bubble or by a tap on the house.
  if (m_BigOrderInfo) Preferences::SetInt(CommitKey(), m_BigOrderInfo->bigOrderCommitEndTime());
  HideBubbles();
  // `isFresh` is true after a tap, which has just waited for an answer, and false from the bubble,
  // where the data may be older.
  COCBigOrderUI::Open({m_BigOrderInfo, m_COCInfo, isFresh});
}

// In this phase the ranking doesn't change any more, so the window needn't ask the server.
void COCBigOrderBuildingCtrller::OpenBonus()
{
  if (m_BigOrderInfo) Preferences::SetInt(BonusKey(), m_BigOrderInfo->bigOrderBonusEndTime());
  HideBubbles();
  COCBigOrderBonusUI::Open({m_BigOrderInfo, m_COCInfo});
}
