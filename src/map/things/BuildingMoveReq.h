#pragma once

#include <vector>

#include "core/grid/Grid.h"
#include "net/APINameConst.h"
#include "net/Request.h"

// Moves the building on a cell, in its layer, to other cells.
class BuildingMoveReq : public Request {
 public:
  BuildingMoveReq(int userId, const Grid& origin, PutItemLayer layer, const Grid& newStart,
                  const Grid& newEnd, const std::vector<int>& targetBlockIds)
      : Request(APINameConst::BuildingMove,
                {userId, origin.ToServerGridId(), static_cast<int>(layer),
                 std::vector{newStart.ToServerGridId(), newEnd.ToServerGridId()}, targetBlockIds})
  {
    SetImmediate(true);
  }
};
