#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/base/Asset.h"
#include "platform/base/Vector.h"
#include "platform/drawing/Texture.h"

// A picture: a part of an atlas or a whole texture.
struct Image : Asset {
  TexturePtr texture;
  Rect rect;                  // in pixels of the texture, from its upper left corner
  Vec2 fullSize;              // size before transparent edges were cut off; in pixels, like `trimOffset`
  Vec2 trimOffset;            // position of `rect` in the full picture, from the upper left corner
  Vec2 pivot{0.5f, 0.5f};     // from 0 to 1 of the full size, y upwards
  Vec4 border;                // left, bottom, right and top, at scale 1
  float scale = 1;            // pixels of the texture for one pixel of the game
  float pixelsPerUnit = 100;  // at scale 1; atlases of the map have 25
  std::vector<Vec2> vertices, uvs;  // the outline as triangles, in units from the pivot; may be empty
  std::vector<int> triangles;

  Vec2 size() const { return fullSize / scale; }
  Rect uv() const;  // the part of the texture, from 0 to 1
  // Place of the part that wasn't cut off, if the full picture fills `full`.
  Rect placeIn(const Rect& full) const;
  static std::shared_ptr<const Image> Whole(TexturePtr texture, Vec2 pivot = {0.5f, 0.5f});
};
using ImagePtr = std::shared_ptr<const Image>;
