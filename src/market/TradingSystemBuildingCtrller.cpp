/*
 * Connects the market building on the map with the shop of the town's owner. UpdateShopInfo asks
 * the helper for the shop, on a broadcast or when the building is finished and no shop is known
 * yet, and the answer fills m_ShopInfo. From then on Update compares the shop's next payment time
 * with the server's clock and moves the building to MoneyToGet. Taps and an awaited visit both end
 * in OpenMarket. After a tap the window also gets a callback, so the bubble follows when money is
 * taken.
 */
#include "market/TradingSystemBuildingCtrller.h"

#include <cmath>

#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/time/ServerTime.h"
#include "engine/messages/Tell.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/ID.h"
#include "items/town/FeatureProxy.h"
#include "items/town/UserDataManager.h"
#include "map/things/ThingKinds.h"
#include "market/TradingSystemEvent.h"
#include "market/TradingSystemShopInfoHelper.h"
#include "market/TradingSystemUI.h"
#include "net/GameBubble.h"
#include "platform/base/Reflection.h"
#include "ui/drag/tk2dUIItemWrapper.h"

REFLECT(TradingSystemBuildingCtrller, ConstructionCtrller2,
        OPTIONAL(m_GOStateRoot, m_BtnState, m_SpriteTip, heads))

using KelEngine::UI::UIModule;

namespace {

REGISTER ThingKinds::Kind(2815, {.controller = ThingKinds::Add<TradingSystemBuildingCtrller>});

// The argument `true` makes the helper ask again even for a shop that is already known.
REGISTER GameBubble::Part([](const Vo::IntMap& news) {
  if (GameBubble::IsSet(news, "shopSellBubbleState"))
    Messenger::Broadcast(TradingSystemEvent::UpdateShopInfo, {true});
});

// MoneyToGet is a plain int beside the states of the base class, so Finish is needed as an int
// too.
constexpr int finished = static_cast<int>(ConstructionCtrller2::ConstructionState::Finish);

// The feature must be available to the player and, outside the player's own town, to the neighbour
// as well.
bool IsMarketOpen()
{
  constexpr auto market = FeatureCategory::SYS_ID_17000018;
  return FeatureProxy::Instance()->IsAvailable(market) &&
         (Session::Mode() == GameMode::Self || FeatureProxy::Neighbor()->IsAvailable(market));
}

}  // namespace

void TradingSystemBuildingCtrller::Awake()
{
  ConstructionCtrller2::Awake();
  On(TradingSystemEvent::UpdateShopInfo, &TradingSystemBuildingCtrller::UpdateShopInfo);
  if (uiTweener) uiTweener->CanScaleAnyway = true;
  if (m_BtnState) tk2dUIItemWrapper::AddClick(m_BtnState, {this, [this] { OpenMarket(true); }});
  // Hidden until ShowMoney turns it on, whatever the scene has set.
  if (m_GOStateRoot) m_GOStateRoot->SetActive(false);
}

// The shop

void TradingSystemBuildingCtrller::UpdateShopInfo(bool force, const Delegate<void()>& done)
{
  const auto& owner = UserDataManager::Automatic()->user;
  if (!owner || !Item()) return;
  const auto arrived = [this, done](const TradingSystemShopInfoPtr& shop) {
    // The building may have lost its item while the request was on its way, so it is checked
    // again. `done` is called here too, so that a waiting caller goes on.
    if (!shop || !Item()) return done();
    m_ShopInfo = shop;
    // Set only after m_ShopInfo, because Update relies on this flag when it uses the shop without
    // a check.
    m_CanUse = true;
    _ChangeToCurrentState(false, false);
    done();
  };
  TradingSystemShopInfoHelper::Instance()->GetShopInfo(owner->userId, {this, arrived}, Item()->itemDefId(),
                                                       force);
}

// States

void TradingSystemBuildingCtrller::_OnRegisterState()
{
  ConstructionCtrller2::_OnRegisterState();
  _RegisterState(TradingSystemState::MoneyToGet, {this, &TradingSystemBuildingCtrller::ShowMoney},
                 {this, &TradingSystemBuildingCtrller::HideMoney});
}

// Replaces only the finished state, so a building in another state of the base class keeps it. The
// shop must be known and at least one coin must be ready.
int TradingSystemBuildingCtrller::_OnGetCurrentState(int state)
{
  const bool hasMoney = m_ShopInfo && Session::Available() && m_ShopInfo->allMoneyCanGet() >= 1;
  return state == finished && hasMoney ? TradingSystemState::MoneyToGet : state;
}

void TradingSystemBuildingCtrller::_OnFinish(bool alreadyInMap)
{
  ConstructionCtrller2::_OnFinish(alreadyInMap);
  if (m_GOStateRoot) m_GOStateRoot->SetActive(false);
  // Asks only while no shop is known. Later changes arrive through the UpdateShopInfo event.
  if (!m_ShopInfo) UpdateShopInfo(false, {});
}

