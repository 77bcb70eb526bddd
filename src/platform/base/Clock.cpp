/*
 * Measures the time between frames from an exchangeable source. `Advance` reads its seconds once
 * and sets all values from them, while `Now` and `UtcNow` ask the source at each call. `delta` is
 * limited but `time` isn't: after a pause of 10 s `delta` is 1/3 and `time` grows by 10.
 */
#include "platform/base/Clock.h"

#include <time.h>

#include <algorithm>
#include <chrono>

float Clock::delta = 0;
float Clock::smoothDelta = 0;
double Clock::time = 0;
double Clock::realTime = 0;
int Clock::frame = 0;

namespace {

class SystemTime : public TimeSource {
 public:
  double Seconds() override
  {
    timespec now;
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
  }
  std::int64_t UtcTicks() override
  {
    constexpr std::int64_t ticksTo1970 = 621355968000000000;
    const auto since1970 = std::chrono::system_clock::now().time_since_epoch();
    return ticksTo1970 + std::chrono::duration_cast<std::chrono::nanoseconds>(since1970).count() / 100;
  }
};

SystemTime systemTime;
TimeSource* current = &systemTime;
// Must stay below `systemTime`, as these objects are set up in the order of their lines.
double start = systemTime.Seconds();
double last = start;

}  // namespace

DateTime Clock::Now()
{
  return UtcNow().ToLocal();
}

DateTime Clock::UtcNow()
{
  return DateTime(current->UtcTicks(), DateTime::Kind::Utc);
}

void Clock::Advance()
{
  current->BeginFrame();
  const double now = current->Seconds();
  delta = std::min(static_cast<float>(now - last), longestFrame);
  last = now;
  // Moves a fifth of the way: from 0.010, a frame of 0.020 makes it 0.012.
  smoothDelta = frame == 0 ? delta : smoothDelta + (delta - smoothDelta) * 0.2f;
  realTime = time = now - start;
  frame++;
}

void Clock::Use(TimeSource& source)
{
  current = &source;
  start = last = source.Seconds();
  delta = smoothDelta = 0;
  time = realTime = 0;
}

void Clock::UseSystem()
{
  Use(systemTime);
}

TimeSource& Clock::source()
{
  return *current;
}
