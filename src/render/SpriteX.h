#pragma once

#include "platform/drawing/Renderer.h"

// Turns pictures and skeletons gray and back: a colour without red is drawn in grays.
struct SpriteX {
  static void SetGray(const Ref<Renderer>& sprite, bool isGray)
  {
    if (sprite) sprite->color.r = isGray ? 0 : 1;
  }
};
