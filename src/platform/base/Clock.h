#pragma once

#include <cstdint>

#include "platform/base/DateTime.h"

// Where the clock takes its time from. Tests put one of their own in place and let hours pass in a moment.
class TimeSource {
 public:
  virtual ~TimeSource() = default;
  virtual double Seconds() = 0;  // since any fixed moment; never goes back, counts a machine's sleep too
  virtual std::int64_t UtcTicks() = 0;  // 100 ns since the beginning of the year 1
  virtual void BeginFrame() {}          // told before each frame
};

// The one source of time. `Advance` begins a frame; the numbers stand still until the next one.
struct Clock {
  // Length of the last frame, and that evened out over some. After a sleep of the device it is that of a slow
  // frame: nothing that moves leaps away.
  static float delta, smoothDelta;
  static constexpr float longestFrame = 1.0f / 3;
  static double time, realTime;  // seconds since the start, which may be weeks ago
  static int frame;
  static constexpr float scale = 1;

  // The calendar, read anew at each call; both may be asked at once.
  static DateTime Now();
  static DateTime UtcNow();

  static void Advance();
  static void Use(TimeSource& source);  // starts anew from zero
  static void UseSystem();
  static TimeSource& source();
};
