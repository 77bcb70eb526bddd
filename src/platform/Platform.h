#pragma once

#include "platform/drawing/Screen.h"

// Brings the parts of the platform together: opens the screen and puts each part's step into the frame. After
// it, `Scene::Step` is a whole frame.
struct Platform {
  static bool Start(const Screen::Options& options);  // false when there is no way to draw
  static void Stop();                                 // ends all things and closes the screen
};
