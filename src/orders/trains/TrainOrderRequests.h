#pragma once

#include "net/Requests.h"
#include "net/records/orders.h"
#include "orders/trains/TrainOrderInfo.h"

// Requests about trains. A train is named by the first order type of its board and by its order.

// Asks for all trains of a town, with the wagons that friends have loaded. The answer is a map of
// `Vo::OrderTrain`.
REQUEST(GetTrainOrderVoReq, Request, OrderGetTrainOrderVo, (int, userId), (int, otherId))

// The answer after loading a wagon. State "2" means that somebody else was faster; then no goods were taken.
// If the answer can't be read, there is no record, and the wagon counts as loaded by the player.
struct CommitOrderTrainAck {
  TrainCarbinInfoPtr cinfo;
  std::shared_ptr<Vo::OrderTrainVo> orderTrainVo;

  bool isTooLate() const { return orderTrainVo && orderTrainVo->state == "2"; }
};

// Loads a wagon of the player's own train.
class CommitOrderTrainReq : public SureRequest {
 public:
  // `isbuy` is 1 when missing goods have just been bought.
  CommitOrderTrainReq(const TrainCarbinInfoPtr& cinfo, int userId, int slotIdss, int orderId, int CarbinId,
                      int reqTime, int isbuy);
  void Sucess(const Value& value) override;

  const TrainCarbinInfoPtr cinfo;
  const int userId, slotIdss, orderId, CarbinId, reqTime, isbuy;
};

// Loads a wagon of a friend's train.
class HelpCommitOrderTrainReq : public CommitOrderTrainReq {
 public:
  HelpCommitOrderTrainReq(const TrainCarbinInfoPtr& cinfo, int userId, int touserId, int slotIdss,
                          int orderId, int CarbinId, int reqTime);

  const int touserId;
};

// Asks a friend to load a wagon.
REQUEST(OrderSetNeedHelpOrderReq, Request, OrderSetNeedHelpOrder, userId, (int, orderType), (int, orderId),
        (int, carbinId), reqTime)

// Asks for the next order of a train. The answer is a `Vo::OrderTrain`.
IMMEDIATE_REQUEST(OrderFlushTrainOrderReq, RecordRequest<Vo::OrderTrain>, OrderFlushTrainOrder, userId,
                  (int, slot), reqTime)

IMMEDIATE_REQUEST(OrderStartTrainReq, Request, OrderStartTrain, userId, (int, orderType), (int, orderId),
                  reqTime)
IMMEDIATE_REQUEST(OrderClaimTrainRewardReq, Request, OrderClaimTrainReward, userId, (int, slot),
                  (int, orderId), (int, carbinId), reqTime)

// Ends the wait for a train (`skipType` 1) or for its reward (2). It sends the price in gems that the player
// saw.
REQUEST(OrderSkipTrainCooldownReq, Request, OrderSkipTrainCooldown, userId, (int, slot), (int, skipType),
        (int, orderId), (int, cliCost), reqTime)
