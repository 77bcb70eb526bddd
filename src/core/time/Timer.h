#pragma once

#include "platform/base/Delegate.h"

// Calls back once after an interval, or after each interval, until it is stopped. A stopped timer can't start
// again. With an interval of 0 it calls back once, in its constructor.
class Timer : public Tracked {
 public:
  using OnTimer = Delegate<void(Timer* sender)>;

  static std::shared_ptr<Timer> Make(float times, OnTimer onTimer, bool bAutoRun, bool bRunOnce);
  void Start();
  void Stop() { bKilled = true; }
  void Run();
  // The timer that is due first is smaller.
  bool operator<(const Timer& other) const { return fTimer < other.fTimer; }

  bool bKilled = false;
  float times = 0;    // the interval, in seconds
  double fTimer = 0;  // the time at which it is due, by the manager's clock
  bool bRunOnce = false;
  OnTimer onTimer;

 private:
  std::weak_ptr<Timer> self_;
};
