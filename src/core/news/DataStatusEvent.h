#pragma once

#include "platform/base/EventNames.h"

// Sent when the town changes or the login opens: answers that somebody still waits for will not come any
// more.
EVENT_NAMES(DataStatusEvent, (ResetNetworkStatus, "datastatus:resetnetworkstatus"));
