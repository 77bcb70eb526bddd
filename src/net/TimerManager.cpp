/*
 * Runs timers from a heap ordered by due time, counted in seconds since `Awake`. `SetTimer` sets
 * the due time and pushes; `CheckTimer` takes the earliest, runs it and pushes it back unless it
 * was killed.
 */
#include "net/TimerManager.h"

#include <algorithm>

#include "platform/base/Clock.h"
#include "platform/scene/Guard.h"

REFLECT(TimerManager, Component)

std::shared_ptr<Timer> Timer::Make(float times, OnTimer onTimer, bool bAutoRun, bool bRunOnce)
{
  auto timer = std::make_shared<Timer>();
  timer->self_ = timer;
  // Written this way, the test also catches NaN. Such a timer runs right here, even without
  // `bAutoRun`, and isn't put into the heap.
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
  if (bKilled) return;
  onTimer(this);
  if (bRunOnce) bKilled = true;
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
  // Counts from the last check, not from the moment of the call.
  timer->fTimer = manager->now_ + timer->times;
  manager->Push(timer);
}

void TimerManager::Push(std::shared_ptr<Timer> timer)
{
  timers_.push_back(std::move(timer));
  std::push_heap(timers_.begin(), timers_.end(),
                 [](const auto& a, const auto& b) { return a->fTimer > b->fTimer; });
}

void TimerManager::CheckTimer(double now)
{
  now_ = now;
  // Limits the runs of one check, so that a timer far behind can't hold up the frame.
  for (size_t step = 0; step < timers_.size(); step++) {
    if (timers_.front()->fTimer >= now) return;
    std::pop_heap(timers_.begin(), timers_.end(),
                  [](const auto& a, const auto& b) { return a->fTimer > b->fTimer; });
    const auto timer = std::move(timers_.back());
    timers_.pop_back();
    // One that fails is armed again like any other, so that it keeps nobody else waiting.
    Guard(object().get(), [&] { timer->Run(); });
    if (timer->bKilled) continue;
    // Counts from the due time, not from now: due at 10 with a period of 2 and run at 10.3, it is
    // next due at 12.
    timer->fTimer += timer->times;
    Push(timer);
  }
}
