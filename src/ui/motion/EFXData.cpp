/*
 * Ties an entry to its object and sets the particle speeds of the named parts, passing over parts
 * without particles.
 */
#include "ui/motion/EFXData.h"

#include "platform/sprites/Particles.h"

void EFXData::Show(const Ref<Object>& made)
{
  fx = made;
  for (const auto& [part, speed] : speeds) {
    const auto place = fx ? fx->Find(part) : Ref<Object>();
    const auto particles = place ? place->Get<Particles>() : Ref<Particles>();
    if (particles) particles->startSpeed = static_cast<float>(speed);
  }
}
