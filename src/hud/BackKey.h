#pragma once

#include "platform/scene/Component.h"

// Escape, or the back key of a phone, leaves what lies on top: the film, a question, help, a tip or a window.
// It does the same as a tap on the close button or beside the window, so it never confirms anything. If a
// finger drags something out of a window, it ends only this drag.
class BackKey : public Component {
  REFLECTED
 protected:
  void Update() override;
};
