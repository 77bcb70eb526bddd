#pragma once

#include <string>

#include "platform/base/Clock.h"
#include "platform/base/DateTime.h"

// Measures how long the steps of the start take, each under a name. Only for scripts.
struct IntervalTime {
  std::string title;
  DateTime dateTime;  // when it was last started

  explicit IntervalTime(std::string title, bool isRun = true) : title(std::move(title))
  {
    if (isRun) Start();
  }
  void Start() { dateTime = DateTime(Clock::source().UtcTicks(), DateTime::Kind::Utc).ToLocal(); }
};
