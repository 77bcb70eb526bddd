#pragma once

#include <cstdint>

#include "platform/base/DateTime.h"

// Gives the clock its time. Tests use their own source and can let hours pass at once.
class TimeSource {
 public:
  virtual ~TimeSource() = default;
  // Since any fixed moment; never goes back, and includes the time when the machine sleeps.
  virtual double Seconds() = 0;
  virtual std::int64_t UtcTicks() = 0;  // in units of 100 ns since the beginning of the year 1
  virtual void BeginFrame() {}          // called before each frame
};

// The time for the whole game. `Advance` begins a frame; the values don't change until the next one.
struct Clock {
  // Seconds of the last frame, and their average over some frames. After a long pause `delta` is at most
  // `longestFrame`, so that nothing jumps.
  static float delta, smoothDelta;
  static constexpr float longestFrame = 1.0f / 3;
  static double time, realTime;  // seconds since the start; the game may run for weeks
  static int frame;
  static constexpr float scale = 1;

  // The current date and time, read at each call. Both functions can be used at any time.
  static DateTime Now();
  static DateTime UtcNow();

  static void Advance();
  static void Use(TimeSource& source);  // also sets the clock to zero
  static void UseSystem();
  static TimeSource& source();
};
