#pragma once

#include <memory>
#include <vector>

#include "net/SingleInstance.h"
#include "net/Timer.h"

// Runs the timers that are due, once a frame. A periodic one keeps its phase: after a pause it catches up,
// one run a step.
class TimerManager : public SingleInstance<TimerManager> {
  REFLECTED
 public:
  static void SetTimer(const std::shared_ptr<Timer>& timer);
  void CheckTimer(double now);  // runs those due before that time

 protected:
  void Awake() override;
  void Update() override;

 private:
  void Push(std::shared_ptr<Timer> timer);

  std::vector<std::shared_ptr<Timer>> timers_;  // a heap, the earliest on top
  double start_ = 0;
  double now_ = 0;  // of the last check
};
