/*
 * Runs the orders of both trains: loading wagons, rewards, arrivals, departures, countdowns and
 * requests for the next order. Messages start the work; the methods mostly change the shared train
 * record first, then refresh the window, and the server's answers confirm or correct the record.
 * TrainLeavingEvent and TrainArrivingEvent stop the countdowns and broadcast the animations. The
 * messages TrainLeavingFlushTrainOrder and TrainArrivingFlushTrainOrder then lead to OnLeft and
 * OnArrived, which read the state and choose the next step.
 */
#include "orders/trains/TrainOrderHandler.h"

#include <algorithm>

#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "core/news/SessionParts.h"
#include "core/time/ServerTime.h"
#include "core/time/TimerWrap.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/GemSpeedupProxy.h"
#include "items/town/DataUtility.h"
#include "items/town/FeatureProxy.h"
#include "items/town/MissionReports.h"
#include "items/town/UserDataManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/records/orders.h"
#include "orders/trains/TrainCtrller.h"
#include "orders/trains/TrainCtrllerProxy.h"
#include "orders/trains/TrainOrderEvent.h"
#include "orders/trains/TrainOrderRequests.h"
#include "session/GameEnterEvent.h"
#include "ui/dialogs/BuyMaterial.h"

REGISTER SessionParts::Handler(HandlerPlace::TrainOrder,
                               [] { return std::make_unique<TrainOrderHandler>(); });

namespace {

using E = TrainOrderEvent;
using KelEngine::UI::UIModule;

constexpr int normalBoard = OrderBoardType::normal_train_board_id;
constexpr int luxuryBoard = OrderBoardType::luxury_train_board_id;

bool IsVisiting()
{
  return Session::Mode() == GameMode::Other;
}

TrainOrderInfoPtr ByBoard(int boardId)
{
  return TrainOrderProxy::Automatic()->GetTrainOrderInfoByBoardId(boardId, true);
}

// The record of a train may have been replaced since this wagon was made. This finds the current train.
TrainOrderInfoPtr TrainOf(const TrainCarbinInfo& cabin)
{
  const auto train = ByBoard(cabin.orderInfo.boardId());
  // The board may already hold the next order, so the order ids are compared. If they differ, the
  // wagon's own train is used, and a late answer can't mark a wagon of the new order.
  const bool isSame = train && train->data && train->data->orderId == cabin.orderInfo.data->orderId;
  return isSame ? train : cabin.orderInfo.shared_from_this();
}

// The train must be waiting for goods and the wagon must have no mark in the current record. A
// mark of 0 counts as not loaded, which is how a refused load is taken back.
bool MayLoad(const TrainCarbinInfo& cabin)
{
  const auto train = TrainOf(cabin);
  return train->trainState() == TrainState::ArrivingWaitingLoad &&
         !train->data->completedCabin.Get(cabin.CarbinId);
}

void CountForMissions()
{
  MissionReports::Send(MissionConditionType::FinishTrainOrder, 2);
}

template <class T>
std::shared_ptr<T> First(const Args& param)
{
  return Arg<std::shared_ptr<T>>(param, 0);
}

// Every board except the normal one counts as luxury. The normal board with "TrainArriveTimer"
// gives "NormalTrainArriveTimer", so the countdowns of the two trains don't collide.
std::string TimerName(int boardId, const char* name)
{
  return (boardId == normalBoard ? "Normal" : "Luxury") + std::string(name);
}

}  // namespace

// The differences between the two trains.
struct TrainOrderHandler::Line {
  int boardId;
  FeatureCategory feature;
  // Points to the proxy's flag that allows a request for a new order. AskForOrder clears it while
  // a request is under way.
  bool TrainOrderProxy::*mayAsk;
};

std::string TrainOrderEvent::TrainOrderTimer(int boardId)
{
  return TimerName(boardId, "TrainOrderTimer");
}

std::string TrainOrderEvent::TrainArriveTimer(int boardId)
{
  return TimerName(boardId, "TrainArriveTimer");
}

std::string TrainOrderEvent::TrainRewardArriveTimer(int boardId)
{
  return TimerName(boardId, "TrainRewardArriveTimer");
}

