#include "boot/AFlower.h"

namespace Kel {

Routine AFlower::OnFlow()
{
  co_await StartCoroutine(DoFlow());
  OnComplete();
}

Routine AFlower::StartCoroutine(const Routine& routine)
{
  gm->StartRoutine(routine);
  return routine;
}

}  // namespace Kel
