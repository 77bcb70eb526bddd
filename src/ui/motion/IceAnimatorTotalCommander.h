#pragma once

#include "ui/motion/IceAnimator.h"

// Plays all animators of its object and of all objects below together, and reports when the longest has
// ended.
class IceAnimatorTotalCommander : public Component {
  REFLECTED
 public:
  void PlayAll(const Delegate<void()>& callback = {});
  void StopAll();
  void ResetAll();
  void FinishAll();
  bool IsPlaying() const;
  float GetAnimationLength() const;
  static float GetAnimationLength(const IceAnimator& animator);

 protected:
  void OnDisable() override { SetCriticleAnimation({}); }

 private:
  std::vector<Ref<IceAnimator>> All() const { return object()->GetInChildren<IceAnimator>(); }
  void SetCriticleAnimation(const Ref<IceAnimator>& keyAnimator);
  void criticleAnimatorStateChanged(IceAnimator* animator, IceAnimator::EState oldState,
                                    IceAnimator::EState newState);

  Ref<IceAnimator> _critical;
  Delegate<void()> _playFinishedCallback;
};
