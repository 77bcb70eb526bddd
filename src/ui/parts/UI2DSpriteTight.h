#pragma once

#include "platform/widgets/Sprite.h"

// A picture that fills its widget and is drawn by its outline, so that its transparent corners needn't be
// drawn.
class UI2DSpriteTight : public Sprite {
  REFLECTED
 public:
  Vec2 FlipScalar() const;
  void OnFill(Quads& quads) override;
};
