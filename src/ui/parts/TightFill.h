#pragma once

#include <functional>

#include "platform/drawing/Image.h"
#include "platform/drawing/Quads.h"

// Draws a picture by its outline, which consists of triangles. Each triangle a, b, c is drawn as the quad a,
// a, b, c.
struct TightFill {
  using Place = std::function<Vec2(Vec2 corner)>;        // where a corner of the outline is in the widget
  using Shade = std::function<Color(Vec2 cornerPlace)>;  // the colour at that place
  // False when the picture has no outline.
  static bool Add(Quads& quads, const Image& image, const Place& place, const Shade& shade);
};
