#include "core/time/HeartBeat.h"

#include "platform/base/Clock.h"
#include "platform/scene/Guard.h"

namespace Heartbeat {

REFLECT(HeartBeat, Component)

void HeartBeat::Awake()
{
  lastTime_ = Clock::source().Seconds();
}

void HeartBeat::RegistFunByTime(float delta, int, HeartBeatDelegate action, Args param)
{
  Regist(Unit::Seconds, delta, std::move(action), std::move(param));
}

void HeartBeat::RegistFunByFrame(float delta, int, HeartBeatDelegate action, Args param)
{
  Regist(Unit::Frames, delta, std::move(action), std::move(param));
}

void HeartBeat::Regist(Unit unit, float delta, HeartBeatDelegate action, Args param)
{
  if (!action) return;
  for (const auto& registration : registrations_) {
    if (registration->isCancelled || !(registration->action == action)) continue;
    *registration = {unit, delta, 0, std::move(action), std::move(param)};
    return;
  }
  registrations_.push_back(
      std::make_shared<Registration>(Registration{unit, delta, 0, std::move(action), std::move(param)}));
}

void HeartBeat::Cancel(const HeartBeatDelegate& action)
{
  for (const auto& registration : registrations_) {
    if (registration->action == action) registration->isCancelled = true;
  }
}

void HeartBeat::ClearAll()
{
  for (const auto& registration : registrations_) registration->isCancelled = true;
}

void HeartBeat::Update()
{
  const double now = Clock::source().Seconds();
  const auto elapsed = static_cast<float>(now - lastTime_);
  lastTime_ = now;
  Advance(Unit::Frames, 1);
  Advance(Unit::Seconds, elapsed);
  std::erase_if(registrations_, [](const auto& registration) { return registration->isCancelled; });
}

void HeartBeat::Advance(Unit unit, float by)
{
  const size_t count = registrations_.size();  // callbacks that are added meanwhile begin in the next frame
  for (size_t i = 0; i < count; i++) {
    const auto registration = registrations_[i];
    if (registration->isCancelled || registration->unit != unit) continue;
    registration->passed += by;
    if (registration->passed < registration->interval) continue;
    // Without an interval the callback runs in each frame.
    const float interval = registration->interval;
    const int times = interval > 0 ? static_cast<int>(registration->passed / interval) : 1;
    registration->passed = 0;
    // A callback that throws must not stop the others.
    Guard(registration->action, [&] { registration->action(times, registration->parameters); });
  }
}

void HeartBeat::StartCounting(float waitResponseTime, Delegate<void()> timeOut)
{
  onTimeOut_ = std::move(timeOut);
  CallLater(waitResponseTime, {this, &HeartBeat::InvokeTimeOut});
}

void HeartBeat::StopCounting()
{
  CancelCalls({this, &HeartBeat::InvokeTimeOut});
}

void HeartBeat::InvokeTimeOut()
{
  onTimeOut_();
}

}  // namespace Heartbeat
