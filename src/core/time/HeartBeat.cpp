/*
 * Counts frames or seconds for each registered callback and calls it when its interval is full.
 * `Update` measures the time since the last frame, advances the registrations that count frames,
 * then those that count seconds, and at last deletes the cancelled ones. The server time-out
 * doesn't use this list directly but goes through `CallLater` to `invokeAction`.
 */
#include "core/time/HeartBeat.h"

#include "platform/base/Clock.h"
#include "platform/scene/Guard.h"

namespace Heartbeat {

REFLECT(HeartBeat, Component)

void HeartBeat::Awake()
{
  // Without this the first frame would count all the time since the clock's zero.
  lastTime_ = Clock::source().Seconds();
}

// The unnamed count has no effect here; the callback repeats until it is cancelled.
void HeartBeat::RegistFunByTime(float delta, int, HeartBeatDelegate action, Args param)
{
  Regist(TYPE_TIMER, delta, std::move(action), std::move(param));
}

void HeartBeat::RegistFunByFrame(float delta, int, HeartBeatDelegate action, Args param)
{
  Regist(TYPE_FRAME, delta, std::move(action), std::move(param));
}

void HeartBeat::Regist(int type, float delta, HeartBeatDelegate action, Args param)
{
  if (!action) return;
  for (const auto& registration : _arrData) {
    // A cancelled entry isn't revived: registering its callback again in the same frame adds a new
    // one.
    if (registration->isCancelled || !(registration->action == action)) continue;
    *registration = {type, delta, 0, std::move(action), std::move(param)};
    return;
  }
  _arrData.push_back(
      std::make_shared<HeartBeatData>(HeartBeatData{type, delta, 0, std::move(action), std::move(param)}));
}

void HeartBeat::Cancel(const HeartBeatDelegate& action)
{
  for (const auto& registration : _arrData) {
    // Only marked, as this may be called by a callback while `Advance` walks the list.
    if (registration->action == action) registration->isCancelled = true;
  }
}

void HeartBeat::ClearAll()
{
  for (const auto& registration : _arrData) registration->isCancelled = true;
}

void HeartBeat::Update()
{
  const double now = Clock::source().Seconds();
  const auto elapsed = static_cast<float>(now - lastTime_);
  lastTime_ = now;
  Advance(TYPE_FRAME, 1);
  Advance(TYPE_TIMER, elapsed);
  std::erase_if(_arrData, [](const auto& registration) { return registration->isCancelled; });
}

void HeartBeat::Advance(int type, float by)
{
  const size_t count = _arrData.size();  // callbacks that are added meanwhile begin in the next frame
  for (size_t i = 0; i < count; i++) {
    // Holds its own pointer, since a callback that registers another can make the vector move its
    // storage.
    const auto registration = _arrData[i];
    if (registration->isCancelled || registration->type != type) continue;
    registration->_fdeltaTime += by;
    if (registration->_fdeltaTime < registration->_fdelta) continue;
    // Without an interval the callback runs in each frame.
    const float interval = registration->_fdelta;
    // With an interval of 1 and 3.5 seconds passed, the callback runs once with 3, and the reset
    // drops the 0.5.
    const int times = interval > 0 ? static_cast<int>(registration->_fdeltaTime / interval) : 1;
    registration->_fdeltaTime = 0;
    // A callback that throws must not stop the others.
    Guard(registration->action, [&] { registration->action(times, registration->actionparams); });
  }
}

void HeartBeat::StartCounting(float waitResponseTime, Delegate<void()> timeOut)
{
  onTimeOut = std::move(timeOut);
  CallLater(waitResponseTime, {this, &HeartBeat::invokeAction});
}

void HeartBeat::StopCounting()
{
  // The target and method must match those in `StartCounting`, as they tell which call to cancel.
  CancelCalls({this, &HeartBeat::invokeAction});
}

void HeartBeat::invokeAction()
{
  onTimeOut();
}

}  // namespace Heartbeat
