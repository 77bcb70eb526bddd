#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/drawing/Atlas.h"

// Reads an atlas in the game's own format, which is JSON:
//   { "pixelsPerUnit": 100,
//     "pages": [{"scale": 1, "texture": "ui.png"}, {"scale": 2, "texture": "ui@2.png"}],
//     "images": [{"name": "close", "size": [56, 56], "pivot": [0.5, 0.5], "border": [0, 0, 0, 0],
//                 "places": [[2, 2, 54, 56, 1, 0], [...]]}, ...] }
// Each page has all pictures at another scale. A place is x, y, width and height on its page, and how much
// was cut off at the left and at the top. Pivot and border are measured from the lower left corner. Some
// pictures have an "outline", a list of corners [x, y] from the pivot with y upwards. It is used for taps
// that must hit only the visible part.
struct AtlasFile {
  using OpenPage = std::function<TexturePtr(const std::string& texture)>;
  // Uses the page that fits the screen. If the text isn't an atlas, it logs this and returns none.
  static AtlasPtr Read(std::string_view json, const std::string& name, const OpenPage& openPage);
};
