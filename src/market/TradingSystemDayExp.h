#pragma once

#include "platform/base/Reflected.h"

// The shop experience that was earned today. There is a limit for each day.
struct TradingSystemDayExp {
  REFLECTED_RECORD
  int exp = 0;
  int updateTime = 0;  // when the day began

  void Init() { exp = updateTime = 0; }
  void UpdateExp();  // sets `exp` to 0 on a new day of the server's calendar
};
