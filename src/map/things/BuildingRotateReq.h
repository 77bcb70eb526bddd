/*
 * Packs the turn of a building into the arguments of one server call.
 */
#pragma once

#include <vector>

#include "core/grid/Grid.h"
#include "net/APINameConst.h"
#include "net/Request.h"

// Turns the building on these cells, in its layer.
class BuildingRotateReq : public Request {
 public:
  // The server gets the layer and the orientation as plain numbers, so the values of these enums
  // are part of the protocol.
  BuildingRotateReq(int userId, const Grid& start, const Grid& end, const std::vector<int>& blockIds,
                    PutItemLayer layer, PutItemOrient orient)
      : Request(APINameConst::BuildingRotate,
                {userId, std::vector{start.ToServerGridId(), end.ToServerGridId()}, blockIds,
                 static_cast<int>(layer), static_cast<int>(orient)})
  {
    SetImmediate(true);
  }
};
