#pragma once

#include "core/DataCopy.h"
#include "net/AppData.h"
#include "net/Request.h"

// A call in the name of a player, as most are: the constructor puts the player before the parameters, and the
// time of now behind them. It fails, with the code 0, when nobody will ever answer.
//   std::make_shared<PlayerRequest>(APINameConst::GoodsOnSell, Args{gridId, layer})->Do();
class PlayerRequest : public Request {
 public:
  const int userId, reqTime;

  explicit PlayerRequest(const std::string& name, Args parameters = {}, int userId = AppData::USER_ID);
  void Abandon() override { Request::Fail(0, ""); }
};

// One whose caller gets the answer as a record.
template <class Ack>
class RecordRequest : public PlayerRequest {
 public:
  using PlayerRequest::PlayerRequest;
  void Sucess(const Value& value) override { OnSuccessCallback(DataCopy::CopyDataStructure<Ack>(value)); }
};

// One whose caller hears whether it was done.
class StatusRequest : public PlayerRequest {
 public:
  using PlayerRequest::PlayerRequest;
  void Sucess(const Value& value) override;

 protected:
  static bool IsDone(const Value& value);  // told by itself, or as the answer's "status"
};
