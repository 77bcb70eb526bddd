#pragma once

#include "net/Requests.h"
#include "net/records/events.h"

// How far the fair of a town has come.
REQUEST(ActivityGetPartyInfo, RecordRequest<Vo::ActivityPartyVo>, ActivityGetPartyInfo, userId, (int, hostId),
        reqTime)
