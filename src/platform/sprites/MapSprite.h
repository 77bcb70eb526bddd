#pragma once

#include "platform/drawing/Image.h"
#include "platform/drawing/Renderer.h"
#include "platform/widgets/Widget.h"

// A picture on the map. Its pivot is at the object's position. It has the size of its art, or `dimensions`,
// to which a picture with borders is stretched.
class MapSprite : public Renderer {
  REFLECTED
 public:
  ImagePtr image;  // nothing is drawn when it is none
  bool flipX = false;
  Vec2 dimensions;  // 100 is one unit; 0 means the size of the art

  static ImagePtr FromTexture(TexturePtr texture, Pivot pivot);

  Rect place() const;  // with transparent edges that were cut off
  Bounds localBounds() const override;
  TexturePtr shownTexture() const override { return image ? image->texture : nullptr; }
  void OnFill(Quads& quads) override;
};
