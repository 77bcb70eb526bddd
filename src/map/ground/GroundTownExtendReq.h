#pragma once

#include "net/APINameConst.h"
#include "net/Request.h"

// Asks the server to open a piece of land.
class GroundTownExtendReq : public Request {
 public:
  GroundTownExtendReq(int userId, int blockId) : Request(APINameConst::GroundTownExtend, {userId, blockId}) {}
};
