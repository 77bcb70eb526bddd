/*
 * Loads the stall's goods and picks one of two extra states from them: a sale the player hasn't
 * looked at yet, or an idle stall. A load runs through __UpdateShopInfo, __UpdateFriendInfo,
 * AskForGoods and TakeGoods, and m_IsUpdatingShopInfo stays true on the way so that loads don't
 * overlap. It is started by _OnFinish, a click, a new friend, the level-up that opens the feature,
 * or Update when the goods have run out or a planned attempt is due. The shown state isn't
 * refreshed when the goods are dropped for a new load, so it can outlive them.
 */
#include "stall/FlowerLittleShopCtrller.h"

#include "accounts/DIDAZIziz.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/time/ServerTime.h"
#include "engine/messages/Tell.h"
#include "items/town/FeatureProxy.h"
#include "items/town/FriendGetUserFriendsReq.h"
#include "items/town/FriendProxy.h"
#include "items/town/UserDataManager.h"
#include "net/APINameConst.h"
#include "net/Request.h"
#include "platform/base/Reflection.h"
#include "stall/FlowerLittleShopEvent.h"
#include "stall/FlowerLittleShopNetManager.h"
#include "stall/FlowerLittleShopUI.h"

REFLECT(FlowerLittleShopCtrller, ConstructionCtrller2, m_TipPos, m_PrefabTipUI)

namespace {

constexpr int finished = static_cast<int>(ConstructionCtrller2::ConstructionState::Finish);

bool IsUsed()
{
  return FlowerLittleShopProxy::Instance()->useFlowerLittleShop;
}

}  // namespace

void FlowerLittleShopCtrller::Awake()
{
  m_TipUI = FlowerLittleShopTipUI::Make(m_PrefabTipUI, m_TipPos, {});
  ConstructionCtrller2::Awake();
}

void FlowerLittleShopCtrller::OnEnable()
{
  ConstructionCtrller2::OnEnable();
  // A request left unanswered when the stall was disabled must not block new ones, and without a
  // planned attempt _OnFinish may ask at once.
  m_IsUpdatingShopInfo = false;
  m_NextRequestTime = None;
  UserDataManager::Instance()->OnUserLevelChangedCallback.AddOnce(
      {this, &FlowerLittleShopCtrller::__OnLevelUpEvent});
}

void FlowerLittleShopCtrller::OnDisable()
{
  if (m_TipUI) m_TipUI->Hide();
  UserDataManager::Instance()->OnUserLevelChangedCallback -=
      {this, &FlowerLittleShopCtrller::__OnLevelUpEvent};
  ConstructionCtrller2::OnDisable();
}

void FlowerLittleShopCtrller::OnDestroy()
{
  // The friend listener stays through OnDisable and goes here, so that no delegate to a destroyed
  // stall is left behind.
  ForgetFriends();
  if (m_TipUI) m_TipUI->object()->DestroyNow();
  ConstructionCtrller2::OnDestroy();
}

void FlowerLittleShopCtrller::Update()
{
  __UpdateShopDataCD();
}

// States

void FlowerLittleShopCtrller::_OnInitStateResourceData()
{
  ConstructionCtrller2::_OnInitStateResourceData();
  const bool hasAreas = m_Config && m_Config->areas.size() >= 2;
  const Vec2 size = hasAreas
                        ? Vec2(static_cast<float>(m_Config->areas[0]), static_cast<float>(m_Config->areas[1]))
                        : Vec2();
  _AddStateResourceData(finished, "28910001", size);
}

void FlowerLittleShopCtrller::_OnRegisterState()
{
  _RegisterState(FlowerLittleShopState::Idle, {this, &FlowerLittleShopCtrller::HideSale});
  _RegisterState(FlowerLittleShopState::Sale, {this, &FlowerLittleShopCtrller::ShowSale});
}

int FlowerLittleShopCtrller::_OnGetCurrentState(int state)
{
  // Without goods, or while the stall can't be used, the state passed in is handed back unchanged,
  // so Idle and Sale appear only on top of a usable stall.
  if (!IsUsed() || !m_ShopData || !object()->activeInScene() || !_OnIsReadyToUse()) return state;
  return m_ShopData->hasClickedForCurrentSale() ? FlowerLittleShopState::Idle : FlowerLittleShopState::Sale;
}

void FlowerLittleShopCtrller::TakePresentState()
{
  _ChangeToCurrentState(true, m_CurrStateCache == finished);
}

void FlowerLittleShopCtrller::HideSale(bool)
{
  if (m_TipUI) m_TipUI->Hide();
}

void FlowerLittleShopCtrller::ShowSale(bool)
{
  if (!m_TipUI) return;
  m_TipUI->Show();
  m_TipUI->UpdateState(false, "flowerlittleshop_sale", None);
}

void FlowerLittleShopCtrller::_OnFinish(bool alreadyInMap)
{
  ConstructionCtrller2::_OnFinish(alreadyInMap);
  HideSale(alreadyInMap);
  if (!IsUsed() || !Session::Available()) return;
  // Removing the listener first keeps it from being registered twice if _OnFinish runs again.
  ForgetFriends();
  Messenger::AddListener(FriendEvent::AddFriend, {this, &FlowerLittleShopCtrller::__OnAddFriendEvent});
  m_HasFeatureLock = FeatureProxy::Instance()->IsAvailable(FeatureCategory::SYS_ID_17000037);
  if (m_ShopData) return TakePresentState();  // its goods have come while it looked closed
  // If an attempt is planned already, wait for it: the server has nothing new yet.
  if (m_HasFeatureLock && !m_IsUpdatingShopInfo && m_NextRequestTime == None) __UpdateShopInfo(true);
}

