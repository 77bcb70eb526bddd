#pragma once

#include <functional>

#include "platform/drawing/Screen.h"

// Starts the parts of the platform: it opens the screen and adds each part's step to the frame. After that,
// `Scene::Step` runs a whole frame.
struct Platform {
  static bool Start(const Screen::Options& options);  // false when nothing can be drawn
  static void Stop();                                 // destroys all objects and closes the screen

  // Whether the game still sends what the player did last. Then the program closes a moment later.
  static inline std::function<bool()> isBusy;
};
