#pragma once

#include "platform/base/Reflected.h"

// Plane tickets, which come back with time up to a limit. Those that were given may lie above it.
struct Tickets {
  int count = 0;
  int since = 0;  // when the last one came back
  REFLECTED_RECORD
};
