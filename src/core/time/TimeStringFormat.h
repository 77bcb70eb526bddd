#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/base/Value.h"

// Countdowns in at most two units ("1h5m") and dates.
struct TimeStringFormat {
  static constexpr int Mode_Simple = 0, Mode_Simple2 = 1;

  static std::string Format(int leftSeconds, int Mode);  // "" for an unknown mode
  static std::string FormatCDTime(int seconds);          // with the smaller unit, also if it is 0: "2h0m"
  static std::string FormatCDTime2(int seconds);         // without units that are 0: "2h"
  // With this text and the units for it, for example "{0}h {1}min".
  static std::string FormatAs(const std::string& text, const Args& units, int seconds);
  // How numbers of days, hours, minutes and seconds are written in the player's language, for example "{0}d".
  // Chinese writes minutes in another way when no other unit follows: "15分钟", but "15分30秒". In a language
  // with such a form, units that are 0 are always left out, and `FormatAs` writes like `FormatCDTime`.
  static void SetUnits(const std::vector<std::string>& units, const std::string& minutesAlone = "");
  // With 1: in the time zone of this device.
  static std::string FormatDateTime(std::int64_t seconds, int aimZone);
};
