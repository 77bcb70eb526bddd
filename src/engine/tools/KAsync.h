#pragma once

#include <functional>
#include <memory>

#include "platform/base/Delegate.h"
#include "platform/base/Routine.h"
#include "platform/base/Value.h"

namespace KelEngine {

// A chain of steps. A step begins when the step before it has called its `next`. Copies share one chain. The
// first step begins at once, and so does a step that is added to a finished chain.
//   KAsync::Start().WaitForSeconds(1).Then([this] { Open(); });
class KAsync {
 public:
  using Action = Delegate<void()>;
  using AsyncWaitNextDelegate = Delegate<void(const Action& nextFunc)>;
  using AsyncThenDelegateEasy = AsyncWaitNextDelegate;
  using AsyncThenDelegate = Delegate<void(const Action& next, const Action& kill)>;  // `kill` does nothing
  // This runs in a thread, so it must not use any object of the game.
  using AsyncThreadDelegate = std::function<void(const std::function<void()>& next)>;
  using AsyncThreadDelegateFull = std::function<void(const Value& param, const std::function<void()>& next)>;

  static KAsync Start() { return KAsync(); }
  template <class F>
  static KAsync Start(const F& first)
  {
    return KAsync().Then(first);
  }
  bool IsFinished() const;

  KAsync& WaitNext(const AsyncWaitNextDelegate& callback);
  // Any function of a script counts as an `Action` here. So scripts give steps with `next` to `WaitNext`.
  KAsync& Then(const Action& action);
  KAsync& Then(const AsyncThenDelegateEasy& easy) { return WaitNext(easy); }
  KAsync& Then(const AsyncThenDelegate& thenFunc);

  // Waits until the condition is true, but not longer than `timeout` seconds.
  KAsync& When(const Delegate<bool()>& retBool, float timeout);
  KAsync& Until(const Delegate<bool()>& retBool, float timeout) { return When(retBool, timeout); }
  // Starts this coroutine, or waits for it when it is running already.
  KAsync& Coroutine(const Routine& routine);
  KAsync& WaitForFrames(int frameCount);
  KAsync& WaitForSeconds(float time);
  KAsync& WaitForEndOfFrame();
  KAsync& Thread(const std::function<void()>& threadCalAction);
  KAsync& Thread(const AsyncThreadDelegate& threadCalAction);
  KAsync& Thread(const AsyncThreadDelegateFull& threadCalAction, const Value& param);

  Routine WaitFinish() const;  // runs until the chain has ended
  static void AddMainThreadCall(const std::function<void()>& call);

 private:
  struct State;
  KAsync();
  static void Run(const std::shared_ptr<State>& state, const AsyncWaitNextDelegate& step);
  static void Next(const std::shared_ptr<State>& state);
  KAsync& WaitFor(const std::function<Routine(const Action& next)>& begin);

  std::shared_ptr<State> state_;
};

}  // namespace KelEngine
