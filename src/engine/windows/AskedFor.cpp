#include "engine/windows/AskedFor.h"

#include "platform/base/Clock.h"
#include "platform/input/Input.h"

namespace {

const AskedFor* inner = nullptr;

}  // namespace

AskedFor::AskedFor(double moment) : outer_(inner), moment_(moment)
{
  inner = this;
}

AskedFor::~AskedFor()
{
  inner = outer_;
}

double AskedFor::Now()
{
  if (inner) return inner->moment_;
  // Some taps have an effect only some frames later. On a slow machine a frame is long, so it doesn't count.
  constexpr double longest = 0.25;
  const double since = Clock::realTime - Clock::delta - Input::lastTouch;
  return since < longest ? Input::lastTouch : never;
}

bool AskedFor::IsAwaited(double moment)
{
  return moment != never && Input::lastTouch <= moment;
}
