#pragma once

#include "platform/base/Reflected.h"

// The shop experience of one day, which has a limit.
struct TradingSystemDayExp {
  REFLECTED_RECORD
  int exp = 0;
  int updateTime = 0;  // when the day began

  void Init() { exp = updateTime = 0; }
  void UpdateExp();  // begins anew on a new day, by the server's calendar
};
