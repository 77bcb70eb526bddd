#pragma once

#include <memory>

#include "net/Request.h"
#include "net/records/town.h"
#include "platform/base/Reflected.h"

// How a building is for the server, after a call that has changed it.
struct BuildingChangeAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::Building> building;
  std::shared_ptr<Vo::Ground> ground;  // of its start cell
};

// Base of the calls that answer so: the own town takes it over before the caller hears of it.
class BuildingChangeReq : public Request {
 public:
  using Request::Request;
  void Sucess(const Value& value) override;
};