TrainOrderHandler::TrainOrderHandler()
{
  RegistEvent(&TrainOrderEvent::All);
  On(E::FinishOrderInfo, &TrainOrderHandler::OnFinishOrderInfo);
  On(E::TrainLeavingFlushTrainOrder, &TrainOrderHandler::OnTrainLeft);
  On(E::TrainArrivingFlushTrainOrder, &TrainOrderHandler::OnTrainArrived);
  On(E::TrainInitFrush, &TrainOrderHandler::OnTrainShown);
  On(E::TrainOrderInitEnd, &TrainOrderHandler::OnOrdersKnown);
  On(E::OpenTrainStation, &TrainOrderHandler::OpenTrainStation);
  On(E::SkipTrainCoolDown, &TrainOrderHandler::SkipTrainCoolDown);
  On(E::FullFillOneBox, &TrainOrderHandler::FullFillOneBox);
  On(E::BuyBoxMaterial, &TrainOrderHandler::BuyBoxMaterial);
  On(E::AskFriendHelp, &TrainOrderHandler::AskFriendHelp);
  On(E::ClaimTrainReward, &TrainOrderHandler::ClaimTrainReward);
  On(GameEnterEvent::LoginSuccess, &TrainOrderHandler::OnLogin);
}

void TrainOrderHandler::OnFinishOrderInfo(const TrainOrderInfoPtr& train)
{
  // The departure is recorded before the animation starts, so that OnLeft later finds the new
  // times.
  FinishTrainOrder(train);
  TrainLeavingEvent(train);
}

void TrainOrderHandler::OnTrainLeft(int boardId)
{
  if (const auto train = ByBoard(boardId)) OnLeft(train);
}

void TrainOrderHandler::OnTrainArrived(int boardId)
{
  if (const auto train = ByBoard(boardId)) OnArrived(train);
}

void TrainOrderHandler::OnTrainShown(int boardId)
{
  if (const auto train = ByBoard(boardId)) CheckTrainTimers(train);
  Messenger::Broadcast(E::TrainButtonRedHint);
}

void TrainOrderHandler::OnOrdersKnown()
{
  TrainCtrllerProxy::Automatic()->CreateTrains();
  // Requests an order for each board that is still empty and whose level has been reached. It
  // comes after CreateTrains so that the trains are made before an order arrives.
  UserLevelUpImp(UserDataManager::Automatic()->UserLevel());
}

void TrainOrderHandler::OnLogin()
{
  UserDataManager::Instance()->OnUserLevelChangedCallback.AddOnce({this, &TrainOrderHandler::UserLevelUp});
}

// Wagons

// Check the wagon again after the question about a last flower: meanwhile the train may have left, or a
// friend may have loaded the wagon.
void TrainOrderHandler::FullFillOneBox(const TrainCarbinInfoPtr& cabin, bool consumeAnyWay, int isbuy)
{
  if (!MayLoad(*cabin)) return;
  const Delegate<void()> load(TownStay::Now(), [=, this] {
    if (!MayLoad(*cabin)) return;
    const auto loaded = [=, this] { FullFillOneBoxImp(cabin, isbuy); };
    // The request to the server is the callback of the step that takes the goods, so it is not
    // sent from here directly.
    EntityManager::Instance()->Do(cabin->costEntity, EntityParam(loaded).ConsumeAnyWay());
  });
  // True comes from SuccessBuyBoxMaterial: goods that were just bought are loaded without the
  // question about a last flower.
  if (consumeAnyWay) return load();
  EntityBehaviourUtil::ConsumeLastFlowerWithWindowTip(cabin->costEntity, load);
}

