#pragma once

#include <functional>
#include <memory>

#include "platform/base/Delegate.h"
#include "platform/base/Routine.h"
#include "platform/base/Value.h"

namespace KelEngine {

// A chain of steps, each of which begins when the one before it has called its `next`. Copies stand for the
// same chain. The first step begins at once; one added to a chain that has ended does so too.
//   KAsync::Start().WaitForSeconds(1).Then([this] { Open(); });
class KAsync {
 public:
  using Action = Delegate<void()>;
  using AsyncWaitNextDelegate = Delegate<void(const Action& nextFunc)>;
  using AsyncThenDelegateEasy = AsyncWaitNextDelegate;
  using AsyncThenDelegate = Delegate<void(const Action& next, const Action& kill)>;  // `kill` does nothing
  // Run in threads, these must not touch anything of the game.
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
  KAsync& Then(const Action& action);
  KAsync& Then(const AsyncThenDelegateEasy& easy) { return WaitNext(easy); }
  KAsync& Then(const AsyncThenDelegate& thenFunc);

  // Waits for the condition, but no longer than so many seconds.
  KAsync& When(const Delegate<bool()>& retBool, float timeout);
  KAsync& Until(const Delegate<bool()>& retBool, float timeout) { return When(retBool, timeout); }
  KAsync& Coroutine(const Routine& routine);  // a new one, or one that somebody runs already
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
