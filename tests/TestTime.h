#pragma once

#include "platform/base/Clock.h"
#include "platform/scene/Scene.h"

// A clock that a test controls: `Pass(60)` runs a minute in frames of 0.1 seconds, without waiting.
class TestTime : public TimeSource {
 public:
  TestTime() { Clock::Use(*this); }
  ~TestTime() override { Clock::UseSystem(); }
  double Seconds() override { return seconds_; }
  std::int64_t UtcTicks() override { return 638000000000000000 + static_cast<std::int64_t>(seconds_ * 1e7); }

  void Pass(double seconds, double frame = 0.1)
  {
    for (double left = seconds; left > 1e-9; left -= frame) {
      seconds_ += std::min(frame, left);
      Scene::Step();
    }
  }

 private:
  double seconds_ = 0;
};