// Uses the state that is shown: the stall also opens while its goods are loaded again.
void FlowerLittleShopCtrller::_OnClicked(int)
{
  switch (m_CurrStateCache) {
    case FlowerLittleShopState::Sale:
      if (m_ShopData) {
        // The mark must be set before TakePresentState, which reads it and so turns Sale into
        // Idle. It must also come before __UpdateShopInfo below, which drops m_ShopData.
        m_ShopData->ClickForCurrentSale();
        TakePresentState();
      }
      [[fallthrough]];
    case FlowerLittleShopState::Idle:
      FlowerLittleShopUI::Open(FlowerLittleShopUI::SubUIType::Shop);
      if (m_IsUpdatingShopInfo) return;  // the player needn't be told to wait
      [[fallthrough]];
    case finished:
      // A finished stall without goods opens no window. If a load is already running, this call
      // just shows the loading message.
      return __UpdateShopInfo(true);
    default:
      return;
  }
}

// Goods

void FlowerLittleShopCtrller::__UpdateShopInfo(bool resetShopData)
{
  if (m_IsUpdatingShopInfo) {
    Tell::Message("common_hint_serverLoading");
    return;
  }
  // Set before anything is sent, because __UpdateFriendInfo may call back at once.
  m_IsUpdatingShopInfo = true;
  // Must be worked out before m_ShopData is dropped, as the remaining time is read from it. The
  // next attempt is planned before the answer is known, so a failed request is repeated too: asked
  // at 1000, Update tries again at 1060. A first load has no plan and no old goods, so wasOver is
  // false and Update doesn't repeat it after a failure.
  const bool wasOver = m_NextRequestTime != None || (m_ShopData && m_ShopData->leftRefreshTime() < 1);
  if (wasOver) m_NextRequestTime = ServerTime::Now() + m_NextRequestDelay;
  if (resetShopData) m_ShopData = nullptr;
  __UpdateFriendInfo({this, [this, wasOver] { AskForGoods(wasOver); }});
}

void FlowerLittleShopCtrller::AskForGoods(bool wasOver)
{
  FlowerLittleShopNetManager::Instance()->SendGetShopInfo(
      {this, [this, wasOver](const FlowerLittleShopDataPtr& shop) { TakeGoods(shop, wasOver); }},
      {this, [this](FailResponse&) { m_IsUpdatingShopInfo = false; }});
}

void FlowerLittleShopCtrller::TakeGoods(const FlowerLittleShopDataPtr& shop, bool wasOver)
{
  m_IsUpdatingShopInfo = false;
  m_ShopData = shop;
  // The config has to be set before leftRefreshTime is read, since without it the sale's length
  // counts as 0.
  shop->InitShopConfig(Item() ? Item()->itemDefId() : None);
  Messenger::Broadcast(FlowerLittleShopEvent::RefreshShopData, {shop});
  // Time left means new goods, so the plan is cancelled. If the goods are over and were over
  // before the request, the server has nothing new: they are dropped and the plan from
  // __UpdateShopInfo stays. If they are over but wasOver is false, they are kept, and the next
  // Update asks again, this time with a plan.
  if (shop->leftRefreshTime() > 0) {
    m_NextRequestTime = None;
  } else if (wasOver) {
    m_ShopData = nullptr;
  }
  TakePresentState();
}

// Some counters are opened by having friends, so ask for the friends first. If that fails, the goods are
// loaded all the same.
void FlowerLittleShopCtrller::__UpdateFriendInfo(const Delegate<void()>& callback)
{
  if (!FeatureProxy::Instance()->IsAvailable(FeatureCategory::SYS_ID_17000033)) return callback();
  // Holds its own copy of the callback, as it may run after this method has returned.
  const auto ask = [callback] {
    std::make_shared<FriendGetUserFriendsReq>(FriendProxy::Instance()->SelfID())
        ->DoWithFailHandle([callback] { callback(); },
                           [callback](FailResponse& response) {
                             // Marks the failure as dealt with here, then goes on to the goods.
                             response.handle = true;
                             callback();
                           });
  };
  DIDAZIziz* const network = DIDAZIziz::Instance();
  if (network->isFbLogin()) return network->FB_UpdateFriendList({this, ask});
  network->ClearFBFriendList();
  ask();
}

void FlowerLittleShopCtrller::__UpdateShopDataCD()
{
  const bool isTime = m_NextRequestTime != None && ServerTime::Now() >= m_NextRequestTime;
  const bool isOver = m_ShopData && m_ShopData->leftRefreshTime() < 1;
  // The flag is checked here as well because __UpdateShopInfo would otherwise show its loading
  // message on each frame of a running load.
  if ((isTime || isOver) && !m_IsUpdatingShopInfo) __UpdateShopInfo(true);
}

void FlowerLittleShopCtrller::__OnLevelUpEvent(const UserLevelChangedData&)
{
  if (m_HasFeatureLock || !Session::Available()) return;
  m_HasFeatureLock = FeatureProxy::Instance()->IsAvailable(FeatureCategory::SYS_ID_17000037);
  if (!m_HasFeatureLock) return;
  // Once the feature is open, further level-ups don't matter. OnEnable adds the listener again,
  // and the check of m_HasFeatureLock above then ends the call early.
  UserDataManager::Instance()->OnUserLevelChangedCallback -=
      {this, &FlowerLittleShopCtrller::__OnLevelUpEvent};
  __UpdateShopInfo(true);
}

void FlowerLittleShopCtrller::ForgetFriends()
{
  if (Messenger::HasListener(FriendEvent::AddFriend))
    Messenger::RemoveListener(FriendEvent::AddFriend, {this, &FlowerLittleShopCtrller::__OnAddFriendEvent});
}

void FlowerLittleShopCtrller::__OnAddFriendEvent(const std::string&, const Args&)
{
  __UpdateShopInfo(true);
}
