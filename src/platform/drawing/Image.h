#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/base/Asset.h"
#include "platform/base/Vector.h"
#include "platform/drawing/Texture.h"

// One picture: a part of an atlas or a whole texture.
struct Image : Asset {
  TexturePtr texture;
  Rect rect;                  // pixels of the texture, from its upper left corner
  Vec2 fullSize;              // with the transparent edges that were cut off; texture pixels, like the next
  Vec2 trimOffset;            // where `rect` lies in the full picture, from its upper left corner
  Vec2 pivot{0.5f, 0.5f};     // 0..1 of the full size, y up
  Vec4 border;                // left, bottom, right, top, at scale 1
  float scale = 1;            // of its art: sizes / scale are what the game calls pixels
  float pixelsPerUnit = 100;  // at scale 1; 25 in atlases of the map
  std::vector<Vec2> vertices, uvs;  // outline mesh in units from the pivot, where the picture has one
  std::vector<int> triangles;

  Vec2 size() const { return fullSize / scale; }
  Rect uv() const;                       // of the texture, 0..1
  Rect placeIn(const Rect& full) const;  // where the kept part lies when the full picture fills `full`
  static std::shared_ptr<const Image> Whole(TexturePtr texture, Vec2 pivot = {0.5f, 0.5f});
};
using ImagePtr = std::shared_ptr<const Image>;
