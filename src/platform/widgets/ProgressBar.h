#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "platform/widgets/Sprite.h"

// A bar that shows a value from 0 to 1. It fills a part of its foreground or changes its width. With a
// `thumb` the player can drag it, as a slider or scroll bar.
class ProgressBar : public Component {
  REFLECTED
 public:
  Ref<Sprite> foreground;
  Ref<Object> thumb;
  bool draggable = false;
  bool isVertical = false;
  int length = 0;  // how far the thumb can move; 0: the size of the foreground
  Event<> onChange, onDragFinished;

  float value() const { return value_; }
  void SetValue(float value);  // limited to 0 to 1; calls `onChange` too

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
