#pragma once

#include <vector>

#include "building/BuildingChangeReq.h"
#include "config/data/buildings.h"
#include "core/Grid.h"

// Puts a building or decoration that the player owns. `callback` runs as soon as the call is on its way, for
// what the build shop keeps in stock.
class BuildingPutReq : public BuildingChangeReq {
 public:
  BuildingPutReq(int userId, int itemDefId, const Grid& start, const Grid& end,
                 const std::vector<int>& blockIds, PutItemOrient orient, int reqTime,
                 const Vd_buildingConfig* config, Delegate<void()> callback = {});
  void Do(ServiceSuccess onSuccess = {}, ServiceFail onFail = {}) override;

 private:
  const Vd_buildingConfig* config_;  // may be none
  Delegate<void()> callback_;
};
