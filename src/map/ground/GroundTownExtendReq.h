#pragma once

#include "net/Requests.h"

// Asks the server to open a piece of land.
REQUEST(GroundTownExtendReq, Request, GroundTownExtend, (int, userId), (int, blockId))
