#pragma once

#include <string>

#include "platform/tween/ClipPlayer.h"
#include "ui/motion/IceAnimator.h"

// Plays an animation again and again with pauses. Its curve sets the speed. Only for scripts.
class IceAnimAnimator : public IceAnimator {
  REFLECTED
 public:
  IceAnimAnimator() : IceAnimator(1) {}
  MEMBER_ENUM(AnimState, Delay, Playing, Interval, Stop)

  std::string animationName;
  Ref<ClipPlayer> targetAnimation;
  float animation_delayTime = 0, animation_intervalTime = 0;

  void ResetToStaticState() override;
  void CopyTo(IceAnimator& other) const override;

 protected:
  void OnStop() override;
  void OnPlay() override;
  void OnUpdate() override;
  void Interpolate(const std::vector<float>& args) override;

 private:
  void Change(AnimState state);

  float animInterop = 0;
  AnimState animState = AnimState::Stop;
};
