#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Object.h"
#include "platform/sprites/TouchItem.h"

// Makes a thing of the map smaller while a finger presses it. After a thing was turned, `UpdateOrient` must
// be called with its new full size.
class tk2dUITweenItemX : public Component {
  REFLECTED
 public:
  Ref<TouchItem> uiItem;
  bool CanScaleAnyway = false;  // also in other players' towns
  float onDownScale = 0.9f, tweenDuration = 0.1f;
  bool canButtonBeHeldDown = true;  // otherwise it gets its full size back by itself
  bool useOnReleaseInsteadOfOnUp = false;
  Delegate<void()> ButtonDownCallback, ButtonUpCallback;

  void UpdateOrient();
  void ButtonDown();
  void ButtonUp();

 protected:
  void Awake() override { UpdateOrient(); }
  void OnEnable() override;
  void OnDisable() override;

 private:
  bool IsAllowed() const;
  Event<>& ReleaseEvent() const;
  void TweenTo(Vec3 scale);
  Routine ScaleTween();

  Vec3 onUpScale, tweenStartingScale{1, 1, 1}, tweenTargetScale{1, 1, 1};
  float tweenTimeElapsed = 0;
  bool internalTweenInProgress = false;
  bool isPressed_ = false;
};
