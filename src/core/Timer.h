#pragma once

#include "platform/base/Delegate.h"

// Calls back once after an interval, or every interval, until it is stopped; stopping is for good. Without an
// interval it calls back while it is made, and never again.
class Timer : public Tracked {
 public:
  using OnTimer = Delegate<void(Timer* sender)>;

  static std::shared_ptr<Timer> Make(float times, OnTimer onTimer, bool bAutoRun, bool bRunOnce);
  void Start();
  void Stop() { bKilled = true; }
  void Run();
  bool operator<(const Timer& other) const { return fTimer < other.fTimer; }  // the earlier one is less

  bool bKilled = false;
  float times = 0;    // the interval, in seconds
  double fTimer = 0;  // when it is due, on the clock of the manager
  bool bRunOnce = false;
  OnTimer onTimer;

 private:
  std::weak_ptr<Timer> self_;
};
