#pragma once

#include "core/grid/Grid.h"
#include "net/APINameConst.h"
#include "net/Request.h"

// Requests about beds and crops. A bed is named by its first cell. The game has made the change already and
// doesn't wait for the answer.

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

// Ends the growing now. It sends the price in gems that the player saw.
class PlantPayForSpeedUpReq : public Request {
 public:
  PlantPayForSpeedUpReq(int userId, const Grid& bed, int cliCost, int reqTime)
      : Request(APINameConst::PlantPayForSpeedUp, {userId, bed.ToServerGridId(), cliCost, reqTime})
  {
    SetImmediate(true);
  }
};

// Ends the growing for free, as a present of the beginner's guide.
class PlantFreeSpeedUpReq : public Request {
 public:
  PlantFreeSpeedUpReq(int userId, const Grid& bed, int reqTime)
      : Request(APINameConst::PlantFreeSpeedUp, {userId, bed.ToServerGridId(), reqTime})
  {
    SetImmediate(true);
  }
};