// The goods are taken from the depots. The wagon counts as loaded before the server answers.
void TrainOrderHandler::FullFillOneBoxImp(const TrainCarbinInfoPtr& cabin, int isbuy)
{
  const ServiceSuccess success(TownStay::Now(), this, &TrainOrderHandler::CommitTrainOrderCallBack);
  const int me = AppData::USER_ID, slot = cabin->orderInfo.slot(), order = cabin->orderInfo.data->orderId;
  const bool isVisiting = IsVisiting();
  if (isVisiting) {
    const auto owner = UserDataManager::Automatic()->user;
    // A refused help request arrives as a failure and needs its own handler to return the goods.
    // The success path is shared by both kinds of request.
    const ServiceFail2 fail(TownStay::Now(),
                            [=, this](FailResponse& response) { HelpCommitTrainOrderFail(cabin, response); });
    std::make_shared<HelpCommitOrderTrainReq>(cabin, me, owner ? owner->userId : 0, slot, order,
                                              cabin->CarbinId, ServerTime::Now())
        ->DoWithFailHandle(success, fail);
  } else {
    std::make_shared<CommitOrderTrainReq>(cabin, me, slot, order, cabin->CarbinId, ServerTime::Now(), isbuy)
        ->Do(success);
  }
  const auto train = TrainOf(*cabin);
  // Marking the wagon now makes MayLoad reject a second tap while the answer is pending. If the
  // load comes too late, CommitTrainOrderCallBack or HelpCommitTrainOrderFail sets the mark to 0
  // and gives the goods back.
  train->data->completedCabin[cabin->CarbinId] = 1;
  FlushPanelUpdateCarbin(train);
  if (!train->isOk()) return;
  // This was the last wagon. In the player's own town the train starts to leave at once, while
  // FinishTrainOrder waits for the answer. A visitor only stops the countdowns, because
  // FinishTrainOrder does nothing during a visit.
  if (isVisiting) {
    StopTrainTimers(train);
  } else {
    TrainLeavingEvent(train);
  }
}

void TrainOrderHandler::CommitTrainOrderCallBack(const std::shared_ptr<CommitOrderTrainAck>& ack)
{
  if (!ack) return;
  const TrainCarbinInfo& cabin = *ack->cinfo;
  auto train = TrainOf(cabin);
  // This refers into the record found above. Set it before train is replaced below, as the old
  // record may not outlive that.
  auto& completed = train->data->completedCabin[cabin.CarbinId];
  if (ack->isTooLate()) {
    Tell::Confirm("trainOrders_hint_complete");
    EntityBehaviourUtil::GiveBack(cabin.costEntity);
    completed = 0;
    if (const auto known = TrainOrderProxy::Automatic()->ParseOrderInfo(ack->orderTrainVo->orderTrain)) {
      // The server's record replaces the local one, but whether the train is moving is known only
      // here, so the flag is carried over.
      known->IsMove = train->IsMove;
      train = known;
    }
  } else {
    EntityManager::Instance()->Do(cabin.rewardEntity);
    completed = 1;
    // The reward for loading and the departure both wait for the server's answer. FinishTrainOrder
    // ignores a second call for the same departure, so it doesn't matter if OnLeft has already
    // made one.
    if (train->isOk()) FinishTrainOrder(train);
    SoundFX::Instance()->PlayFx(Sound::UI_LoadingDown);
  }
  FlushPanelUpdateCarbin(train);
  const auto thing = TrainCtrllerProxy::Automatic()->GetTrain(train->boardId());
  const auto onMap = thing ? thing->Get<TrainCtrller>() : Ref<TrainCtrller>();
  if (onMap) onMap->Fill(ack->cinfo);
  Messenger::Broadcast(E::TrainButtonRedHint);
}

void TrainOrderHandler::HelpCommitTrainOrderFail(const TrainCarbinInfoPtr& cabin, FailResponse& response)
{
  if (response.code != CommonItemID::TrainOrderSlotHasFinished) return;
  // Marks the failure as handled. Other codes have returned above with the flag untouched.
  response.handle = true;
  Tell::Confirm("trainOrders_hint_complete");
  EntityBehaviourUtil::GiveBack(cabin->costEntity);
  const auto train = TrainOf(*cabin);
  train->data->completedCabin[cabin->CarbinId] = 0;
  FlushPanelUpdateCarbin(train);
}

void TrainOrderHandler::BuyBoxMaterial(const TrainCarbinInfoPtr& cabin)
{
  if (!MayLoad(*cabin)) return;
  // With nothing missing, the wagon is loaded straight away: the question about a last flower
  // stays on and isbuy is 0. Otherwise the dialog opens and SuccessBuyBoxMaterial continues.
  if (BuyMaterial::Missing(cabin->costEntity).empty())
    return Messenger::Broadcast(E::FullFillOneBox, {cabin, false, 0});
  BuyMaterial()
      .SetCallBacks({this, &TrainOrderHandler::SuccessBuyBoxMaterial}, {})
      .SetCallBackParam({cabin})
      .OpenForCosts(cabin->costEntity, 0);
}

