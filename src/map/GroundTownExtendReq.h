#pragma once

#include "net/APINameConst.h"
#include "net/Request.h"

// Opens a piece of land.
class GroundTownExtendReq : public Request {
 public:
  GroundTownExtendReq(int userId, int blockId) : Request(APINameConst::GroundTownExtend, {userId, blockId}) {}
};
