#include "platform/scene/Routines.h"

#include <algorithm>

#include "platform/base/Clock.h"
#include "platform/scene/Component.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Object.h"

// A running routine and the routines that it has called, the innermost last. For a later call the stack is
// empty.
struct Routines::Run {
  Component* owner = nullptr;  // none when it has ended
  std::vector<Routine> stack;
  Delegate<void()> call;
  double until = 0;
  int frame = 0;  // the frame in which the wait began
  bool hasWaited = false;
};

// While a routine runs, its place in the list has an empty entry.
std::vector<std::shared_ptr<Routines::Run>> Routines::runs_;

void Routines::Start(Component* owner, const Routine& routine)
{
  if (!routine || routine.started()) return;
  auto run = std::make_shared<Run>();
  run->owner = owner;
  run->stack.push_back(routine);
  owner->waits_++;
  runs_.push_back(run);
  Resume(run);
}

void Routines::Stop(Component* owner, const Routine& routine)
{
  for (size_t i = 0; i < runs_.size(); i++) {
    const auto run = runs_[i];
    if (run && run->owner == owner && !run->stack.empty() && run->stack.front() == routine) End(*run);
  }
}

void Routines::StopAll(Component* owner, bool callsToo)
{
  if (owner->waits_ == 0) return;
  for (size_t i = 0; i < runs_.size(); i++) {
    const auto run = runs_[i];
    if (run && run->owner == owner && (callsToo || !run->stack.empty())) End(*run);
  }
}

void Routines::Call(Component* owner, float seconds, Delegate<void()> call)
{
  auto run = std::make_shared<Run>();
  run->owner = owner;
  run->call = std::move(call);
  run->until = Clock::time + seconds;
  run->frame = Clock::frame;
  owner->waits_++;
  runs_.push_back(std::move(run));
}

void Routines::CancelCalls(Component* owner, const Delegate<void()>& call)
{
  for (const auto& run : runs_) {
    if (run && run->owner == owner && run->stack.empty() && run->call == call) End(*run);
  }
}

void Routines::Step()
{
  Pass(false);
}

void Routines::EndOfFrame()
{
  Pass(true);
}

void Routines::Pass(bool endOfFrame)
{
  // Replaces the running entry, so that the list can still be searched.
  static const auto over = std::make_shared<Run>();
  const size_t count = runs_.size();
  for (size_t i = 0; i < count; i++) {
    const auto waiting = runs_[i];
    if (!waiting->owner) continue;
    const bool forEnd =
        !waiting->stack.empty() && waiting->stack.back().state().wait.kind == RoutineWait::Kind::EndOfFrame;
    if (forEnd != endOfFrame || (!endOfFrame && !IsReady(*waiting))) continue;
    // It moves to the end of the list, as its next wait begins now.
    runs_[i] = over;
    const auto& run = waiting;
    if (run->stack.empty()) {
      const auto call = run->call;
      const Component* owner = run->owner;
      const Ref<Object> object = owner->object();
      End(*run);
      Guard(object.get(), [&] { call(); });
      continue;
    }
    run->hasWaited = true;
    runs_.push_back(run);
    Resume(run);
  }
  std::erase_if(runs_, [](const auto& run) { return !run->owner; });
}

bool Routines::IsReady(const Run& run)
{
  if (Clock::frame <= run.frame) return false;
  if (run.stack.empty()) return Clock::time >= run.until;
  const auto& state = run.stack.back().state();
  switch (state.wait.kind) {
    case RoutineWait::Kind::Time:
      return Clock::time >= run.until;
    case RoutineWait::Kind::Condition: {
      bool isOver = true;
      Guard(run.owner->object().get(), [&] { isOver = state.wait.condition(); });
      return isOver;
    }
    case RoutineWait::Kind::Other:
      return state.other->done();
    default:
      return true;
  }
}

// Runs the innermost routine until its next wait. When that has ended, the one around it goes on.
void Routines::Resume(const std::shared_ptr<Run>& run)
{
  while (run->owner) {
    const Routine routine = run->stack.back();
    routine.Resume();
    if (!run->owner) return;  // it was stopped during this call
    auto& state = routine.state();
    if (!routine.done()) {
      if (state.wait.kind == RoutineWait::Kind::Other && !state.other->promise().started) {
        run->stack.push_back(Routine(state.other));
        run->hasWaited = false;
        continue;
      }
      return Begin(*run);
    }
    run->stack.pop_back();
    if (run->stack.empty()) {
      const Ref<Object> object = run->owner->object();
      End(*run);
      if (state.error) Guard(object.get(), [&] { std::rethrow_exception(state.error); });
      return;
    }
    // If the inner routine ended without a wait, the outer one still waits for a frame.
    if (!run->hasWaited) {
      run->stack.back().state().wait.kind = RoutineWait::Kind::Frame;
      return Begin(*run);
    }
  }
}

void Routines::Begin(Run& run)
{
  run.frame = Clock::frame;
  const auto& wait = run.stack.back().state().wait;
  if (wait.kind == RoutineWait::Kind::Time) run.until = Clock::time + wait.seconds;
}

void Routines::End(Run& run)
{
  if (!run.owner) return;
  run.owner->waits_--;
  run.owner = nullptr;
  run.call = {};
  // If the routine is running now, its local variables are destroyed later, at its next wait.
  const auto stack = std::move(run.stack);
  run.stack.clear();
}
