#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/drawing/Atlas.h"

// Reads an atlas as the art of the game is stored, JSON:
//   { "pixelsPerUnit": 100, "pages": [{"scale": 1, "texture": "ui.png"}, {"scale": 2, "texture":
//   "ui@2.png"}],
//     "images": [{"name": "close", "size": [56, 56], "pivot": [0.5, 0.5], "border": [0, 0, 0, 0],
//                 "places": [[2, 2, 54, 56, 1, 0], [...]]}, ...] }
// Each page holds all pictures at another scale. A place is x, y, width and height on its page and what was
// cut off on the left and above; pivot and border count from the lower left corner. Some have an "outline", a
// list of corners [x, y] from the pivot, y up, for taps that should hit just what one sees.
struct AtlasFile {
  using OpenPage = std::function<TexturePtr(const std::string& texture)>;
  // With the page that suits the screen. None, with a line in the log, when the text is no atlas.
  static AtlasPtr Read(std::string_view json, const std::string& name, const OpenPage& openPage);
};
