#pragma once

#include "core/news/BaseCSEventHandler.h"
#include "orders/trains/TrainOrderProxy.h"

struct CommitOrderTrainAck;
struct FailResponse;
struct UserLevelChangedData;

// Controls the trains: they arrive, are loaded by the player or friends, leave, bring things back, and then
// get the next order. Windows send their wishes as events. The end of each drive on the map is an event too,
// and then the next step begins.
class TrainOrderHandler : public BaseCSEventHandler {
 public:
  TrainOrderHandler();

 private:
  // Events
  void OnFinishOrderInfo(const TrainOrderInfoPtr& train);
  void OnTrainLeft(int boardId);
  void OnTrainArrived(int boardId);
  void OnTrainShown(int boardId);
  void OnOrdersKnown();
  void OnLogin();

  // Wagons
  void FullFillOneBox(const TrainCarbinInfoPtr& cabin, bool consumeAnyWay, int isbuy);
  void FullFillOneBoxImp(const TrainCarbinInfoPtr& cabin, int isbuy);
  void CommitTrainOrderCallBack(const std::shared_ptr<CommitOrderTrainAck>& ack);
  void HelpCommitTrainOrderFail(const TrainCarbinInfoPtr& cabin, FailResponse& response);
  void BuyBoxMaterial(const TrainCarbinInfoPtr& cabin);
  void SuccessBuyBoxMaterial(const Args& param);
  void AskFriendHelp(const TrainCarbinInfoPtr& cabin);
  void ClaimTrainReward(const TrainCarbinInfoPtr& cabin);

  // Arriving and leaving
  void OnLeft(const TrainOrderInfoPtr& train);
  void OnArrived(const TrainOrderInfoPtr& train);
  void FinishTrainOrder(const TrainOrderInfoPtr& train);
  void FinishTrainOrderCallback();
  void TrainLeavingEvent(const TrainOrderInfoPtr& train);
  void TrainArrivingEvent(const TrainOrderInfoPtr& train);
  void SkipTrainCoolDown(const TrainOrderInfoPtr& given);

  // The next order
  struct Line;
  void FlushTrainOrder(const TrainOrderInfoPtr& train);
  void FlushTrainNormalOrder();
  void FlushTrainLuxuryOrder();
  void AskForOrder(const Line& line);
  void FlushOrderSuccess(const std::shared_ptr<Vo::OrderTrain>& order);
  void UserLevelUp(const UserLevelChangedData& data);
  void UserLevelUpImp(int newLevel);

  // Countdowns
  void CheckTrainTimers(const TrainOrderInfoPtr& train);  // starts the one for the train's state
  void CheckTrainArrivingTimer(const TrainOrderInfoPtr& traininfo);
  void CheckTrainLeaveTimer(const TrainOrderInfoPtr& traininfo);
  void CheckTrainWaitRewardingTimer(const TrainOrderInfoPtr& traininfo);
  void AwaitTime(const TrainOrderInfoPtr& train, int Vo::OrderTrain::*time, std::string (*name)(int boardId),
                 void (TrainOrderHandler::*end)(const Args&));
  void StopTrainTimers(const TrainOrderInfoPtr& train);
  void TrainArrive(const Args& param);
  void TrainLeave(const Args& param);
  void TrainReward(const Args& param);

  void OpenTrainStation();
  void GetTrainOrderVoCallBack(const std::shared_ptr<Vo::MapOf<Vo::OrderTrain>>& trains);
  void FlushTrainStationPanel(const TrainOrderInfoPtr& train);
  void FlushPanelUpdateCarbin(const TrainOrderInfoPtr& train);
};
