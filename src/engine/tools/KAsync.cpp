/*
 * Runs steps one after another, each starting the next through the callback it is given.
 * `WaitNext` either runs a step at once or queues it; `Run` marks the chain as busy, and `Next`
 * takes the following step from the queue or marks the chain as finished. The waiting methods all
 * build on this: they wrap a coroutine that calls `next` at its end and give it to
 * `KAsyncManager`. The state is shared by the chain's copies and by the callbacks of its steps.
 */
#include "engine/tools/KAsync.h"

#include <queue>

#include "engine/tools/KAsyncManager.h"
#include "platform/base/Clock.h"

namespace KelEngine {

struct KAsync::State {
  std::queue<AsyncWaitNextDelegate> steps;
  // False while a step is running; new steps are then queued instead of started.
  bool canNext = true;
  bool isFinished = false;
};

namespace {

Routine After(Routine::Awaiter wait, KAsync::Action next)
{
  co_await wait;
  next();
}

Routine AfterFrames(int count, KAsync::Action next)
{
  for (int i = 0; i < count; i++) co_await Frame();
  next();
}

Routine AfterRoutine(Routine routine, KAsync::Action next)
{
  co_await routine;
  next();
}

Routine AfterCondition(Delegate<bool()> retBool, float timeout, KAsync::Action next)
{
  // The condition is tested before the first wait, so one that is already true costs no frame. A
  // timeout also leads to `next`: with a timeout of 0.1 and frames of 0.04 seconds, the sums are
  // 0.04, 0.08 and 0.12, so the third failed test ends the wait.
  for (float waited = 0; !retBool();) {
    waited += Clock::delta;
    if (waited > timeout) break;
    co_await Frame();
  }
  next();
}

}  // namespace

KAsync::KAsync() : state_(std::make_shared<State>())
{
}

bool KAsync::IsFinished() const
{
  return state_->isFinished;
}

KAsync& KAsync::WaitNext(const AsyncWaitNextDelegate& callback)
{
  if (state_->canNext) {
    Run(state_, callback);
  } else {
    state_->steps.push(callback);
  }
  return *this;
}

void KAsync::Run(const std::shared_ptr<State>& state, const AsyncWaitNextDelegate& step)
{
  // Set before the step runs, because a step may call `next` immediately. Setting the flags
  // afterwards would overwrite what `Next` has stored.
  state->canNext = state->isFinished = false;
  // The callback holds the state, so the chain goes on even if its `KAsync` object is gone.
  step([state] { Next(state); });
}

void KAsync::Next(const std::shared_ptr<State>& state)
{
  state->canNext = true;
  if (state->steps.empty()) {
    state->isFinished = true;
    return;
  }
  // Take the step out of the queue before running it. If it calls `next` at once, `Next` is
  // entered again and must find the following step at the front.
  const auto step = std::move(state->steps.front());
  state->steps.pop();
  Run(state, step);
}

KAsync& KAsync::Then(const Action& action)
{
  return WaitNext([action](const Action& next) {
    action();
    next();
  });
}

KAsync& KAsync::Then(const AsyncThenDelegate& thenFunc)
{
  return WaitNext([thenFunc](const Action& next) { thenFunc(next, [] {}); });
}

KAsync& KAsync::WaitFor(const std::function<Routine(const Action& next)>& begin)
{
  return WaitNext([begin](const Action& next) {
    // While the program ends there is no manager, so `next` isn't called and the chain stays at
    // this step.
    if (KAsyncManager* manager = KAsyncManager::Instance()) manager->StartRoutine(begin(next));
  });
}

KAsync& KAsync::When(const Delegate<bool()>& retBool, float timeout)
{
  return WaitFor([=](const Action& next) { return AfterCondition(retBool, timeout, next); });
}

KAsync& KAsync::Coroutine(const Routine& routine)
{
  return WaitFor([=](const Action& next) { return AfterRoutine(routine, next); });
}

KAsync& KAsync::WaitForFrames(int frameCount)
{
  return WaitFor([=](const Action& next) { return AfterFrames(frameCount, next); });
}

KAsync& KAsync::WaitForSeconds(float time)
{
  return WaitFor([=](const Action& next) { return After(Seconds(time), next); });
}

KAsync& KAsync::WaitForEndOfFrame()
{
  return WaitFor([](const Action& next) { return After(EndOfFrame(), next); });
}

KAsync& KAsync::Thread(const std::function<void()>& threadCalAction)
{
  return Thread([=](const std::function<void()>& next) {
    threadCalAction();
    next();
  });
}

KAsync& KAsync::Thread(const AsyncThreadDelegate& threadCalAction)
{
  return WaitFor([=](const Action& next) { return KAsyncManager::RunThread(threadCalAction, next); });
}

KAsync& KAsync::Thread(const AsyncThreadDelegateFull& threadCalAction, const Value& param)
{
  return Thread([=](const std::function<void()>& next) { threadCalAction(param, next); });
}

Routine KAsync::WaitFinish() const
{
  // The state is a parameter, not a capture: a coroutine keeps its parameters, but the captures
  // would vanish with this lambda when the method returns.
  const auto wait = [](std::shared_ptr<const State> state) -> Routine {
    while (!state->isFinished) co_await Frame();
  };
  const Routine running = wait(state_);
  if (KAsyncManager* manager = KAsyncManager::Instance()) manager->StartRoutine(running);
  return running;
}

void KAsync::AddMainThreadCall(const std::function<void()>& call)
{
  KAsyncManager::AddMainThreadCall(call);
}

}  // namespace KelEngine
