#pragma once

#include "platform/drawing/Renderer.h"

// Thousands of quads of one texture that are built once: the ground of the town. Call `Changed` after filling
// it.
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
