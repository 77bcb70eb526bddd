/*
 * Brings the letter board and the café into the states that the order windows should show. Letters
 * and Cafe fetch the live objects from their proxies, and the other functions change them by
 * messages or setters before they return them. These changes stay in the proxies, so Wish sets the
 * count and the refresh time anew on each call.
 */
#include "config/ConfigManager.h"
#include "config/data/orders.h"
#include "core/news/Messenger.h"
#include "core/time/ServerTime.h"
#include "engine/windows/WindowName.h"
#include "gallery/Samples.h"
#include "net/records/orders.h"
#include "orders/houses/ConstructionFriendlyRewardsSubUI.h"
#include "orders/houses/FunctionalBuildingProxy.h"
#include "orders/letters/OrderEvent.h"
#include "orders/letters/OrderProxy.h"

namespace {

OrderBoardInfoPtr Letters()
{
  return OrderProxy::Instance()->GetBoardById(OrderProxy::letterBoard, true);
}

// The first order was just refused.
Args AfterTearing()
{
  const auto board = Letters();
  Messenger::Broadcast(OrderEvent::sTearOrder, {board->orders.at(0)});
  // Cleared only after the broadcast, so that the panel opens with an order that isn't marked as
  // being sent, whatever the listeners did.
  board->orders.at(0)->isInSendingMsg = false;
  return {board};
}

// Chooses an order for which goods are missing.
Args WithoutGoods()
{
  const auto board = Letters();
  for (const auto& order : board->orders) {
    // Each order that lacks goods is announced, so with several of them the last one on the board
    // is chosen last.
    if (!order->isMaterialFull()) Messenger::Broadcast(OrderEvent::sOrderSelect, {order});
  }
  return {board};
}

// Café Clara. If the friendship with her has a higher level than the order in the data, there is no order
// yet. Then this makes one.
FunctionalBuildingInfoPtr Cafe()
{
  constexpr int cafe = 28160001;
  FunctionalBuildingProxy* const proxy = FunctionalBuildingProxy::Instance();
  const auto info = proxy->GetFunctionalBuildingInfo(cafe);
  const auto* row = ConfigManager::Find(&Vd_orderConfig::orderType, info->GetOrderType());
  // Without a row for this order type no order can be made up, so the result may have none.
  // Callers have to check orderInfo.
  if (info->orderInfo() || !row) return info;
  const auto wish = std::make_shared<Vo::Order>();
  wish->position = row->orderType;
  wish->orderId = row->orderId;
  wish->target = {{"740142020001", 3}};
  wish->reward = {{"721111000001", 130}, {"721414000001", 45}, {"721515000001", 10}};
  proxy->RefreshOrderInfo(wish);
  // Asks the proxy again, since the info from above was fetched before the order existed.
  return proxy->GetFunctionalBuildingInfo(cafe);
}

// With -1 the refresh time has just passed, with 1000 the order is still waiting.
Args Wish(int secondsLeft, int finishedToday)
{
  const auto info = Cafe();
  FunctionalBuildingProxy* const proxy = FunctionalBuildingProxy::Instance();
  const int type = info->GetOrderType();
  // Starting from zero keeps the counts of earlier samples out: after a call with 5, a call with 0
  // really gives 0.
  proxy->ResetOrderFinishedCount(type);
  for (int i = 0; i < finishedToday; i++) proxy->AddOrderFinishedCount(type);
  if (info->orderInfo()) info->orderInfo()->SetRefreshTime(ServerTime::Now() + secondsLeft);
  return {info, Value(), Value(), true, Value()};
}

Args Present()
{
  Args wish = Wish(0, 0);
  // The fifth argument, empty in Wish, carries the nested Args for the present, with the same
  // building as the first.
  wish[4] = Args{wish[0], FriendlyRewarded()};
  return wish;
}

Args Hurry()
{
  // Only the building is taken from the Args of Wish. The call also sets the waiting time of 1000
  // seconds.
  return {Wish(1000, 0)[0], Delegate<void()>()};
}

REGISTER Samples{
    {WindowName::OrderPanel, [] { return Args{Letters()}; }},
    {WindowName::OrderPanel, WithoutGoods, "missing"},
    {WindowName::OrderPanel, AfterTearing, "torn"},
    {WindowName::FirstOrderCompletePanel, [] { return Args(); }, "", 3},  // then its button is shown
    {WindowName::ConstructionOrderUI, [] { return Wish(-1, 0); }, "wish"},
    {WindowName::ConstructionOrderUI, [] { return Wish(1000, 0); }, "waiting"},
    {WindowName::ConstructionOrderUI, [] { return Wish(-1, 5); }, "enough"},
    {WindowName::ConstructionOrderUI, Present, "present"},
    {WindowName::ConstructionOrderRefreshUI, Hurry},
    {WindowName::ConstructionFriendlyRewardsUI,
     [] {
       return Args{Cafe(), FriendlyRewarded()};
     }},
};

}  // namespace
