#pragma once

#include "platform/base/Vector.h"

class Object;

// Words, goods and times that hang over things of the map, each with its foot at a point of the screen.
struct Overhead {
  // They stay below the counters of the main screen, and fade as their thing goes under these. For the fading
  // the object needs a widget.
  static void Place(Object& widget, Vec2 screenPoint);
};
