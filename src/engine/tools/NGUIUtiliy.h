#pragma once

#include "platform/widgets/Ui.h"
#include "platform/widgets/Widget.h"

// Where the pointer is, and the object that holds all windows.
struct NGUIUtiliy {
  static Vec2 ScreenMousePosition() { return Ui::lastEventPosition; }
  static Vec3 WorldMousePosition();
  static bool isMouseOverMe(const Ref<Widget>& me);
  static Ref<Object> GetUIRoot() { return Ui::root(); }
};
