#pragma once

#include <functional>

#include "platform/drawing/Image.h"
#include "platform/drawing/Quads.h"

// Adds the outline of a picture to what is drawn: each triangle a, b, c becomes the quad a, a, b, c.
struct TightFill {
  using Place = std::function<Vec2(Vec2 corner)>;        // of a point of the outline in the widget
  using Shade = std::function<Color(Vec2 cornerPlace)>;  // there
  // False for a picture without an outline.
  static bool Add(Quads& quads, const Image& image, const Place& place, const Shade& shade);
};