void TrainOrderHandler::SuccessBuyBoxMaterial(const Args& param)
{
  // Going through the message again makes FullFillOneBox check the wagon anew, as the train may
  // have left while the dialog was open.
  if (const auto cabin = First<TrainCarbinInfo>(param))
    Messenger::Broadcast(E::FullFillOneBox, {cabin, true, 1});
}

void TrainOrderHandler::AskFriendHelp(const TrainCarbinInfoPtr& cabin)
{
  const auto train = TrainOf(*cabin);
  // A train that has already asked for help doesn't ask again, and a loaded wagon needs none.
  if (!MayLoad(*cabin) || train->isSetAskedFriendByTrain()) return;
  train->data->needHelpCabin[cabin->CarbinId] = cabin->CarbinId;
  std::make_shared<OrderSetNeedHelpOrderReq>(train->data->orderType, train->data->orderId, cabin->CarbinId)
      ->Do();
  FlushTrainStationPanel(train);
}

void TrainOrderHandler::ClaimTrainReward(const TrainCarbinInfoPtr& cabin)
{
  const EntityData* reward = cabin->returnReward();
  const auto train = TrainOf(*cabin);
  auto& claimed = train->data->claimedReward;
  const std::string id = std::to_string(cabin->CarbinId);
  if (!reward || train->trainState() != TrainState::Reward || claimed.Get(id)) return;
  // If the check fails, nothing has been sent or marked yet, so the reward can still be claimed
  // later.
  if (!EntityManager::Instance()->Check(*reward)) return;
  std::make_shared<OrderClaimTrainRewardReq>(train->slot(), train->data->orderId, cabin->CarbinId)->Do([] {
    CountForMissions();
  });
  EntityManager::Instance()->Do(*reward);
  // The time of the claim serves as the mark. It isn't zero, so a second tap on this wagon ends at
  // the check above.
  claimed[id] = ServerTime::Now();
  Messenger::Broadcast(E::ClaimOrderRewardNotifyTrain, {cabin});
  FlushPanelUpdateCarbin(train);
  // Once the last reward is taken the train drives off, and OnLeft requests the next order when it
  // finds RewardComplete.
  if (!train->isAllCarbinClaimed()) return;
  Messenger::Broadcast(E::TrainLeavingAnimationUI, {train->boardId()});
  Messenger::Broadcast(E::TrainLeavingAnimation, {train->boardId()});
  Messenger::Broadcast(E::TrainButtonRedHint);
}

// Arriving and leaving

void TrainOrderHandler::OnLeft(const TrainOrderInfoPtr& train)
{
  // Clears the flag and remembers whether the train was really moving. This tells the end of a
  // departure from a call made for a train that still stands at the station.
  const bool hasJustLeft = std::exchange(train->IsMove, false);
  const TrainState state = train->trainState();
  if (state == TrainState::Leave || state == TrainState::RewardComplete) return FlushTrainOrder(train);
  if (state == TrainState::ArrivingLoadComplete) {
    FinishTrainOrder(train);
    // The train hasn't left yet: the answer for its last wagon came late. Let it leave now.
    if (!hasJustLeft) return TrainLeavingEvent(train);
  }
  // The computer slept while the train drove away, so it is already time to come back.
  if (state == TrainState::Reward) return TrainArrivingEvent(train);
  // The state is read again here, because FinishTrainOrder may have changed it since it was stored
  // above.
  CheckTrainTimers(train);
  FlushTrainStationPanel(train);
}

void TrainOrderHandler::OnArrived(const TrainOrderInfoPtr& train)
{
  // Cleared before the window is refreshed: while it is set, TrainInfo ignores a repeated update
  // for the same train.
  train->IsMove = false;
  Messenger::Broadcast(E::TrainSetDatas, {train});
  // The computer slept while the train arrived, so it is already time to leave.
  if (train->trainState() == TrainState::Leave) return TrainLeavingEvent(train);
  CheckTrainTimers(train);
  FlushTrainStationPanel(train);
}