// The player has chosen this shop in the list. Its window opens together with the main screen of the town. It
// doesn't wait for the goods: on a slow line the player would tap something else meanwhile. While a visit is
// being prepared, the town where the shop was chosen is still shown. That can be a neighbour's too.
void TradingSystemBuildingCtrller::OpenForVisitor()
{
  bool& isWanted = TradingSystemShopInfoHelper::Instance()->AutoOpenShop;
  const bool isThere = !Session::Available() && !TradingSystemShopInfoHelper::Instance()->chosenIn;
  if (!isWanted || !isThere || !UIModule::Instance()->IsOpen(WindowName::sMainPanel)) return;
  // This is a reference to the helper's flag. It is cleared before the window opens, so that the
  // next Update doesn't open it again.
  isWanted = false;
  OpenMarket(false);
}

void TradingSystemBuildingCtrller::Update()
{
  // Comes before the check of m_CanUse, because the window for a visitor must not wait for the
  // shop.
  OpenForVisitor();
  if (!m_CanUse || m_CurrStateCache == TradingSystemState::MoneyToGet) return;
  // A time of 0 means that there is nothing to wait for. The comparison is strict: with 500 the
  // state changes when the clock shows 501.
  const int counted = m_ShopInfo->canGetMoneyTime();
  if (counted != 0 && counted < ServerTime::Now()) _ChangeState(TradingSystemState::MoneyToGet, false, false);
}

void TradingSystemBuildingCtrller::ShowMoney(bool)
{
  if (m_GOStateRoot) m_GOStateRoot->SetActive(Session::Available());
  RefreshHead();
}

void TradingSystemBuildingCtrller::HideMoney()
{
  if (m_GOStateRoot) m_GOStateRoot->SetActive(false);
  _ChangeToCurrentState(false, false);
}

// Shows the head of the buyer whose money comes first. Without such a slot the tip is hidden and
// its old image stays.
void TradingSystemBuildingCtrller::RefreshHead()
{
  if (!m_SpriteTip || !m_ShopInfo) return;
  const auto slot = m_ShopInfo->GetFirstSlotCanGet();
  m_SpriteTip->object()->SetActive(slot != nullptr);
  if (slot && heads) m_SpriteTip->image = heads->Find(ID::ToHeadIcon(slot->bHead));
}

// Taps

void TradingSystemBuildingCtrller::_OnClicked(int state)
{
  ConstructionCtrller2::_OnClicked(state);
  if (!IsMarketOpen()) return Tell::Message("Common_Function_Not_Open");
  // The robot's town has its own window, whatever state the building is in. The check keeps a
  // second tap from opening it twice.
  if (UserDataManager::Automatic()->IsRobot()) {
    if (!UIModule::Instance()->IsOpen(WindowName::RobotShopUI))
      UIModule::Instance()->GetWindow(WindowName::RobotShopUI)->Open();
    return;
  }
  if (state == finished || state == TradingSystemState::MoneyToGet) OpenMarket(true);
}

// `forceUpdate` is true for taps and false when the window opens by itself after a visit. Only a
// tap passes the callback for taken money. A building without an item is given as -1.
void TradingSystemBuildingCtrller::OpenMarket(bool forceUpdate)
{
  const auto param = std::make_shared<TradingSystemUI::OpenParam>();
  param->buildingDefId = Item() ? Item()->itemDefId() : -1;
  param->forceUpdate = forceUpdate;
  if (forceUpdate) param->getMoneyCallback = {this, &TradingSystemBuildingCtrller::OnMoneyTaken};
  UIModule::Instance()->GetWindow(WindowName::TradingSystemUI)->Open({param});
}

void TradingSystemBuildingCtrller::OnMoneyTaken(TradingSystemShopSlotUI*)
{
  RefreshHead();
  // While other slots still have money, only the head changes. After the last one the bubble goes
  // and the state is worked out again.
  if (m_ShopInfo && m_ShopInfo->allMoneyCanGet() < 1) HideMoney();
}

// The bubble is drawn in front of the building. When the building is mirrored, the bubble isn't.

void TradingSystemBuildingCtrller::ReDepth(const Grid& grid)
{
  constexpr float before = -0.001f;
  ConstructionCtrller2::ReDepth(grid);
  // Set after the base class has done its part. The value is relative to the parent, so it is the
  // same wherever the building stands.
  if (m_GOStateRoot) m_GOStateRoot->localPosition.z = before;
}

void TradingSystemBuildingCtrller::OnSetOrient(PutItemOrient orient)
{
  ConstructionCtrller2::OnSetOrient(orient);
  // Gives the bubble the sign of the building's scale and keeps its size. With -1 for the
  // building, 0.8 becomes -0.8, and the two signs cancel. Calling this repeatedly changes nothing
  // more.
  if (m_GOStateRoot)
    m_GOStateRoot->localScale.x = std::copysign(m_GOStateRoot->localScale.x, object()->localScale.x);
}
