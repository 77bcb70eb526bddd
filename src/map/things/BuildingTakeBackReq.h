#pragma once

#include "config/data/buildings.h"
#include "core/grid/Grid.h"
#include "net/Request.h"

// Takes the building on a cell, in its layer, back into the build shop.
class BuildingTakeBackReq : public Request {
 public:
  BuildingTakeBackReq(int userId, const Grid& start, PutItemLayer layer, const Vd_buildingConfig* config);
  using Request::Do;
  void Do(ServiceSuccess onSuccess = {}, ServiceFail onFail = {}) override;

 private:
  const Vd_buildingConfig* config_;  // may be none
};
