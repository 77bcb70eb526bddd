/*
 * Runs an order from its arrival on the board to its pay: it fills places, refuses letters, sends
 * the truck and takes the reward. Events come in through the list in the constructor, and the
 * server's answers through FlushOrderBack, TearFail, DeliverFail and OnOrderGetReward. A refusal
 * or a delivery is shown at once and undone if the server rejects it. The list `reward` is filled
 * when the truck leaves and emptied when the pay is taken; together with the truck's countdown it
 * decides what a tap does.
 */
#include "orders/letters/OrderHandler.h"

#include <algorithm>

#include "config/data/orders.h"
#include "core/grid/MapMath.h"
#include "core/news/Messenger.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "core/time/TimerWrap.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/town/DataUtility.h"
#include "items/town/FeatureProxy.h"
#include "items/town/MissionReports.h"
#include "items/town/UserDataManager.h"
#include "orders/letters/OrderEvent.h"
#include "orders/letters/OrderGetRewardRequest.h"
#include "orders/letters/OrderProxy.h"
#include "orders/letters/OrderRequests.h"
#include "orders/letters/TrackCtrller.h"
#include "orders/letters/TrackProxy.h"
#include "platform/base/Text.h"
#include "session/GameEnterEvent.h"
#include "ui/dialogs/BuyMaterial.h"

REGISTER SessionParts::Handler(HandlerPlace::Order, [] { return std::make_unique<OrderHandler>(); });

namespace {

using KelEngine::UI::UIModule;

// Calls the order window by the name of a method. The compiler can't check this text, so it must
// be changed together with the window.
void TellPanel(const char* method, const Args& args = {})
{
  UIModule::Instance()->CallInterface(WindowName::sOrderPanel, method, args);
}

void ShowOrders(const OrderBoardInfo& board)
{
  const Value orders = Args(board.orders.begin(), board.orders.end());
  // The window gets the list directly. The board in the town hears the event below and fetches its
  // orders itself.
  TellPanel("FlashPositionOrder", {orders});
  Messenger::Broadcast(OrderEvent::FlushOrder);
}

// The server has already given this reward, so it is added even if a depot is full.
void Gain(const OrderGetRewardAck& paid)
{
  // OrderGetRewardRequest doubles the counts of a bonus order before it calls back, so they are
  // added here as they are.
  EntityList gains = DataUtility::ConvertToEntityList(paid.reward);
  // For orders of houses there may be additional items, if the reward is from an earlier login.
  const EntityList extras = DataUtility::ConvertToEntityList(paid.extraDrop);
  gains.insert(gains.end(), extras.begin(), extras.end());
  if (gains.empty()) return;
  EntityParam fromTruck;
  fromTruck.AddAnyWay();
  // The reward flies from the truck, not from the finger, which may be elsewhere by now.
  if (TrackProxy::Instance()->Controller())
    fromTruck.SpecifyPos(MapMath::Grid2ScreenPosition(TrackProxy::Instance()->TrackInitGrid()));
  EntityManager::Instance()->Do(gains, fromTruck);
  SoundFX::Instance()->PlayFx(Sound::Sound_Gift_Click);
  Messenger::Broadcast(OrderEvent::PlayHarvestAnim);
}

}  // namespace

OrderHandler::OrderHandler()
{
  using E = OrderEvent;
  RegistEvent(&E::All);
  On(E::ClearReward, &OrderHandler::ClearReward);
  On(E::sOpenOrderPanel, &OrderHandler::ClickNormalOrderBoard);
  On(E::ClickTrack, &OrderHandler::ClickTrack);
  On(E::sOrderDataParseEnd, &OrderHandler::OrderDataParseEnd);
  On(E::InitGameHaveReward, &OrderHandler::InitGameHaveReward);
  On(E::ORDER_COMPLETE, &OrderHandler::OrderComplete);
  On(E::sTearOrder, &OrderHandler::TearOrder);
  On(E::sFinishOrder, &OrderHandler::FinishOrder);
  On(E::sSkipCoolDown, &OrderHandler::SkipOrderCooldown);
  On(E::sOrderSelect, &OrderHandler::OrderSelect);
  On(GameEnterEvent::LoginSuccess, &OrderHandler::LoginSucess);
  // The flag belongs to no single handler, as the callback in AskForReward sets it without one. A
  // new handler therefore has to free it, in case an earlier one left it taken.
  canTrackRewardRequest = true;
}

