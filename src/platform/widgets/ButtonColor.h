#pragma once

#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

// Changes the colour of a button when it is pressed or disabled. A disabled button can't be touched. When
// this component itself is disabled, the colours don't change.
class ButtonColor : public Component {
  REFLECTED
 public:
  Color normal, pressed{0.9f, 0.9f, 0.9f, 1}, disabled{0, 1, 1, 1};

  bool isEnabled() const { return isEnabled_; }
  void SetIsEnabled(bool isEnabled);

 private:
  void OnPress(bool isPressed);
  void Show(const Color& color);

  bool isEnabled_ = true;
};
