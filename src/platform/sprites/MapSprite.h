#pragma once

#include "platform/drawing/Image.h"
#include "platform/drawing/Renderer.h"
#include "platform/widgets/Widget.h"

// A picture on the map. Its pivot lies on the object; its size follows from the art, or from `dimensions`, to
// which a picture with borders is stretched.
class MapSprite : public Renderer {
  REFLECTED
 public:
  ImagePtr image;  // none shows nothing
  bool flipX = false;
  Vec2 dimensions;  // 100 a unit; 0: as large as the art

  static ImagePtr FromTexture(TexturePtr texture, Pivot pivot);

  Rect place() const;  // of the full picture, cut-off edges included
  Bounds localBounds() const override;
  TexturePtr shownTexture() const override { return image ? image->texture : nullptr; }
  void OnFill(Quads& quads) override;
};
