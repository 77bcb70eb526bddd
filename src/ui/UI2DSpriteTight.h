#pragma once

#include "platform/widgets/Sprite.h"

// A picture drawn by its outline, stretched to the widget: the transparent corners of odd shapes cost
// nothing.
class UI2DSpriteTight : public Sprite {
  REFLECTED
 public:
  Vec2 FlipScalar() const;
  void OnFill(Quads& quads) override;
};
