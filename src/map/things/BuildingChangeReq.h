#pragma once

#include <memory>

#include "net/Request.h"
#include "net/records/town.h"
#include "platform/base/Reflected.h"

// The state of a building on the server after a call that changed it.
struct BuildingChangeAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::Building> building;
  std::shared_ptr<Vo::Ground> ground;  // of its first cell
};

// Base of the calls that return a `BuildingChangeAck`. The player's town is updated before the caller gets
// the answer.
class BuildingChangeReq : public Request {
 public:
  using Request::Request;
  void Sucess(const Value& value) override;
};
