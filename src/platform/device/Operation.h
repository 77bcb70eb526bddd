#pragma once

#include <memory>

#include "platform/base/Routine.h"

// Work that takes more than a frame, such as a download. Copies are the same operation. A routine can wait
// for its end:
//   co_await Archive::OpenAsync(file, callback);
class Operation {
 public:
  Operation() : state_(std::make_shared<State>()) {}
  static Operation Ended()
  {
    Operation operation;
    operation.End();
    return operation;
  }

  bool done() const { return state_->done; }
  float progress() const { return state_->progress; }  // from 0 to 1
  Routine::Awaiter operator co_await() const
  {
    return Until([state = state_] { return state->done; });
  }

  // Only for the code that does the work.
  void SetProgress(float progress) { state_->progress = progress; }
  void End() { *state_ = {true, 1}; }

 private:
  struct State {
    bool done = false;
    float progress = 0;
  };
  std::shared_ptr<State> state_;
};
