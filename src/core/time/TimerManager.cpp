/*
 * Keeps started timers in a heap ordered by due time, and runs the due ones from `Update`. Times
 * count from `Awake`. `Timer::Start` hands the timer to the manager, which shares its ownership
 * while it waits.
 */
#include "core/time/TimerManager.h"

#include "platform/base/Clock.h"
#include "platform/scene/Guard.h"

REFLECT(TimerManager, Component)

std::shared_ptr<Timer> Timer::Make(float times, OnTimer onTimer, bool bAutoRun, bool bRunOnce)
{
  auto timer = std::make_shared<Timer>();
  timer->self_ = timer;
  // Written this way round so that NaN also ends here and never reaches the heap.
  if (!(times > 0)) {
    onTimer(timer.get());
    return timer;
  }
  timer->times = times;
  timer->onTimer = std::move(onTimer);
  timer->bRunOnce = bRunOnce;
  if (bAutoRun) timer->Start();
  return timer;
}

void Timer::Start()
{
  if (times > 0) TimerManager::SetTimer(self_.lock());
}

void Timer::Run()
{
  // Marked as done before the callback runs, so that a callback that throws isn't called again.
  if (!std::exchange(bKilled, bKilled || bRunOnce)) onTimer(this);
}

void TimerManager::Awake()
{
  start_ = Clock::source().Seconds();
}

void TimerManager::Update()
{
  CheckTimer(Clock::source().Seconds() - start_);
}

void TimerManager::SetTimer(const std::shared_ptr<Timer>& timer)
{
  TimerManager* manager = Instance();
  timer->fTimer = manager->now_ + timer->times;
  manager->timers_.Enqueue(timer);
}

void TimerManager::CheckTimer(double now)
{
  now_ = now;
  for (size_t step = 0; step < timers_.nSize(); step++) {
    // The heap gives the earliest timer, so no later one can be due either.
    if (timers_.FindMin()->fTimer >= now) return;
    // Taken out before its due time changes, as the heap's order depends on it.
    const auto timer = timers_.DequeueMin();
    // A periodic timer whose callback throws goes on like the others.
    Guard(timer->onTimer, [&] { timer->Run(); });
    // A stopped timer leaves the heap only here, when it comes due.
    if (timer->bKilled) continue;
    // Counts from the due time, not from now: with an interval of 1, a timer due at 5 that runs at
    // 5.3 is next due at 6.
    timer->fTimer += timer->times;
    timers_.Enqueue(timer);
  }
}
