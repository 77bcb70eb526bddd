#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "platform/widgets/Sprite.h"

// A bar that shows a value between 0 and 1, by the filled part of its foreground or by its width; with a
// thumb it can be dragged, as slider or scroll bar.
class ProgressBar : public Component {
  REFLECTED
 public:
  Ref<Sprite> foreground;
  Ref<Object> thumb;
  bool draggable = false;
  bool isVertical = false;
  int length = 0;  // of the way of the thumb; 0: that of the foreground
  Event<> onChange, onDragFinished;

  float value() const { return value_; }
  void SetValue(float value);  // held in 0..1; reported for code too

 protected:
  void Awake() override;

 private:
  void OnPress(bool isPressed);
  void OnDrag(Vec2 delta);
  void OnDragEnd();
  void FollowFinger();
  void Show();

  float value_ = 0;
  int fullWidth_ = 0;
};
