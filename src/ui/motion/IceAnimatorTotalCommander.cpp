/*
 * Starts, stops and finishes a group of animators together and reports when the longest has
 * played. PlayAll chooses that one and listens to its state. The first time it leaves PLAY, the
 * listener is removed and the callback is called.
 */
#include "ui/motion/IceAnimatorTotalCommander.h"

#include <algorithm>

#include "core/basics/Debug.h"
#include "platform/base/Reflection.h"

REFLECT(IceAnimatorTotalCommander, Component, StopAll, ResetAll, FinishAll)

void IceAnimatorTotalCommander::PlayAll(const Delegate<void()>& callback)
{
  // Stops listening first, or resetting the animators could call the callback of the previous run.
  SetCriticleAnimation({});
  Ref<IceAnimator> longest;
  for (const auto& animator : All()) {
    // This also removes listeners that others have set on these animators.
    animator->OnStateChanged = {};
    // Puts it in STOP, so that Play starts it in every blending mode instead of refusing or
    // finishing the old run.
    animator->ResetToInitialState();
    animator->Play();
    // Of several equally long ones the first is taken.
    if (!longest || GetAnimationLength(*animator) > GetAnimationLength(*longest)) longest = animator;
  }
  if (!longest) return Debug::LogError("Cannot find criticle IceAnimator");
  SetCriticleAnimation(longest);
  _playFinishedCallback = callback;
}

void IceAnimatorTotalCommander::StopAll()
{
  // If the chosen animator is in PLAY, stopping it counts as its end and calls the callback.
  for (const auto& animator : All()) animator->Stop();
}

void IceAnimatorTotalCommander::ResetAll()
{
  for (const auto& animator : All()) animator->ResetToInitialState();
}

void IceAnimatorTotalCommander::FinishAll()
{
  for (const auto& animator : All()) animator->Finish();
}

bool IceAnimatorTotalCommander::IsPlaying() const
{
  return std::ranges::any_of(All(), [](const auto& animator) { return animator->IsPlaying(); });
}

float IceAnimatorTotalCommander::GetAnimationLength(const IceAnimator& animator)
{
  const bool isOnce = animator.LoopMode == IceAnimator::ELoopMode::ONCE;
  // One round: 0.2 delay, 0.5 length and 1 interval give 1.7, or 0.7 when played once. The way
  // back of PINGPONG isn't counted.
  return animator.AnimationDelay + animator.AnimationLength + (isOnce ? 0 : animator.LoopInterval);
}

float IceAnimatorTotalCommander::GetAnimationLength() const
{
  float longest = 0;
  for (const auto& animator : All()) longest = std::max(longest, GetAnimationLength(*animator));
  return longest;
}

void IceAnimatorTotalCommander::SetCriticleAnimation(const Ref<IceAnimator>& keyAnimator)
{
  if (keyAnimator == _critical) return;
  if (_critical) _critical->OnStateChanged = {};
  _critical = keyAnimator;
  if (_critical) _critical->OnStateChanged = {this, &IceAnimatorTotalCommander::criticleAnimatorStateChanged};
}

void IceAnimatorTotalCommander::criticleAnimatorStateChanged(IceAnimator*, IceAnimator::EState oldState,
                                                             IceAnimator::EState)
{
  // The end of the first pass is enough, so a looping animator reports too, though it never stops
  // by itself.
  if (oldState != IceAnimator::EState::PLAY) return;
  SetCriticleAnimation({});
  // Taken out before the call, so that the callback can use PlayAll again with a new one.
  if (const auto finished = std::exchange(_playFinishedCallback, {})) finished();
}
