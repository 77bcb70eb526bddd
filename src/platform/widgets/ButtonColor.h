#pragma once

#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

// Colours the widget of its object as it is pressed, and switches the button off: then it looks so and takes
// no touch. Switched off itself, it leaves the colours as they are.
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
