#pragma once

#include "net/Requests.h"
#include "net/records/orders.h"
#include "orders/TrainOrderInfo.h"

// What the server is asked about trains. A train is told by the first order type that its board takes, and
// its order.

// All trains of a town, with what friends have loaded meanwhile.
class GetTrainOrderVoReq : public Request {
 public:
  GetTrainOrderVoReq(int userId, int otherId);
  void Sucess(const Value& value) override;
};

// The answer to a wagon's load. In the state "2" somebody else was faster, and nothing was taken.
struct CommitOrderTrainAck {
  TrainCarbinInfoPtr cinfo;
  std::shared_ptr<Vo::OrderTrainVo> orderTrainVo;

  bool isTooLate() const { return orderTrainVo->state == "2"; }
};

// Loads a wagon of the own train.
class CommitOrderTrainReq : public SureRequest {
 public:
  // `isbuy` is 1 when what was missing has just been bought.
  CommitOrderTrainReq(const TrainCarbinInfoPtr& cinfo, int isbuy);
  void Sucess(const Value& value) override;

 protected:
  CommitOrderTrainReq(const char* name, const TrainCarbinInfoPtr& cinfo, const Args& params);

 private:
  TrainCarbinInfoPtr cinfo;
};

// Loads one of a friend's train.
class HelpCommitOrderTrainReq : public CommitOrderTrainReq {
 public:
  HelpCommitOrderTrainReq(const TrainCarbinInfoPtr& cinfo, int touserId);
};

// Asks a friend to load a wagon.
REQUEST(OrderSetNeedHelpOrderReq, Request, OrderSetNeedHelpOrder, userId, (int, orderType), (int, orderId),
        (int, carbinId), reqTime)

// The next order of a train. Answers a `Vo::OrderTrain`.
IMMEDIATE_REQUEST(OrderFlushTrainOrderReq, RecordRequest<Vo::OrderTrain>, OrderFlushTrainOrder, userId,
                  (int, slot), reqTime)

IMMEDIATE_REQUEST(OrderStartTrainReq, Request, OrderStartTrain, userId, (int, orderType), (int, orderId),
                  reqTime)
IMMEDIATE_REQUEST(OrderClaimTrainRewardReq, Request, OrderClaimTrainReward, userId, (int, slot),
                  (int, orderId), (int, carbinId), reqTime)

// Ends the wait for a train (`skipType` 1) or for its reward (2), for as many gems as the player saw.
REQUEST(OrderSkipTrainCooldownReq, Request, OrderSkipTrainCooldown, userId, (int, slot), (int, skipType),
        (int, orderId), (int, cliCost), reqTime)
