#pragma once

#include <string>

#include "platform/base/Clock.h"
#include "platform/base/DateTime.h"

// A named stopwatch for the steps of the start.
struct IntervalTime {
  std::string title;
  DateTime dateTime;  // of its last start

  explicit IntervalTime(std::string title, bool isRun = true) : title(std::move(title))
  {
    if (isRun) Start();
  }
  void Start() { dateTime = DateTime(Clock::source().UtcTicks(), DateTime::Kind::Utc).ToLocal(); }
};
