#pragma once

#include <memory>

#include "core/basics/BinaryHeapMin.h"
#include "core/basics/SingleInstance.h"
#include "core/time/Timer.h"

// Runs the timers that are due, once in each frame. After a pause, a periodic timer catches up: it runs once
// for each interval that was missed.
class TimerManager : public SingleInstance<TimerManager> {
  REFLECTED
 public:
  static void SetTimer(const std::shared_ptr<Timer>& timer);
  static void Run(double now) { Instance()->CheckTimer(now); }
  void CheckTimer(double now);  // runs the timers that are due before that time

 protected:
  void Awake() override;
  void Update() override;

 private:
  BinaryHeapMin<std::shared_ptr<Timer>> timers_;
  double start_ = 0;
  double now_ = 0;  // the time of the last check
};
