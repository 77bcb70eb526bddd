#pragma once

#include "platform/base/EventNames.h"

// Sent when the rows of a ranking are shown, in the hall or on a page of the newspaper. The beginner guidance
// waits for them.
EVENT_NAMES(RankListEvent, (Load, "RankList.Load"), (OrderLoad, "OrderRankList.Load"));
