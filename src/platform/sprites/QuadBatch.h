#pragma once

#include "platform/drawing/Renderer.h"

// Thousands of quads with the same texture that are made once, for the ground of the town. Call `Changed`
// after changing them.
class QuadBatch : public Renderer {
  REFLECTED
 public:
  TexturePtr texture;
  Quads quads;
  void Changed();

  Bounds localBounds() const override { return bounds_; }
  TexturePtr shownTexture() const override { return texture; }
  void OnFill(Quads& filled) override;

 private:
  Bounds bounds_;
};
