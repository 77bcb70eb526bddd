/*
 * Adds particles at a steady rate, moves them, and draws each with a size and colour that follow
 * from its age. `Update` moves the old ones before it adds new ones, which already start at the
 * right place for their age. `due_` carries the unfinished part of a particle to the next frame.
 */
#include "platform/sprites/Particles.h"

#include <numbers>

#include "platform/base/Clock.h"
#include "platform/base/Random.h"
#include "platform/base/Reflection.h"

REFLECT(Particles, Renderer, image, rate, duration, life, startSpeed, spread, gravity, size, endSize,
        endColor)

void Particles::OnEnable()
{
  particles_.clear();
  time_ = 0;
  due_ = 0;
}

void Particles::Update()
{
  for (Particle& particle : particles_) {
    particle.age += Clock::delta;
    particle.speed.y -= gravity * Clock::delta;
    particle.position += particle.speed * Clock::delta;
  }
  std::erase_if(particles_, [&](const Particle& particle) { return particle.age >= life; });

  const float before = time_;
  time_ += Clock::delta;
  // Counts only the part of the frame before the end: with duration 1, a frame from 0.9 to 1.1
  // gives 0.1.
  const float active = duration > 0 ? std::min(time_, duration) - std::min(before, duration) : Clock::delta;
  due_ += active * rate;
  // After a long pause, leave out those that would already be gone.
  due_ = std::min(due_, rate * life + 1);
  // With rate 10 and 2.5 due, two particles start with ages 0.15 and 0.05, and 0.5 remains.
  for (; due_ >= 1; due_ -= 1) Emit((due_ - 1) / rate);
}

// Adds a particle that is already `age` seconds old. So the particles of a slow frame aren't all at the same
// place.
void Particles::Emit(float age)
{
  if (age >= life) return;
  // 90 degrees is straight up, so a spread of 30 gives angles from 75 to 105.
  const float angle = (90 + Random::Float(-spread / 2, spread / 2)) * std::numbers::pi_v<float> / 180;
  const Vec2 speed = Vec2{std::cos(angle), std::sin(angle)} * startSpeed;
  particles_.push_back({speed * age - Vec2{0, gravity * age * age / 2}, speed - Vec2{0, gravity * age}, age});
}

Bounds Particles::localBounds() const
{
  Bounds bounds;
  if (!image || !image->texture) return bounds;
  for (const Particle& particle : particles_) {
    // Half the longer side at the larger of both sizes, so it is enough at any age.
    const float reach = std::max(size, endSize) * std::max(1.0f, image->fullSize.y / image->fullSize.x) / 2;
    bounds.Add(particle.position - Vec2{reach, reach});
    bounds.Add(particle.position + Vec2{reach, reach});
  }
  return bounds;
}

void Particles::OnFill(Quads& quads)
{
  if (!image) return;
  const float height = image->fullSize.y / image->fullSize.x;
  for (const Particle& particle : particles_) {
    // Stays below 1, because `Update` removes particles that reach `life`.
    const float way = particle.age / life;
    const float width = Lerp(size, endSize, way);
    const Rect place{particle.position.x - width / 2, particle.position.y - width * height / 2, width,
                     width * height};
    quads.AddImage(*image, place, Color::Lerp(color, endColor, way));
  }
}
