#pragma once

#include "platform/base/Reflected.h"

// The player's plane tickets. They come back with time until a limit. Presents may go over this limit.
struct Tickets {
  int count = 0;
  int since = 0;  // when the last ticket came back
  int given = 0;  // new presents; they are counted after the tickets that came back before them
  REFLECTED_RECORD
};