// Taps

void OrderHandler::ClickNormalOrderBoard(const Args& param)
{
  const auto building = Arg<BuildingInfoPtr>(param, 0);
  if (!building) return;
  openInfo = building;
  if (CanHarvestReward()) {
    // Despite its name, the flag is true once the first pay is over, so the first time is when it
    // is still false.
    const bool isFirst = !OrderProxy::Automatic()->IsFirstCompletion;
    HarvestOrderReward();
    if (isFirst) return;  // the first pay is celebrated with a window of its own
  }
  OpenPanel(OrderProxy::Automatic()->BuildingDefId2BoardId(building->building->buildingDefId));
}

void OrderHandler::OpenPanel(int boardid)
{
  // The id is kept even if it is 0 or has no board; then no window opens.
  openBoardId = boardid;
  const auto board = boardid > 0 ? OrderProxy::Automatic()->GetBoardById(boardid, true) : nullptr;
  if (board) UIModule::Instance()->GetWindow(WindowName::sOrderPanel)->Open({board});
}

void OrderHandler::ClickTrack()
{
  if (!Session::Available() || !BoardIds) return;
  // With the feature available, a waiting reward comes first, and an idle truck opens the letters.
  // While the truck is away, the tap does nothing. Without the feature, the player is told the
  // level that is needed.
  if (FeatureProxy::Instance()->IsAvailable(FeatureCategory::SYS_ID_17000013)) {
    if (CanHarvestReward()) return HarvestOrderReward();
    if (TrackIdle()) OpenPanel(OrderProxy::letterBoard);
    return;
  }
  const auto board = OrderProxy::Automatic()->GetBoardById(OrderProxy::letterBoard, true);
  if (!board || board->boardConfig->buildingDefIds.empty()) return;
  const int level = FeatureProxy::Instance()->GetAvailableLevel(FeatureCategory::SYS_ID_17000013);
  Tell::Message("Construction_Unlock_Level", {ID::ItemName(board->boardConfig->buildingDefIds[0]), level});
}

// Places of the board

void OrderHandler::OrderDataParseEnd(const std::vector<int>& boardIds)
{
  BoardIds = boardIds;
  for (const int id : boardIds) {
    const auto board = OrderProxy::Automatic()->GetBoardById(id, true);
    // Orders that are resting when a town is loaded have no countdown yet, so start one for them.
    for (const auto& order : board ? board->orders : std::vector<NormalOrderInfoPtr>()) {
      if (order->isCoolDown()) Rest(order);
    }
  }
  // The old level of -1 is lower than any real one. So the check for a rise in UserLevelUp lets
  // this call through, and places that are already open but empty are filled.
  UserLevelUp({.oldLevel = -1, .newLevel = UserDataManager::Automatic()->UserLevel()});
}

void OrderHandler::LoginSucess(const Args& param)
{
  const auto mode = Arg<GameMode>(param, 0, GameMode::Self);
  if (mode != GameMode::Self) return;
  UserDataManager::Instance()->OnUserLevelChangedCallback.AddOnce({this, &OrderHandler::UserLevelUp});
  // The reward was reported while the town was being loaded. After that, clearing the old map dropped it, so
  // set it again.
  const OrderProxy& own = *OrderProxy::Instance();
  // InitGameHaveReward adds to the list, so without the second condition a reward that is still
  // there would be counted twice.
  if (own.IsInitGameWaitClickReward && !m_initOrderBoardReward)
    InitGameHaveReward(own.InitGameOrderBoardReward);
}

