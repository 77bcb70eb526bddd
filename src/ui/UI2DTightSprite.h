#pragma once

#include "platform/widgets/Sprite.h"

// A picture drawn by its outline at its own size, whatever the widget's; its pivot lies on the object.
class UI2DTightSprite : public Sprite {
  REFLECTED
 public:
  float pixelSize = 1;  // units a pixel of the picture
  ImagePtr nextSprite;  // takes its place in the next frame

  Bounds localBounds() const override;
  void MakePixelPerfect() override;
  void OnFill(Quads& quads) override;

 protected:
  void Update() override;
};
