/*
 * Moves an animator through its states and gives the curve values to the subclass. Play leads to
 * DELAY, then PLAY; after that comes STOP, or INTERVAL and PLAY again, with PINGPONG as the way
 * back in between. LateUpdate does one step per frame, and `interpolationArg` holds the progress
 * within the current state.
 */
#include "ui/motion/IceAnimator.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"

REFLECT(IceAnimator, Component, curves, BlendingMode, TimerMode, LoopMode, AnimationDelay, AnimationLength,
        LoopInterval, AutoPlay, Play, Stop, OPTIONAL(target))

namespace {

bool IsNothing(float seconds)
{
  return std::abs(seconds) < 1e-6f;
}

}  // namespace

void IceAnimator::Start()
{
  if (AutoPlay) Play();
}

void IceAnimator::LateUpdate()
{
  Animate();
  OnUpdate();
}

void IceAnimator::SetState(EState newState)
{
  const EState old = std::exchange(state, newState);
  // The state is already changed when the listener is called, and setting the same state again
  // reports nothing.
  if (old != newState && OnStateChanged) OnStateChanged(this, old, newState);
}

bool IceAnimator::Play()
{
  if (IsPlaying()) {
    if (BlendingMode != EBlendingMode::SWITCH_TO_LATTER) return false;
    // The old run ends completely, with its last value and its callbacks, before the new one
    // begins.
    Finish();
  }
  interpolationArg = 0;
  OnPlay();
  // The object shows the first value already during the delay.
  Sample(0);
  SetState(EState::DELAY);
  return true;
}

void IceAnimator::Finish()
{
  interpolationArg = 0;
  Sample(1);
  SetState(EState::STOP);
  OnStop();
  // Emptied before the call, so that the callback can set a new one for the next run.
  if (const auto finished = std::exchange(DisposableOnFinish, {})) finished(this);
}

void IceAnimator::Stop()
{
  // `DisposableOnFinish` isn't called here and stays set until a later Finish.
  interpolationArg = 0;
  SetState(EState::STOP);
  OnStop();
}

void IceAnimator::ResetToInitialState()
{
  interpolationArg = 0;
  Sample(0);
  SetState(EState::STOP);
}

void IceAnimator::Sample(float timeArg)
{
  args.clear();
  for (const Curve& curve : curves) args.push_back(curve.At(timeArg));
  Interpolate(args);
}

float IceAnimator::getDeltaTime()
{
  const double now = Clock::realTime;
  // The time is noted with either timer. After a pause `passed` covers the whole pause, which
  // Animate cuts down to its longest step.
  const float passed = static_cast<float>(now - std::exchange(prevUpdate, now));
  return TimerMode == ETimerMode::ENGINE_TIMER ? Clock::delta : passed;
}

void IceAnimator::Animate()
{
  // Without a length nothing moves on, not even the delay, and this also keeps 0 out of the
  // divisions below.
  if (!IsPlaying() || IsNothing(AnimationLength)) return;
  constexpr float longest = 0.1f;  // a very long frame counts as this
  const float step = std::min(getDeltaTime(), longest);
  switch (state) {
    case EState::DELAY:
      return Wait(AnimationDelay, step);
    case EState::INTERVAL:
      return Wait(LoopInterval, step);
    case EState::PLAY: {
      // With a length of 0.5 a step of 0.1 adds 0.2, so a pass takes about five such steps.
      interpolationArg += step / AnimationLength;
      if (interpolationArg < 1) return Sample(interpolationArg);
      if (LoopMode == ELoopMode::ONCE) return Finish();
      const bool turns = LoopMode == ELoopMode::PINGPONG;
      // On the way back the time beyond the end is kept: 1.1 becomes 0.9. A plain loop drops it
      // and shows the exact end value.
      interpolationArg = turns ? 2 - interpolationArg : 0;
      Sample(turns ? interpolationArg : 1);
      return SetState(turns ? EState::PINGPONG : EState::INTERVAL);
    }
    case EState::PINGPONG:
      interpolationArg -= step / AnimationLength;
      if (interpolationArg > 0) return Sample(interpolationArg);
      interpolationArg = 0;
      Sample(0);
      return SetState(EState::INTERVAL);
    case EState::STOP:
      return;
  }
}

void IceAnimator::Wait(float seconds, float step)
{
  // A time of 0 goes on to PLAY in the same frame; otherwise progress is a share of `seconds`.
  // Time left over isn't carried into PLAY.
  if (!IsNothing(seconds)) {
    interpolationArg += step / seconds;
    if (interpolationArg <= 1) return;
  }
  interpolationArg = 0;
  OnStartPlay();
  SetState(EState::PLAY);
}

void IceAnimator::DupCurve(int index)
{
  // A copy, because fill also writes to the element it would be reading from. A wrong index throws
  // an exception.
  const Curve curve = curves.at(static_cast<size_t>(index));
  std::fill(curves.begin(), curves.end(), curve);
}

void IceAnimator::CopyTo(IceAnimator& other) const
{
  // The resolved object is passed on, so that the copy doesn't turn to its own object when
  // `target` is empty here.
  other.target = Target();
  other.BlendingMode = BlendingMode;
  other.LoopMode = LoopMode;
  other.curves = curves;
  other.AnimationDelay = AnimationDelay;
  other.AnimationLength = AnimationLength;
  other.LoopInterval = LoopInterval;
  other.AutoPlay = AutoPlay;
}