void OrderHandler::UserLevelUp(const UserLevelChangedData& chgData)
{
  if (chgData.oldLevel >= chgData.newLevel || Session::Mode() == GameMode::Other || !BoardIds) return;
  for (const int id : *BoardIds) {
    const auto board = OrderProxy::Automatic()->GetBoardById(id, true);
    if (board) FillPlaces(*board, chgData.newLevel);
  }
}

// The places open in the order of the table. Existing orders get the first ones.
void OrderHandler::FillPlaces(OrderBoardInfo& board, int level)
{
  const auto& row = *board.boardConfig;
  const Vd_order_boardConfig::orderSlotLimit_* reached = nullptr;
  // The last step that fits wins, so the steps must be sorted by rising level. With steps at 1, 5
  // and 10, level 7 ends with the step at 5. A step whose text is no number is passed over.
  for (const auto& step : row.orderSlotLimits) {
    const auto from = Text::ToNumber<int>(Text::Trim(step.slot, "\""));
    if (from && *from <= level) reached = &step;
  }
  const bool wasUnlocked = std::exchange(board.bUnlock, reached != nullptr);
  // The limit may be higher than the number of places in the table: a limit of 9 with 6 ids gives
  // 6. Below the first step nothing is open.
  const size_t count = reached ? std::min(static_cast<size_t>(reached->limit), row.slotIdss.size()) : 0;
  // With 3 orders and 5 open places, this asks for the places at index 3 and 4.
  for (size_t i = board.orders.size(); i < count; i++)
    AskForOrder(row.orderBoardId, row.slotIdss[i], OrderFlushRequest::FlushType::GetOrder);
  // Only the change of the lock is reported here. The new orders are reported by FlushOrderBack
  // when they arrive.
  if (board.bUnlock != wasUnlocked) Messenger::Broadcast(OrderEvent::FlushOrder);
}

void OrderHandler::OrderSelect(const Args& param)
{
  torder = Arg<NormalOrderInfoPtr>(param, 0);
  TellPanel("SelectOrder", param);
}

// New orders

void OrderHandler::TearOrder(const Args& param)
{
  const auto order = Arg<NormalOrderInfoPtr>(param, 0);
  const auto board = order ? order->boardInfo() : nullptr;
  if (!board || order->isInSendingMsg || order->isCoolDown()) return;
  torder = order;
  // The wait begins before the server answers. At second 1000 with a `tearCd` of 600 it ends at
  // 1600, unless the answer brings another time.
  order->coolDown = ServerTime::Now() + order->orderConfig->tearCd;
  order->isInSendingMsg = true;
  // Rest reads the time left from the order, so `coolDown` must be set before.
  Rest(order);
  AskForOrder(board->boardConfig->orderBoardId, order->position(), OrderFlushRequest::FlushType::TearOff);
}

void OrderHandler::AskForOrder(int boardId, int position, int type)
{
  // Keep the order that is on the place now, because the answer may put a new object there and the
  // old one must still lose its mark. For a place that is still empty there is none.
  const auto torn = OrderProxy::Instance()->GetNormalOrderDataByPosition(0, position);
  std::make_shared<OrderFlushRequest>(boardId, position, type)
      ->SetImmediate(type == OrderFlushRequest::FlushType::TearOff)
      .Finally([torn] {
        if (torn) torn->isInSendingMsg = false;
      })
      .Do({TownStay::Now(), this, &OrderHandler::FlushOrderBack},
          {TownStay::Now(), [=, this](int res, const std::string&) {
             if (torn && type == OrderFlushRequest::FlushType::TearOff) TearFail(torn, res);
           }});
}

void OrderHandler::FlushOrderBack(const std::shared_ptr<Vo::Order>& record)
{
  if (const auto truck = TrackProxy::Instance()->Controller()) truck->CanTrackTipTalk();
  const auto order = record ? OrderProxy::Automatic()->ParseServerNormalOrder(*record) : nullptr;
  if (!order) return;
  if (order->isCoolDown()) {
    // The countdown may still run with the time the client assumed. Replace it, so that the
    // server's time counts.
    TimerWrap::Instance()->DestroyTimer(OrderEvent::GetOrderTimerName(order->position()));
    Rest(order);
  }
  ShowOrders(*order->boardInfo());
}

