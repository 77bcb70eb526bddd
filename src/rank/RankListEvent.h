#pragma once

#include "platform/base/EventNames.h"

// Rows of a ranking show now: in the hall, and on a page of the newspaper. The guidance waits for them.
EVENT_NAMES(RankListEvent, (Load, "RankList.Load"), (OrderLoad, "OrderRankList.Load"));
