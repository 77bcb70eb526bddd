/*
 * Repeats a clip in a cycle of delay, playing and interval. OnPlay starts the cycle, OnUpdate
 * moves it on and OnStop ends it. This state is separate from that of the base, whose curve only
 * changes the speed of the clip.
 */
#include "ui/motion/IceAnimAnimator.h"

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"

REFLECT(IceAnimAnimator, IceAnimator, animationName, targetAnimation, animation_delayTime,
        animation_intervalTime)

void IceAnimAnimator::Change(AnimState state)
{
  // Each state measures its time from 0.
  animInterop = 0;
  animState = state;
}

void IceAnimAnimator::OnPlay()
{
  Change(AnimState::Delay);
}

void IceAnimAnimator::OnStop()
{
  // An animation on another object plays to its end.
  if (const auto own = object()->Get<ClipPlayer>()) own->Stop();
  Change(AnimState::Stop);
}

void IceAnimAnimator::ResetToStaticState()
{
  if (targetAnimation) targetAnimation->Stop();
}

void IceAnimAnimator::OnUpdate()
{
  // The base calls this even while it is stopped or paused, so only `animState` decides whether
  // something happens.
  animInterop += Clock::delta;
  if (animState == AnimState::Delay && animInterop > animation_delayTime) {
    Change(AnimState::Playing);
    // A clip that is already running isn't started again; the cycle just waits for its end.
    if (targetAnimation && !targetAnimation->isPlaying()) targetAnimation->Play(animationName);
  } else if (animState == AnimState::Playing && !(targetAnimation && targetAnimation->isPlaying())) {
    // A missing player counts as a clip that has ended.
    Change(AnimState::Interval);
  } else if (animState == AnimState::Interval && animInterop > animation_intervalTime) {
    // The delay comes again in each round: an interval of 1 and a delay of 2 give a pause of about
    // 3 seconds.
    Change(AnimState::Delay);
  }
}

void IceAnimAnimator::Interpolate(const std::vector<float>& args)
{
  auto* const clip = targetAnimation ? targetAnimation->Find(animationName) : nullptr;
  // The constructor asks for one curve, so there is one value; `curves` must not be emptied.
  if (clip) clip->speed = args[0];
}

void IceAnimAnimator::CopyTo(IceAnimator& other) const
{
  IceAnimator::CopyTo(other);
  if (auto* copy = dynamic_cast<IceAnimAnimator*>(&other)) {
    copy->animationName = animationName;
    copy->targetAnimation = targetAnimation;
    copy->animation_delayTime = animation_delayTime;
    copy->animation_intervalTime = animation_intervalTime;
  }
}
