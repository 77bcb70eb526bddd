#pragma once

#include <vector>

#include "config/data/buildings.h"
#include "core/grid/Grid.h"
#include "map/things/BuildingChangeReq.h"

// Puts a building or decoration that the player owns on the map. If it comes from the stock of the build
// shop, the stock is reduced and `callback` runs as soon as the request is sent.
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
