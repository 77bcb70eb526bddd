#pragma once

#include "platform/drawing/Renderer.h"

// Makes pictures and skeletons gray, and coloured again. The shader draws a colour without red in gray.
struct SpriteX {
  static void SetGray(const Ref<Renderer>& sprite, bool isGray)
  {
    if (sprite) sprite->color.r = isGray ? 0 : 1;
  }
};
