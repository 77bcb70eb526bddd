/*
 * Decides what a house with orders shows on the map and what a tap on it does. Once the building
 * is ready, `_OnFinish` fetches `m_Info`. Later events such as changed goods, an ended cooldown, a
 * server answer or a claimed reward lead to `Derive`, which has the state chosen anew. The state
 * sets the bubble, and `m_CurrStateCache` decides whether a tap opens the order or the reward. The
 * window shares `m_Info` and reports back through the callbacks it was opened with.
 */
#include "orders/houses/FunctionalBuildingCtrller2.h"

#include "core/basics/ObjectUtility.h"
#include "core/news/Session.h"
#include "core/time/ServerTime.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/UserDataManager.h"
#include "map/things/ThingKinds.h"
#include "orders/houses/ConstructionOrderUI.h"
#include "orders/houses/FunctionalBuildingProxy.h"
#include "orders/letters/OrderRequests.h"
#include "platform/base/Reflection.h"
#include "ui/tips/MapBubbleTipUIManager.h"

REFLECT(FunctionalBuildingCtrller2, ConstructionCtrller2)

namespace {

using KelEngine::UI::UIModule;

constexpr int wishingHouses = 2816;
REGISTER ThingKinds::Kind(wishingHouses, {.controller = ThingKinds::Add<FunctionalBuildingCtrller2>});

int LevelOf(const FunctionalBuildingInfo& info)
{
  const auto progress = info.GetCurrentProgress();
  return progress ? progress->currLevel : -1;
}

}  // namespace

void FunctionalBuildingCtrller2::SetItem(const PutItemPtr& item)
{
  m_IsUpdateRefreshOrder = false;
  ConstructionCtrller2::SetItem(item);
}

void FunctionalBuildingCtrller2::OnEnable()
{
  ConstructionCtrller2::OnEnable();
  UserDataManager::Automatic()->OnItemChangedCallback.AddOnce(
      {this, &FunctionalBuildingCtrller2::__OnItemChanged});
}

void FunctionalBuildingCtrller2::OnDisable()
{
  // The store that `Automatic` chose in `OnEnable` may differ from the one it would choose now, so
  // the handler is taken off in both modes.
  for (const GameMode mode : {GameMode::Self, GameMode::Other}) {
    UserDataManager::Same(mode)->OnItemChangedCallback -=
        {this, &FunctionalBuildingCtrller2::__OnItemChanged};
  }
  ConstructionCtrller2::OnDisable();
}

void FunctionalBuildingCtrller2::OnDestroy()
{
  if (m_Bubble) MapBubbleTipUIManager::Instance()->RecycleUI(m_Bubble);
  ConstructionCtrller2::OnDestroy();
}

void FunctionalBuildingCtrller2::__OnItemChanged(const UserItemChangedData&)
{
  // The goods decide between `Order` and `OrderRewards`, so a change of goods may change the
  // state.
  if (HasOrder()) Derive();
}

// States

void FunctionalBuildingCtrller2::_OnRegisterState()
{
  using State = FunctionalBuildingState;
  ConstructionCtrller2::_OnRegisterState();
  _RegisterState(State::Idle, {this, [this](bool) {
                                 m_IsUpdateRefreshOrder = true;
                                 __HideStateTip();
                               }});
  for (const int state : {State::Order, State::OrderUpperLimit, State::OrderRewards, State::FriendlyRewards})
    _RegisterState(state, {this, [this, state](bool) { __ShowStateTip(state); }});
}

int FunctionalBuildingCtrller2::_OnGetCurrentState(int state)
{
  using State = FunctionalBuildingState;
  if (!HasOrder()) return state;
  const FunctionalBuildingOrderInfo& order = *m_Info->orderInfo();
  // The first match wins, so a friendship reward goes before everything else, even a running
  // cooldown. With 3 of a good wanted, 2 owned give `Order` and 3 give `OrderRewards`. Without an
  // order, the state passed in stands.
  if (m_Info->CanGetRewards()) return State::FriendlyRewards;
  if (order.isCooling()) return State::Idle;
  if (order.isReachCountUpperLimit()) return State::OrderUpperLimit;
  return order.CanGetRewards() ? State::OrderRewards : State::Order;
}

void FunctionalBuildingCtrller2::_OnFinish(bool alreadyInMap)
{
  ConstructionCtrller2::_OnFinish(alreadyInMap);
  if (!_OnIsReadyToUse() || !Item()) return;
  m_NextRefreshTimeByDay = FunctionalBuildingProxy::NextDay();
  m_Info = FunctionalBuildingProxy::Automatic()->GetFunctionalBuildingInfo(Item()->itemDefId());
  if (m_Info->orderInfo()) return Derive();
  __SendGetNewOrder(false, {});
}