// The server has refused to throw the letter away, so show it again.
void OrderHandler::TearFail(const NormalOrderInfoPtr& order, int res)
{
  if (res <= 0) return;  // without an answer nobody knows whether the letter is still there
  TimerWrap::Instance()->DestroyTimer(OrderEvent::GetOrderTimerName(order->position()));
  // This does all that is needed: the wait goes back to 0 and the orders are shown again.
  CoolTimerEnd({order});
}

void OrderHandler::Rest(const NormalOrderInfoPtr& order)
{
  // The order must be the first parameter, because CoolTimerEnd reads it there, and so do the
  // ticks in OrderCoolComponent.
  TimerWrap::Instance()
      ->ListenToTimer(OrderEvent::GetOrderTimerName(order->position()), {},
                      {this, &OrderHandler::CoolTimerEnd}, order->SecondsToRest())
      ->SetCallBackParam({order});
}

void OrderHandler::CoolTimerEnd(const Args& param)
{
  const auto ended = Arg<NormalOrderInfoPtr>(param, 0);
  // Look the order up again by its place. A new one may have come since the countdown began, and
  // changing the old object would leave the board as it was.
  const auto order =
      ended ? OrderProxy::Automatic()->GetNormalOrderDataByPosition(0, ended->position()) : nullptr;
  if (!order) return;
  order->coolDown = 0;
  if (const auto board = order->boardInfo()) ShowOrders(*board);
}

void OrderHandler::SkipOrderCooldown(const Args& param)
{
  const auto order = Arg<NormalOrderInfoPtr>(param, 0);
  if (!order) return;
  torder = order;
  // Read the price before CoolTimerEnd sets the wait to 0, since the price is for the time that is
  // left.
  const int cliCost = order->coolCost();
  CoolTimerEnd(param);
  SoundFX::Instance()->PlayFx(Sound::Sound_SpeedUp);
  std::make_shared<OrderSkipCooldownRequest>(order->position(), order->orderConfig->orderId, cliCost)->Do();
}

// Delivery

bool OrderHandler::CanDeliver(const NormalOrderInfoPtr& order) const
{
  // This is asked in FinishOrder and again just before the goods are taken, because the windows in
  // between give the truck and the order time to change.
  return order->boardInfo() && !order->isInSendingMsg && !order->isCoolDown() && !IsTrackAway();
}

void OrderHandler::FinishOrder(const Args& param)
{
  // The truck has to be emptied before it can leave again, so this tap takes the waiting reward
  // and delivers nothing.
  if (CanHarvestReward()) {
    if (!canTrackRewardRequest) return Tell::Message("common_hint_serverLoading");
    // This must come before the harvest, which takes the flag that SayWhatTruckBrought checks.
    SayWhatTruckBrought();
    return HarvestOrderReward();
  }
  const auto order = Arg<NormalOrderInfoPtr>(param, 0);
  if (!order || !CanDeliver(order)) return;
  torder = order;
  if (BuyMaterial::Missing(order->needMaterialEntitys).empty()) return SuccesFinishOrder({order, false});
  const BuyMaterial::CallBack bought(TownStay::Now(), [this, order](const Args&) {
    SuccesFinishOrder({order, true});
  });
  BuyMaterial()
      .SetCallBacks(bought, {})
      .OpenForCosts(order->needMaterialEntitys, order->orderConfig->orderId);
}

// `param` is the order, and whether also the last flowers may be taken without a question.
void OrderHandler::SuccesFinishOrder(const Args& param)
{
  const auto order = Arg<NormalOrderInfoPtr>(param, 0);
  if (!order) return;
  // These steps run either at once or after the question about the last flowers. The truck leaves
  // only in the callback of the taking, so it never starts before the goods are gone.
  const Delegate<void()> load(TownStay::Now(), [this, order] {
    UIModule::Instance()->CloseWindow(WindowName::sOrderPanel);
    if (!CanDeliver(order)) return;
    EntityManager::Instance()->Do(
        order->needMaterialEntitys,
        EntityParam([this, order] { DeliverOrderImp(order); })
            .ConsumeAnyWay()
            .SpecifyPos(MapMath::Grid2ScreenPosition(TrackProxy::Instance()->TrackInitGrid())));
  });
  if (Arg<bool>(param, 1)) return load();
  EntityBehaviourUtil::ConsumeLastFlowerWithWindowTip(order->needMaterialEntitys, load);
}

