#pragma once

#include <vector>

#include "platform/drawing/Image.h"
#include "platform/drawing/Renderer.h"

// Many small pictures that fly out of a point and fade: sparks, petals, coins. It begins anew each time it is
// shown. Lengths are units of its own object.
class Particles : public Renderer {
  REFLECTED
 public:
  ImagePtr image;
  float rate = 10;                    // new ones a second
  float duration = 0;                 // seconds in which they come; 0: endless
  float life = 1;                     // seconds of each
  float startSpeed = 1;               // units a second, upward
  float spread = 30;                  // degrees between the outermost directions
  float gravity = 0;                  // units a second that they get faster downward, each second
  float size = 0.2f, endSize = 0.2f;  // width of the picture
  Color endColor{1, 1, 1, 0};         // `color` is that at their start

  Bounds localBounds() const override;
  TexturePtr shownTexture() const override { return image ? image->texture : nullptr; }
  void OnFill(Quads& quads) override;

 protected:
  void OnEnable() override;
  void Update() override;

 private:
  struct Particle {
    Vec2 position, speed;
    float age;
  };
  void Emit(float age);

  std::vector<Particle> particles_;
  float time_ = 0;
  float due_ = 0;  // a part of the next one
};
