#pragma once

#include "building/BuildingChangeReq.h"
#include "core/grid/Grid.h"
#include "net/APINameConst.h"

// Starts the next upgrade step of the building on this cell, in this layer.
class BuildingUpgradeReq : public BuildingChangeReq {
 public:
  BuildingUpgradeReq(int userId, const Grid& start, PutItemLayer layer, int reqTime)
      : BuildingChangeReq(APINameConst::BuildingUpgrade,
                          {userId, start.ToServerGridId(), static_cast<int>(layer), reqTime})
  {
    SetImmediate(true);
  }
};

// Opens a finished building: the player has cut its ribbon.
class BuildingCutRibbonReq : public BuildingChangeReq {
 public:
  BuildingCutRibbonReq(int userId, const Grid& start, PutItemLayer layer)
      : BuildingChangeReq(APINameConst::BuildingCutRibbon,
                          {userId, start.ToServerGridId(), static_cast<int>(layer)})
  {
    SetImmediate(true);
  }
};

// Ends the building time now, for this many gems.
class BuildingPayForSpeedUpReq : public Request {
 public:
  BuildingPayForSpeedUpReq(int userId, const Grid& start, PutItemLayer layer, int cliCost, int reqTime)
      : Request(APINameConst::BuildingPayForSpeedUp,
                {userId, start.ToServerGridId(), static_cast<int>(layer), cliCost, reqTime})
  {
    SetImmediate(true);
  }
};