// Lets a loaded train leave, only once.
void TrainOrderHandler::FinishTrainOrder(const TrainOrderInfoPtr& train)
{
  if (IsVisiting() || train->isEmpty() || train->trainState() == TrainState::Leave) return;
  Vo::OrderTrain& data = *train->data;
  // A positive return time means the departure is already recorded. This check keeps a second call
  // from moving the time and sending the request again.
  if (data.rewardBackTime > 0) return;
  data.arriveTime = data.leftTime = 0;
  // At time 1000 with a configured 600, the train is due back at 1600. Without a config it is due
  // at once.
  data.rewardBackTime = ServerTime::Now() + (train->config ? train->config->rewardBackTime : 0);
  std::make_shared<OrderStartTrainReq>(data.orderType, data.orderId)
      ->Do({this, &TrainOrderHandler::FinishTrainOrderCallback});
}

void TrainOrderHandler::FinishTrainOrderCallback()
{
  CountForMissions();
}

void TrainOrderHandler::TrainLeavingEvent(const TrainOrderInfoPtr& train)
{
  // No countdown may run out during the animation, or it would start another arrival or departure.
  StopTrainTimers(train);
  Messenger::Broadcast(E::TrainLeavingAnimation, {train->boardId()});
  Messenger::Broadcast(E::TrainLeavingAnimationUI, {train->boardId()});
}

void TrainOrderHandler::TrainArrivingEvent(const TrainOrderInfoPtr& train)
{
  StopTrainTimers(train);
  // The window is refreshed before the animations are announced, because TrainInfo keeps its block
  // for the same train while it moves.
  FlushTrainStationPanel(train);
  Messenger::Broadcast(E::TrainArrivingAnimationUI, {train->boardId()});
  Messenger::Broadcast(E::TrainArrivingAnimation, {train->boardId()});
}

// The button has taken the gems already. The later times move forward too.
void TrainOrderHandler::SkipTrainCoolDown(const TrainOrderInfoPtr& given)
{
  constexpr int arrival = 1, back = 2;
  const auto train = given->data ? ByBoard(given->boardId()) : nullptr;
  if (!train || !train->data) return;
  Vo::OrderTrain& data = *train->data;
  const TrainState state = train->trainState();
  // The wait may have ended since the button was pressed. Then there is nothing to skip, and only
  // the window is refreshed.
  if (state != TrainState::Preview && state != TrainState::ArrivingWaitingReward)
    return FlushTrainStationPanel(train);
  const bool isArrival = state == TrainState::Preview;
  const int left = ServerTime::Until(isArrival ? data.arriveTime : data.rewardBackTime);
  // The cost depends on the remaining wait, so it is worked out before the times below are moved.
  const int cost = (isArrival ? train->skipTrainArrive : train->skipTrainAward)->GetCost(left);
  if (!isArrival) data.rewardBackTime -= left;
  // At time 1000, an arrival at 1300 and a departure at 4900 leave a wait of 300. They become 1000
  // and 4600, so the train still stays for 3600.
  data.leftTime -= left;
  data.arriveTime -= left;
  TrainArrivingEvent(train);
  SoundFX::Instance()->PlayFx(Sound::Sound_SpeedUp);
  std::make_shared<OrderSkipTrainCooldownReq>(train->slot(), isArrival ? arrival : back, data.orderId, cost)
      ->Do();
}

// The next order

void TrainOrderHandler::FlushTrainOrder(const TrainOrderInfoPtr& train)
{
  if (!train) return;
  train->boardId() == normalBoard ? FlushTrainNormalOrder() : FlushTrainLuxuryOrder();
}

void TrainOrderHandler::FlushTrainNormalOrder()
{
  AskForOrder({normalBoard, FeatureCategory::SYS_ID_17000014, &TrainOrderProxy::CanNormalFlush});
}

void TrainOrderHandler::FlushTrainLuxuryOrder()
{
  AskForOrder({luxuryBoard, FeatureCategory::SYS_ID_17000015, &TrainOrderProxy::CanLuxuryFlush});
}

