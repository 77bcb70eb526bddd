/*
 * Reports a step as complete only after `DoFlow` has ended, so a step that never ends also holds
 * back `OnComplete`.
 */
#include "boot/AFlower.h"

namespace Kel {

Routine AFlower::OnFlow()
{
  const Routine flow = DoFlow();
  co_await flow;
  OnComplete();
}

Routine AFlower::StartCoroutine(const Routine& routine)
{
  gm->StartRoutine(routine);
  return routine;
}

}  // namespace Kel
