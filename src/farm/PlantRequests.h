#pragma once

#include "net/Requests.h"

// Requests about beds and crops. A bed is named by its first cell. The game has made the change already and
// doesn't wait for the answer.

class PlantPutSoilReq : public Request {
 public:
  PlantPutSoilReq(int userId, int itemDefId, const Grid& start, const Grid& end,
                  const std::vector<int>& blockIds, PutItemOrient orient, int reqTime)
      : Request(APINameConst::PlantPutSoil,
                {userId, itemDefId, Args{start.ToServerGridId(), end.ToServerGridId()}, blockIds, orient,
                 reqTime}),
        userId(userId),
        itemDefId(itemDefId),
        gridIdsStart(start),
        gridIdsEnd(end),
        blockIds(blockIds),
        orient(orient),
        reqTime(reqTime)
  {
  }

  const int userId, itemDefId;
  const Grid gridIdsStart, gridIdsEnd;
  const std::vector<int> blockIds;
  const PutItemOrient orient;
  const int reqTime;
};

REQUEST(PlantPlantReq, Request, PlantPlant, (int, userId), (Grid, gridId), (int, seedId), (int, reqTime))
IMMEDIATE_REQUEST(PlantHarvestReq, Request, PlantHarvest, (int, userId), (Grid, gridId), (int, reqTime))
// Ends the growing now. It sends the price in gems that the player saw.
IMMEDIATE_REQUEST(PlantPayForSpeedUpReq, Request, PlantPayForSpeedUp, (int, userId), (Grid, gridId),
                  (int, cliCost), (int, reqTime))
// Ends the growing for free, as a present of the beginner's guide.
IMMEDIATE_REQUEST(PlantFreeSpeedUpReq, Request, PlantFreeSpeedUp, (int, userId), (Grid, gridId),
                  (int, reqTime))
