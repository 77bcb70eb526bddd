#pragma once

#include "platform/base/EventNames.h"

// The town changes, or the login comes: whoever waits for an answer waits no longer.
EVENT_NAMES(DataStatusEvent, (ResetNetworkStatus, "datastatus:resetnetworkstatus"));
