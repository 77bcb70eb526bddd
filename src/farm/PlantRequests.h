#pragma once

#include "core/Grid.h"
#include "net/APINameConst.h"
#include "net/Request.h"

// What the server hears of beds and crops. A bed is told by its start cell. The game doesn't wait for the
// answers: it has done it all already.

class PlantPutSoilReq : public Request {
 public:
  PlantPutSoilReq(int userId, int itemDefId, const Grid& start, const Grid& end,
                  const std::vector<int>& blockIds, PutItemOrient orient, int reqTime)
      : Request(APINameConst::PlantPutSoil,
                {userId, itemDefId, Args{start.ToServerGridId(), end.ToServerGridId()}, blockIds, orient,
                 reqTime})
  {
  }
};

class PlantPlantReq : public Request {
 public:
  PlantPlantReq(int userId, const Grid& bed, int seedId, int reqTime)
      : Request(APINameConst::PlantPlant, {userId, bed.ToServerGridId(), seedId, reqTime})
  {
  }
};

class PlantHarvestReq : public Request {
 public:
  PlantHarvestReq(int userId, const Grid& bed, int reqTime)
      : Request(APINameConst::PlantHarvest, {userId, bed.ToServerGridId(), reqTime})
  {
    SetImmediate(true);
  }
};

// For as many gems as the player saw.
class PlantPayForSpeedUpReq : public Request {
 public:
  PlantPayForSpeedUpReq(int userId, const Grid& bed, int cliCost, int reqTime)
      : Request(APINameConst::PlantPayForSpeedUp, {userId, bed.ToServerGridId(), cliCost, reqTime})
  {
    SetImmediate(true);
  }
};

// A present of the guided beginning.
class PlantFreeSpeedUpReq : public Request {
 public:
  PlantFreeSpeedUpReq(int userId, const Grid& bed, int reqTime)
      : Request(APINameConst::PlantFreeSpeedUp, {userId, bed.ToServerGridId(), reqTime})
  {
    SetImmediate(true);
  }
};
