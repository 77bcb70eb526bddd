/*
 * Shares named countdowns between listeners. `ListenToTimer` finds or creates the countdown and
 * adds the listeners, and `StartTimer` registers it with the heart beat if it isn't running yet.
 * Each beat then corrects the remaining seconds by the clock and reports them, until the countdown
 * is removed from the map and its end is announced. Listeners may destroy or restart countdowns
 * while they are called, so several methods hold an extra reference.
 */
#include "core/time/TimerWrap.h"

#include <algorithm>
#include <cmath>

#include "core/time/HeartBeat.h"
#include "core/time/TimeStringFormat.h"
#include "platform/base/Clock.h"

std::shared_ptr<TimerWrapData> TimerWrapData::SetCallBackParam(Args callbackParam)
{
  actionparams = std::move(callbackParam);
  return shared_from_this();
}

void TimerWrapData::StartTimer(bool bUpdateNow)
{
  // Changed before the listeners are called, as a listener may destroy this object.
  if (std::exchange(bEnd, false)) {
    end_ = Clock::source().Seconds() + TimerSecondLeft;
    Heartbeat::HeartBeat::Instance()->RegistFunByTime(1, TimerSecond, beat_);
  }
  // This reaches all listeners of the countdown, not only the one that has just joined.
  if (bUpdateNow) Update(TimerSecondLeft, text());
}

void TimerWrapData::Update(int leftSeconds, const std::string& strLeftSeconds)
{
  UpdateFunction(leftSeconds, strLeftSeconds, actionparams);
}

std::string TimerWrapData::text() const
{
  return TimeStringFormat::Format(TimerSecondLeft, TimerStringMode);
}

void TimerWrapData::UpdateByHeartBeat(int firecount, const Args&)
{
  // `DestroyTimer` drops the map's reference, but `End` still needs this object.
  const auto keep = shared_from_this();
  // The heart beat drops parts of seconds. In an hour this would add up to half a minute or more.
  const double left = std::ceil(end_ - Clock::source().Seconds());
  // The smaller value wins, so the display never falls behind the clock. With 60 left, a beat of 1
  // and 57.4 seconds on the clock, the result is min(59, 58) = 58.
  TimerSecondLeft = std::min(TimerSecondLeft - firecount, static_cast<int>(left));
  if (TimerSecondLeft > 0) return Update(TimerSecondLeft, text());
  // Removed before its end is announced, so that a listener can start a new countdown with the same name.
  TimerWrap::Instance()->DestroyTimer(TimerName);
  End();
}

void TimerWrapData::End()
{
  bEnd = true;
  EndFunction(actionparams);
}

void TimerWrapData::Destroy()
{
  Heartbeat::HeartBeat::Instance()->Cancel(beat_);
}

std::shared_ptr<TimerWrapData> TimerWrap::ListenToTimer(const std::string& timerName,
                                                        const UpdateDelegate& updateFunction,
                                                        const EndDelegate& endFunction, int Seconds,
                                                        bool bUpdateNow, int stringMode)
{
  auto& timer = mDicTimer[timerName];
  // Only the first caller sets the remaining time and the text style; later ones join with what is
  // there.
  if (!timer) {
    timer = std::make_shared<TimerWrapData>();
    timer->TimerName = timerName;
    timer->TimerSecondLeft = Seconds;
    timer->TimerStringMode = stringMode;
  }
  // A copy, because a listener called by `StartTimer` may erase the map entry that `timer` refers
  // to.
  const auto listened = timer;
  listened->TimerSecond = Seconds;
  if (!listened->UpdateFunction.Has(updateFunction)) listened->UpdateFunction += updateFunction;
  if (!listened->EndFunction.Has(endFunction)) listened->EndFunction += endFunction;
  listened->StartTimer(bUpdateNow);
  return listened;
}

void TimerWrap::DestroyTimer(const std::string& timerName)
{
  const auto timer = mDicTimer.find(timerName);
  if (timer == mDicTimer.end()) return;
  // Keeps the countdown alive after its entry is erased, until it has left the heart beat.
  const auto ended = timer->second;
  mDicTimer.erase(timer);
  ended->Destroy();
}

void TimerWrap::DestroyAllTimer()
{
  // The map is emptied first, so the loop runs over a separate copy.
  for (const auto& [name, timer] : std::exchange(mDicTimer, {})) timer->Destroy();
}
