#pragma once

#include "net/PlayerRequest.h"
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
class CommitOrderTrainReq : public PlayerRequest {
 public:
  // `isbuy`: what was missing has just been bought.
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
