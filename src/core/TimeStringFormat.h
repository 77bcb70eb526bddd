#pragma once

#include <cstdint>
#include <string>

// Countdowns in at most two units ("1h5m") and dates.
struct TimeStringFormat {
  static constexpr int Mode_Simple = 0, Mode_Simple2 = 1;

  static std::string Format(int leftSeconds, int Mode);  // "" for another mode
  static std::string FormatCDTime(int seconds);          // the smaller unit always written: "2h0m"
  static std::string FormatCDTime2(int seconds);         // units of zero left out: "2h"
  static std::string FormatDateTime(std::int64_t seconds, int aimZone);  // 1: as this machine's clock has it
};
