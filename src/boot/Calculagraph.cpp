/*
 * Measures the time since the last `Reset` in a routine that ends when the timer is stopped,
 * restarted or overdue.
 */
#include "boot/Calculagraph.h"

#include "core/time/Defer.h"
#include "platform/base/Clock.h"

namespace Kel {

void Calculagraph::SetTimeout(int seconds)
{
  if (seconds >= 1) _timeout = seconds;
}

void Calculagraph::Start()
{
  Reset();
  _hasStarted = true;
  Defer::Instance()->StartRoutine(WaitCall(this, ++run_));
}

void Calculagraph::Reset()
{
  _startTime = Clock::realTime;
}

bool Calculagraph::checkTimeout() const
{
  return Clock::realTime - _startTime >= static_cast<float>(_timeout);
}

Routine Calculagraph::WaitCall(Ref<Calculagraph> self, int run)
{
  while (self && self->_hasStarted && self->run_ == run) {
    // With a timeout of 10 and a reset at 0.5, the look at 10 finds 9.5 and goes on, and the one
    // at 11 reports.
    if (self->checkTimeout()) {
      // Stops first, so that a handler of `TimeOver` can call `Start` without having that undone.
      self->Stop();
      self->TimeOver(self->_userdata);
      co_return;
    }
    co_await Seconds(1);
  }
}

}  // namespace Kel
