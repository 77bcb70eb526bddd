#pragma once

#include "guide/BeginnerGuidance.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "render/SkeletonAnimationContainer.h"
#include "render/SkeletonAnimationPlayer.h"

// Shows a gesture, over and over until the player has seen enough.
class AnimationGuidance : public SkeletonAnimationContainer {
  REFLECTED
 public:
  Ref<Label> Title, SkipBtnLabel;
  Ref<EventListener> SkipBtn;  // comes after the first showing
  Ref<SkeletonAnimationPlayer> Player;
  Ref<Sprite> Mask;  // behind it, over the town

  void Detonate(const BeginnerGuidance::Row& guide, bool isRepeatStep);

 private:
  void showAnimation();
  void onAnimationFinished();
  void handleNextPage(Object* button);

  BeginnerGuidance::Row current;
  bool isRepeat = false;
  float dark_ = -1;  // how much of the town the mask hides
};