// Called when the goods are taken from the depots.
void OrderHandler::DeliverOrderImp(const NormalOrderInfoPtr& order)
{
  const auto board = order->boardInfo();
  if (!board) return;
  Messenger::Broadcast(OrderEvent::TrackDeliverOrder);
  order->isInSendingMsg = true;
  // At second 1000 with a `TrackTime` of 25, the truck is back at 1025. The countdown below
  // doesn't wait for the server's answer.
  board->TrackArriveTime = ServerTime::Now() + OrderEvent::TrackTime;
  TimerWrap::Instance()
      ->ListenToTimer(OrderEvent::TrackTimerName, {}, {this, &OrderHandler::TrackTimerEnd},
                      OrderEvent::TrackTime)
      ->SetCallBackParam({board});
  // Calculate the reward before this order is counted: the bonus depends on that number.
  const EntityList earned = order->clientCompleteRewardEntitys();
  // From here on `reward` isn't empty, but CanHarvestReward stays false until the truck's
  // countdown is gone.
  reward.insert(reward.end(), earned.begin(), earned.end());
  // HarvestOrderReward needs this order later to know for which place it asks.
  lastFinishedOrder = order;
  OrderProxy::Instance()->IsGamingGetOrderReward = true;
  OrderProxy::Instance()->GamingOrderReward = order;
  board->FinishedOrderNum++;
  TellPanel("SuccessFinishOrder");
  // The answer can bring the next order for this place, so it goes the same way as an answer to
  // AskForOrder.
  std::make_shared<OrderCompleteRequest>(board->boardConfig->orderBoardId, order->position(),
                                         order->orderConfig->orderId)
      ->SetImmediate(true)
      .Finally([order] { order->isInSendingMsg = false; })
      .Do({TownStay::Now(), this, &OrderHandler::FlushOrderBack},
          {TownStay::Now(), [this, order](int res, const std::string&) { DeliverFail(order, res); }});
  MissionReports::Send(MissionConditionType::FinishOrder, 2);
}

// The server has refused the delivery. Undo it: the truck comes back with the goods.
void OrderHandler::DeliverFail(const NormalOrderInfoPtr& order, int res)
{
  const auto board = order->boardInfo();
  if (res <= 0 || !board) return;  // without an answer nobody knows whether the server has taken the goods
  // The steps from here take back those of DeliverOrderImp. Without stopping the countdown,
  // TrackTimerEnd would later report the arrival of a delivery that doesn't count.
  TimerWrap::Instance()->DestroyTimer(OrderEvent::TrackTimerName);
  board->TrackArriveTime = 0;
  board->FinishedOrderNum--;
  ClearReward();
  OrderProxy::Instance()->IsGamingGetOrderReward = false;
  OrderProxy::Instance()->GamingOrderReward = nullptr;
  EntityBehaviourUtil::GiveBack(order->needMaterialEntitys);
  if (const auto truck = TrackProxy::Instance()->Controller()) truck->ComeHome(false);
  ShowOrders(*board);
  // There is another order on this place, but the answer with it was never received.
  constexpr int isAnotherOrder = 20351;
  if (res == isAnotherOrder)
    AskForOrder(board->boardConfig->orderBoardId, order->position(), OrderFlushRequest::FlushType::GetOrder);
}

void OrderHandler::TrackTimerEnd(const Args& param)
{
  const auto board = Arg<OrderBoardInfoPtr>(param, 0);
  if (board) board->TrackArriveTime = 0;
  Messenger::Broadcast(OrderEvent::DeliverTimerEnd);
  // Nothing is paid here. The goods stay in `reward` until HarvestOrderReward has asked the server
  // for them.
  OrderProxy::Instance()->IsTrackRewardArrive = true;
}

