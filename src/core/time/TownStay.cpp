/*
 * Owns the current stay; replacing it destroys the old object, which ends whatever tracks it.
 */
#include "core/time/TownStay.h"

#include <memory>

namespace {

auto& Current()
{
  static auto stay = std::make_unique<TownStay>();
  return stay;
}

}  // namespace

TownStay* TownStay::Now()
{
  return Current().get();
}

void TownStay::End()
{
  Current() = std::make_unique<TownStay>();
}
