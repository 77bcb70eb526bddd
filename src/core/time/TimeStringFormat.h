#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Countdowns in at most two units ("1h5m") and dates.
struct TimeStringFormat {
  static constexpr int Mode_Simple = 0, Mode_Simple2 = 1;

  static std::string Format(int leftSeconds, int Mode);  // "" for an unknown mode
  static std::string FormatCDTime(int seconds);          // always with the smaller unit: "2h0m"
  static std::string FormatCDTime2(int seconds);         // without units that are 0: "2h"
  // How numbers of days, hours, minutes and seconds are written in the player's language, for example "{0}d".
  static void SetUnits(const std::vector<std::string>& units);
  // With 1: in the time zone of this device.
  static std::string FormatDateTime(std::int64_t seconds, int aimZone);
};
