#pragma once

#include "platform/widgets/Sprite.h"

// A picture that is drawn by its outline at its own size, not at the widget's. Its pivot is at the object's
// position.
class UI2DTightSprite : public Sprite {
  REFLECTED
 public:
  float pixelSize = 1;  // units for one pixel of the picture
  ImagePtr nextSprite;  // shown from the next frame on

  // Only for scripts.
  const ImagePtr& sprite2D() const { return image; }
  void SetSprite2D(const ImagePtr& sprite) { image = sprite; }

  Bounds localBounds() const override;
  void MakePixelPerfect() override;
  void OnFill(Quads& quads) override;

 protected:
  void Update() override;
};