void FunctionalBuildingCtrller2::Update()
{
  if (m_IsUpdateRefreshOrder && m_Info && m_Info->orderInfo() &&
      m_Info->orderInfo()->refreshTime() <= ServerTime::Now()) {
    // Cleared before `Derive`, since entering `Idle` sets it again; the other way round, a renewed
    // wait would be lost.
    m_IsUpdateRefreshOrder = false;
    Derive();
  }
  // -1 means that `_OnFinish` hasn't set a deadline yet. The next deadline is set before the
  // request, so midnight causes one request, not one per frame until the answer comes.
  if (m_NextRefreshTimeByDay == -1 || ServerTime::Now() < m_NextRefreshTimeByDay) return;
  m_NextRefreshTimeByDay = FunctionalBuildingProxy::NextDay();
  __SendGetNewOrder(false, {this, &FunctionalBuildingCtrller2::BeginDay});
}

// Runs after `__OnReceivedGetNewOrder` has stored the new order. That method derived the state
// with yesterday's counts, so it is derived again once they are reset, for example from
// `OrderUpperLimit` to `Order`. The window comes last, as it depends on `m_CurrStateCache`.
void FunctionalBuildingCtrller2::BeginDay()
{
  FunctionalBuildingProxy* const proxy = FunctionalBuildingProxy::Automatic();
  proxy->ResetOrderFinishedCount(m_Info->GetOrderType());
  proxy->ResetOrderFinishedResetCount(m_Info->GetOrderType());
  Derive();
  if (UIModule::Instance()->IsOpen(WindowName::ConstructionOrderUI))
    __OrderStateClickHandle(m_CurrStateCache == FunctionalBuildingState::FriendlyRewards, false, false);
}

// The next order

void FunctionalBuildingCtrller2::__SendGetNewOrder(bool isTearOff, const Done& callback)
{
  if (!m_Info) return;
  const int board = m_Info->GetBoarderId(), position = m_Info->GetOrderType();
  if (board == -1 || position == -1 || !Session::Available()) return;
  // Until the answer comes, a window drawn now shows the waiting text, and a tap doesn't send a
  // second request. The return above leaves the flag alone, as no answer would set it back.
  m_Info->SetIsValid(false);
  using Type = OrderFlushRequest::FlushType;
  const ServiceSuccess received(this, [this, callback](const std::shared_ptr<Vo::Order>& order) {
    __OnReceivedGetNewOrder(order, callback);
  });
  // If that fails, the old order stays.
  const ServiceFail failed(this, [info = m_Info](int, const std::string&) { info->SetIsValid(true); });
  std::make_shared<OrderFlushRequest>(board, position, isTearOff ? Type::TearOff : Type::GetOrder)
      ->Do(received, failed);
}

void FunctionalBuildingCtrller2::__OnReceivedGetNewOrder(const std::shared_ptr<Vo::Order>& order,
                                                         const Done& callback)
{
  if (!order || !m_Info) return;
  // The proxy must hold the order before `InitOrder` looks it up there. `InitOrder` also sets the
  // valid flag again, which an open window watches. The callback comes last, so that it finds the
  // new order and state.
  FunctionalBuildingProxy::Automatic()->RefreshOrderInfo(order);
  m_Info->InitOrder(order->position);
  Derive();
  callback();
}

// The bubble

void FunctionalBuildingCtrller2::__ShowStateTip(int state)
{
  using State = FunctionalBuildingState;
  if (!Session::Available()) return;
  if (!m_Bubble) m_Bubble = MapBubbleTipUIManager::Instance()->GetUI(MapBubbleTipUIType::FunctionalBuilding);
  // `Order` and `OrderUpperLimit` are registered with this method too, but they end here with the
  // bubble hidden.
  if (state != State::OrderRewards && state != State::FriendlyRewards) return __HideStateTip();
  if (!m_Bubble) return;
  const bool isReady = state == State::OrderRewards;
  m_Bubble->Show(
      {.count = 1,
       .posRange = {},
       .mapTarget = object(),
       .targetOffset = {0, 285, 0},
       .clickCallback = {this, [this](const Ref<Object>&, const ItemInfoPtr&) { __LogicalClickHandle(); }},
       .spriteName =
           isReady ? "specialBuilt_icon_bubble_newQuest120" : "specialBuilt_icon_intimacy_120x120"});
  if (m_Bubble->listBubble().empty()) return;
  if (const auto tick = ObjectUtility::FindGameObject(m_Bubble->listBubble()[0], "sprite_tick"))
    tick->SetActive(isReady);
}

