/*
 * Draws all numbers from one generator, seeded by the system until `Seed` is called.
 */
#include "platform/base/Random.h"

#include <random>

namespace {

std::mt19937 generator{std::random_device()()};

}  // namespace

int Random::Int(int from, int to)
{
  if (to <= from) return from;
  return std::uniform_int_distribution<int>(from, to - 1)(generator);
}

float Random::Float(float from, float to)
{
  // The quotient can be exactly 1, so `to` may come out.
  const float part = static_cast<float>(generator()) / static_cast<float>(std::mt19937::max());
  return from + (to - from) * part;
}

void Random::Seed(unsigned seed)
{
  generator.seed(seed);
}
