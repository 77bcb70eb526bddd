#pragma once

#include <memory>

#include "platform/base/Delegate.h"

// Runs an action when it has been called a given number of times. Use it to wait for several tasks that end
// in any order. Copies share one counter.
class UntilLastCall {
 public:
  UntilLastCall(Delegate<void()> action, int totalCount)
      : state_(std::make_shared<State>(State{action, totalCount}))
  {
  }

  void Invoke() const
  {
    if (state_->isDone || ++state_->count != state_->total) return;
    state_->isDone = true;
    state_->action();
  }
  operator Delegate<void()>() const
  {
    return [join = *this] { join.Invoke(); };
  }

 private:
  struct State {
    Delegate<void()> action;
    int total;
    int count = 0;
    bool isDone = false;
  };
  std::shared_ptr<State> state_;
};