void FunctionalBuildingCtrller2::__HideStateTip()
{
  if (m_Bubble) m_Bubble->Hide();
}

// The panel

void FunctionalBuildingCtrller2::_OnClicked(int state)
{
  ConstructionCtrller2::_OnClicked(state);
  if (!_OnIsReadyToUse()) return;
  // There is no order yet: the first request failed, so ask again.
  if (m_Info && m_Info->IsValid() && !m_Info->orderInfo()) return __SendGetNewOrder(false, {});
  __LogicalClickHandle();
}

void FunctionalBuildingCtrller2::__LogicalClickHandle()
{
  using State = FunctionalBuildingState;
  // Relies on the numbers of the states running from `Idle` to `FriendlyRewards`; a new state has
  // to lie between them to react to a tap.
  if (m_CurrStateCache < State::Idle || m_CurrStateCache > State::FriendlyRewards) return;
  __OrderStateClickHandle(m_CurrStateCache == State::FriendlyRewards, true, false);
}

void FunctionalBuildingCtrller2::__OrderStateClickHandle(bool showFriendlyRewards, bool hideFriendTip,
                                                         bool checkWindowOpen)
{
  if (!m_Info) return;
  // Remembered at opening, because `OnCompleted` has to compare with the level before the
  // delivery: 2 now and 3 afterwards means a reward.
  const int oldLevel = LevelOf(*m_Info);
  const ConstructionOrderUI::Completed completed(
      this, [this, oldLevel](bool isTearOff, const std::shared_ptr<Vo::Order>& next) {
        OnCompleted(oldLevel, isTearOff, next);
      });
  Value rewards;
  if (showFriendlyRewards)
    rewards = Args{m_Info, FriendlyRewarded(this, &FunctionalBuildingCtrller2::OnRewarded)};
  // After a delivery, a refusal or a claimed reward the window is opened anew just to redraw it.
  // If the player has closed it or is looking at another house, it must not pop up again.
  if (checkWindowOpen && !IsPanelOpen()) return;
  UIModule::Instance()
      ->GetWindow(WindowName::ConstructionOrderUI)
      ->Open({m_Info, completed, Ref<ConstructionCtrller2>(this), hideFriendTip, rewards});
}

bool FunctionalBuildingCtrller2::IsPanelOpen() const
{
  return UIModule::Instance()->IsOpen(WindowName::ConstructionOrderUI) &&
         ConstructionOrderUI::currentBuildingDefId() == m_Info->buildingDefId();
}

// Shows the reward in its own window.
void FunctionalBuildingCtrller2::__FriendlyStateClickHandle()
{
  UIModule::Instance()
      ->GetWindow(WindowName::ConstructionFriendlyRewardsUI)
      ->Open({m_Info, FriendlyRewarded(this, &FunctionalBuildingCtrller2::KeepReward)});
}

// After a delivery the next order may be known already. After a refusal the server is asked for one.
void FunctionalBuildingCtrller2::OnCompleted(int oldLevel, bool isTearOff,
                                             const std::shared_ptr<Vo::Order>& next)
{
  if (isTearOff) Tell::Message("Construction_Order_NewComeAfter");
  const bool isKnownKind =
      FunctionalBuildingProxy::Automatic()->GetUserOrderByOrderType(m_Info->GetOrderType()) != nullptr;
  if (!isTearOff && isKnownKind && next) {
    __OnReceivedGetNewOrder(next, {});
  } else {
    __SendGetNewOrder(isTearOff, {});
  }
  const bool isHigher = LevelOf(*m_Info) > oldLevel;
  if (isHigher) SoundFX::Instance()->PlayFx(Sound::Sound_Button_Success);
  // The player may have closed the window before the answer came.
  if (isHigher && !IsPanelOpen()) return __FriendlyStateClickHandle();
  __OrderStateClickHandle(isHigher, false, true);
}

void FunctionalBuildingCtrller2::KeepReward(int friendshipLevel, std::int64_t claimTime)
{
  // Noted locally so that `CanGetRewards` no longer counts this level; `Derive` then leaves
  // `FriendlyRewards` unless a higher level is unclaimed.
  if (m_Info->data()) m_Info->data()->rewardRecord[friendshipLevel] = static_cast<int>(claimTime);
  Derive();
}

void FunctionalBuildingCtrller2::OnRewarded(int friendshipLevel, std::int64_t claimTime)
{
  // Comes first, because its `Derive` updates `m_CurrStateCache`, and that decides whether the
  // window goes on to the next reward or back to the order.
  KeepReward(friendshipLevel, claimTime);
  __OrderStateClickHandle(m_CurrStateCache == FunctionalBuildingState::FriendlyRewards, false, true);
}