void TrainOrderHandler::AskForOrder(const Line& line)
{
  if (IsVisiting() || !FeatureProxy::Automatic()->IsAvailable(line.feature)) return;
  const auto train = ByBoard(line.boardId);
  if (!train) return;
  // The marks belong to the finished order and are dropped even if a request is already under way.
  if (train->data) train->data->completedCabin.clear();
  // Reads and clears the permission in one step: a second call before the answer finds false and
  // stops. The Finally step below sets it again, so that a later call can ask once more.
  if (!std::exchange(TrainOrderProxy::Instance()->*line.mayAsk, false)) return;
  std::make_shared<OrderFlushTrainOrderReq>(train->slot())
      ->Finally({TownStay::Now(), [line] { TrainOrderProxy::Instance()->*line.mayAsk = true; }})
      .Do({TownStay::Now(), this, &TrainOrderHandler::FlushOrderSuccess},
          {TownStay::Now(), [=, this](int, const std::string&) { FlushPanelUpdateCarbin(train); }});
  Messenger::Broadcast(E::TrainButtonRedHint);
}

void TrainOrderHandler::FlushOrderSuccess(const std::shared_ptr<Vo::OrderTrain>& order)
{
  const auto train = TrainOrderProxy::Automatic()->ParseOrderInfo(order);
  if (!train) return;
  // The new train can be loaded now, so it drives in. One still in Preview gets only a countdown
  // below, and its end starts the arrival.
  if (train->trainState() == TrainState::ArrivingWaitingLoad) return TrainArrivingEvent(train);
  // It is still the train that has just left. Meanwhile a friend had loaded its last wagon.
  if (train->trainState() == TrainState::ArrivingLoadComplete) FinishTrainOrder(train);
  CheckTrainTimers(train);
  FlushTrainStationPanel(train);
}

void TrainOrderHandler::UserLevelUp(const UserLevelChangedData& data)
{
  if (data.newLevel > data.oldLevel && !IsVisiting()) UserLevelUpImp(data.newLevel);
}

void TrainOrderHandler::UserLevelUpImp(int newLevel)
{
  for (const int boardId : {normalBoard, luxuryBoard}) {
    const auto train = ByBoard(boardId);
    // Only a board without an order asks for one. With an unlock level of 20, level 19 requests
    // nothing and level 20 does. Repeated calls are held back by the flag in AskForOrder.
    if (train && train->isEmpty() && newLevel >= train->unlockLevel()) FlushTrainOrder(train);
  }
}

// Countdowns

void TrainOrderHandler::CheckTrainTimers(const TrainOrderInfoPtr& train)
{
  // Each of these three states waits for one moment, so at most one countdown is started. The
  // other states wait for an action or an animation instead.
  switch (train->trainState()) {
    case TrainState::Preview:
      return CheckTrainArrivingTimer(train);
    case TrainState::ArrivingWaitingLoad:
      return CheckTrainLeaveTimer(train);
    case TrainState::ArrivingWaitingReward:
      return CheckTrainWaitRewardingTimer(train);
    default:
      return;
  }
}

void TrainOrderHandler::CheckTrainArrivingTimer(const TrainOrderInfoPtr& traininfo)
{
  AwaitTime(traininfo, &Vo::OrderTrain::arriveTime, &E::TrainArriveTimer, &TrainOrderHandler::TrainArrive);
}

void TrainOrderHandler::CheckTrainLeaveTimer(const TrainOrderInfoPtr& traininfo)
{
  AwaitTime(traininfo, &Vo::OrderTrain::leftTime, &E::TrainOrderTimer, &TrainOrderHandler::TrainLeave);
}

void TrainOrderHandler::CheckTrainWaitRewardingTimer(const TrainOrderInfoPtr& traininfo)
{
  AwaitTime(traininfo, &Vo::OrderTrain::rewardBackTime, &E::TrainRewardArriveTimer,
            &TrainOrderHandler::TrainReward);
}

// The shared part of the three countdowns: time selects the field with the deadline, name builds
// the timer's name for the board, and end is called with the train when the time is up.
void TrainOrderHandler::AwaitTime(const TrainOrderInfoPtr& train, int Vo::OrderTrain::*time,
                                  std::string (*name)(int boardId),
                                  void (TrainOrderHandler::*end)(const Args&))
{
  if (!train || train->isEmpty()) return;
  // A deadline that has already passed still ends through the timer. If it was 60 seconds ago,
  // max(-60, 1) gives a countdown of one second.
  const int seconds = std::max(ServerTime::Until((*train->data).*time), 1);
  TimerWrap::Instance()
      ->ListenToTimer(name(train->boardId()), {}, {this, end}, seconds, false)
      ->SetCallBackParam({train});
}

