#pragma once

#include "guide/BeginnerGuidance.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "render/SkeletonAnimationContainer.h"
#include "render/SkeletonAnimationPlayer.h"

// Shows how to move the finger, again and again until the player goes on.
class AnimationGuidance : public SkeletonAnimationContainer {
  REFLECTED
 public:
  Ref<Label> Title, SkipBtnLabel;
  Ref<EventListener> SkipBtn;  // appears after the animation was played once
  Ref<SkeletonAnimationPlayer> Player;

  // `uimask` is the dark layer between this and the town.
  void Detonate(const BeginnerGuidance::Row& guide, const Ref<Object>& uimask, bool isRepeat);

 private:
  void showAnimation();
  void onAnimationFinished();
  void handleNextPage(Object* button);

  BeginnerGuidance::Row current;
  bool isRepeatStep = false;  // for scripts; `Guidance::EndStep` asks the window
  Ref<Sprite> mask_;
  float dark_ = -1;  // alpha of the mask in the layout; -1 before it was read
};
