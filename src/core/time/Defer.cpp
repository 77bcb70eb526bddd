/*
 * Starts a routine on the single instance that waits and then runs the task under a guard.
 */
#include "core/time/Defer.h"

#include "platform/base/Guard.h"

REFLECT(Defer, Component)

namespace {

// The task is taken by value, as the routine goes on after `Frames` has returned.
Routine AfterFrames(int frameCount, Delegate<void()> task)
{
  for (int i = 0; i < frameCount; i++) co_await Frame();
  Guard(task, task);
}

Routine AfterSeconds(float seconds, Delegate<void()> task)
{
  co_await Seconds(seconds);
  Guard(task, task);
}

}  // namespace

void Defer::Frames(int frameCount, Delegate<void()> task)
{
  Instance()->StartRoutine(AfterFrames(frameCount, std::move(task)));
}

void Defer::Seconds(float seconds, Delegate<void()> task)
{
  Instance()->StartRoutine(AfterSeconds(seconds, std::move(task)));
}
