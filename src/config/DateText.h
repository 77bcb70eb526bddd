#pragma once

#include <cstdint>
#include <string>

// Writes moments, which are Unix seconds, in the player's language and time zone. The year is only added if
// it is another one and the day is more than half a year away.
struct DateText {
  static std::string Day(std::int64_t moment);      // "30 December", or "31 December 2025"
  static std::string DayTime(std::int64_t moment);  // "30 December, 07:56"
};
