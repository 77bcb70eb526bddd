#pragma once

#include <vector>

#include "platform/drawing/Image.h"
#include "platform/drawing/Renderer.h"

// Many small pictures that fly away from a point and fade, such as sparks, petals or coins. They start again
// each time the object is shown. Lengths are relative to the object.
class Particles : public Renderer {
  REFLECTED
 public:
  ImagePtr image;
  float rate = 10;                    // new particles in a second
  float duration = 0;                 // seconds in which new ones appear; 0: without end
  float life = 1;                     // seconds until a particle is gone
  float startSpeed = 1;               // units in a second, upwards
  float spread = 30;                  // angle between the outermost directions, in degrees
  float gravity = 0;                  // how much faster they fall with each second
  float size = 0.2f, endSize = 0.2f;  // width at the start and at the end
  Color endColor{1, 1, 1, 0};         // colour at the end; `color` is that at the start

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
  float due_ = 0;  // part of the next particle, from 0 to 1
};
