#pragma once

#include "platform/scene/Component.h"

// Makes its object slightly smaller while a finger presses it.
class ButtonScale : public Component {
  REFLECTED
 public:
  float pressed = 0.95f, seconds = 0.1f;

 protected:
  void OnDisable() override;

 private:
  void OnPress(bool isPressed);

  float scale_ = 1;  // scale of the object when it isn't pressed
  bool isPressed_ = false;
};
