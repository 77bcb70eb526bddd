/*
 * Passes the delay to the object's own `Destroy` when the component starts.
 */
#include "core/time/destroyTimed.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(destroyTimed, Component, destroyTime)

void destroyTimed::Start()
{
  object()->Destroy(destroyTime);
}
