#pragma once

#include "platform/base/Vector.h"

class Object;

// For texts, goods and times above things of the map. Their lower end is at a point of the screen.
struct Overhead {
  // Keeps the widget below the counters of the main screen. Call it in each frame: when the thing has moved
  // under them, the widget fades out.
  // The object needs a `Widget` for the fading.
  static void Place(Object& widget, Vec2 screenPoint);
};
