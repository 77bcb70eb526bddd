#pragma once

#include <cstdint>

#include "platform/base/DateTime.h"

// Converts between Unix seconds and dates, in the time zone of this device or in that of the server.
struct DateTimeExtend {
  static std::int64_t To1970Time(DateTime dateTime, bool fromLocalTime);
  static DateTime ToDateTimeFrom1970(std::int64_t seconds, bool toLocalTime);
  // The midnight at which that day began.
  static DateTime Get0ClockTime(std::int64_t seconds, bool toLocalTime);
  static DateTime Get0ClockTime(DateTime dt);
  // The same in the server's time zone, as Unix seconds.
  static int BeginOfDay(int moment);
  // Whether midnight has passed since then. Limits for each day begin anew, also while the game stays open.
  static bool IsNewDay(int since);
};
