#pragma once

#include "net/Requests.h"
#include "net/records/events.h"

// Asks for the state of a town's fair.
REQUEST(ActivityGetPartyInfo, RecordRequest<Vo::ActivityPartyVo>, ActivityGetPartyInfo, userId, (int, hostId),
        reqTime)