// The reward

bool OrderHandler::IsTrackAway() const
{
  // The countdown itself is the state, so there is no flag to keep in step. Destroying it is
  // enough to make the truck count as back.
  return TimerWrap::Instance()->HaveTimer(OrderEvent::TrackTimerName);
}

bool OrderHandler::CanHarvestReward() const
{
  return !IsTrackAway() && !reward.empty();
}

bool OrderHandler::TrackIdle() const
{
  // This isn't the opposite of CanHarvestReward: while the truck is away, both are false.
  return !IsTrackAway() && reward.empty();
}

void OrderHandler::InitGameHaveReward(const std::shared_ptr<Vo::OrderBoardReward>& record)
{
  if (!record) return;
  // Keep the record too, as its place is needed to ask for the reward, and no order delivered in
  // this stay belongs to it.
  m_initOrderBoardReward = record;
  const EntityList left = DataUtility::ConvertToEntityList(record->reward);
  reward.insert(reward.end(), left.begin(), left.end());
  OrderProxy::Instance()->IsInitGameWaitClickReward = true;
}

void OrderHandler::ClearReward()
{
  // This also runs for the event that OnOrderGetReward sends. `lastFinishedOrder` may stay,
  // because an empty list already prevents a harvest.
  reward.clear();
  m_initOrderBoardReward = nullptr;
}

void OrderHandler::HarvestOrderReward()
{
  // A reward from the login goes before the last delivery. If no board has the place, nothing is
  // asked.
  const int position = m_initOrderBoardReward ? m_initOrderBoardReward->position
                       : lastFinishedOrder    ? lastFinishedOrder->position()
                                              : 0;
  const auto* board = OrderProxy::BoardWithPosition(position);
  if (board) AskForReward(board->orderBoardId, position);
}

void OrderHandler::SayWhatTruckBrought()
{
  // The first pay is celebrated with a window of its own.
  if (canTrackRewardRequest && OrderProxy::Automatic()->IsFirstCompletion) Tell::Message("order_hint_paid");
}

void OrderHandler::AskForReward(int boardId, int position)
{
  // Testing and taking the flag is one step, so of two quick taps only the first sends a request.
  // Finally gives it back.
  if (!std::exchange(canTrackRewardRequest, false)) return;
  std::make_shared<OrderGetRewardRequest>(boardId, position)
      ->SetImmediate(true)
      .Finally([] { canTrackRewardRequest = true; })
      .Do(&OrderHandler::OnOrderGetReward);
}

// This is bound without a handler, so it reaches the handler's list only through the ClearReward
// event.
void OrderHandler::OnOrderGetReward(const std::shared_ptr<OrderGetRewardAck>& paid)
{
  if (paid) Gain(*paid);
  Messenger::Broadcast(OrderEvent::ClearReward);
  OrderProxy* const own = OrderProxy::Instance();
  // Without a readable reward the place is 0, but the list has been cleared all the same, so the
  // truck can be used again.
  own->OnRewardTaken(paid ? paid->position : 0);
  const auto board = own->GetBoardById(OrderProxy::letterBoard, true);
  Messenger::Broadcast(OrderEvent::ButtonRedHint, {board && own->HasSomethingToDo(*board)});
}

// Celebrates the player's first order, from any board.
void OrderHandler::OrderComplete(const Args&)
{
  if (OrderProxy::Automatic()->IsFirstCompletion) return;
  const char* const panel = WindowName::FirstOrderCompletePanel;
  // If the window for a new level is waiting or open, line up with it instead of opening over it.
  if (PopupProxy::Instance()->IsWaitingOrShown(WindowName::UserLevelUpRewardUI)) {
    PopupProxy::Instance()->AddPopUpPanel(panel, PopupPriority::UserLevelUp);
  } else {
    UIModule::Instance()->GetWindow(panel)->Open();
  }
}
