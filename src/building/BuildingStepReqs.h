#pragma once

#include "building/BuildingChangeReq.h"
#include "core/Grid.h"
#include "net/APINameConst.h"

// The next step of a building, which begins on that cell, in that layer.
class BuildingUpgradeReq : public BuildingChangeReq {
 public:
  BuildingUpgradeReq(int userId, const Grid& start, PutItemLayer layer, int reqTime)
      : BuildingChangeReq(APINameConst::BuildingUpgrade,
                          {userId, start.ToServerGridId(), static_cast<int>(layer), reqTime})
  {
    SetImmediate(true);
  }
};

// It is done, and opened.
class BuildingCutRibbonReq : public BuildingChangeReq {
 public:
  BuildingCutRibbonReq(int userId, const Grid& start, PutItemLayer layer)
      : BuildingChangeReq(APINameConst::BuildingCutRibbon,
                          {userId, start.ToServerGridId(), static_cast<int>(layer)})
  {
    SetImmediate(true);
  }
};

// The rest of its time, for that many gems.
class BuildingPayForSpeedUpReq : public Request {
 public:
  BuildingPayForSpeedUpReq(int userId, const Grid& start, PutItemLayer layer, int cliCost, int reqTime)
      : Request(APINameConst::BuildingPayForSpeedUp,
                {userId, start.ToServerGridId(), static_cast<int>(layer), cliCost, reqTime})
  {
    SetImmediate(true);
  }
};
