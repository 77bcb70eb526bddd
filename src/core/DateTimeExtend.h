#pragma once

#include <cstdint>

#include "platform/base/DateTime.h"

// Between Unix seconds and dates, as read on this machine's clock or on that of the server's town hall.
struct DateTimeExtend {
  static std::int64_t To1970Time(DateTime dateTime, bool fromLocalTime);
  static DateTime ToDateTimeFrom1970(std::int64_t seconds, bool toLocalTime);
  // Midnight at which the day began.
  static DateTime Get0ClockTime(std::int64_t seconds, bool toLocalTime);
  static DateTime Get0ClockTime(DateTime dt);
};