void TrainOrderHandler::StopTrainTimers(const TrainOrderInfoPtr& train)
{
  // All three names are tried, because the state may have changed since the countdown was started
  // and no longer tells which one is running.
  for (const auto name : {&E::TrainArriveTimer, &E::TrainOrderTimer, &E::TrainRewardArriveTimer})
    TimerWrap::Instance()->DestroyTimer(name(train->boardId()));
}

void TrainOrderHandler::TrainArrive(const Args& param)
{
  if (const auto train = First<TrainOrderInfo>(param)) TrainArrivingEvent(train);
}

void TrainOrderHandler::TrainReward(const Args& param)
{
  // Coming back with rewards runs the same steps as a first arrival; the train's state makes the
  // difference in the window.
  TrainArrive(param);
}

void TrainOrderHandler::TrainLeave(const Args& param)
{
  if (const auto train = First<TrainOrderInfo>(param)) TrainLeavingEvent(train);
}

// The station's window

void TrainOrderHandler::OpenTrainStation()
{
  const auto normal = ByBoard(normalBoard), luxury = ByBoard(luxuryBoard);
  // The records are read again only in the player's own town and once the normal train is
  // unlocked.
  if (!IsVisiting() && normal && normal->trainState() != TrainState::UnLock) {
    std::make_shared<GetTrainOrderVoReq>(AppData::USER_ID, AppData::USER_ID)
        ->Do({TownStay::Now(), this, &TrainOrderHandler::GetTrainOrderVoCallBack});
  }
  // If the server refused to send the first train, ask again.
  UserLevelUpImp(UserDataManager::Instance()->UserLevel());
  // The window opens with the trains known now. The answer to the request above updates it later
  // through GetTrainOrderVoCallBack.
  UIModule::Instance()->GetWindow(WindowName::TrainStationPanel)->Open({normal, luxury});
  Messenger::Broadcast(E::TrainButtonRedHint);
}

// Read the records again, as friends may have loaded wagons.
void TrainOrderHandler::GetTrainOrderVoCallBack(const std::shared_ptr<Vo::MapOf<Vo::OrderTrain>>& trains)
{
  if (!trains) return;
  for (const auto& [key, record] : *trains) {
    const auto* board = record ? TrainOrderProxy::BoardOf(record->orderType) : nullptr;
    const auto train = board ? ByBoard(board->orderBoardId) : nullptr;
    // A record for another order is skipped, so its wagons aren't mixed into the current one.
    if (!train || !train->data || train->data->orderId != record->orderId) continue;
    train->data->helperInfo = record->helperInfo;
    for (const auto& [cabin, by] : record->completedCabin) {
      // Marks are only added, never removed: a wagon loaded here stays loaded even if the server's
      // record doesn't show it yet. Wagon 1 here and wagon 2 in the record give both.
      if (!train->data->completedCabin.Get(cabin)) train->data->completedCabin[cabin] = by;
    }
    FlushPanelUpdateCarbin(train);
    // If all rewards are taken and the train has left, the server refused to send the next one. Ask again.
    const TrainState state = train->trainState();
    const bool isDue = state == TrainState::ArrivingLoadComplete || state == TrainState::RewardComplete ||
                       state == TrainState::Leave;
    // OnLeft then picks the step: ArrivingLoadComplete starts the departure, while the other two
    // states request the next order. A moving train is left out, so its animation isn't started
    // twice.
    if (isDue && !train->IsMove && !IsVisiting())
      Messenger::Broadcast(E::TrainLeavingFlushTrainOrder, {train->boardId()});
  }
  Messenger::Broadcast(E::TrainButtonRedHint);
}

void TrainOrderHandler::FlushTrainStationPanel(const TrainOrderInfoPtr& train)
{
  // The window's method is found by its name, so this text must change together with the window.
  UIModule::Instance()->CallInterface(WindowName::TrainStationPanel, "Fresh", {train});
  Messenger::Broadcast(E::TrainButtonRedHint);
}

void TrainOrderHandler::FlushPanelUpdateCarbin(const TrainOrderInfoPtr& train)
{
  // Unlike FlushTrainStationPanel this sends no TrainButtonRedHint, so a caller that needs it must
  // broadcast it.
  UIModule::Instance()->CallInterface(WindowName::TrainStationPanel, "UpdateCarbin", {train});
}
